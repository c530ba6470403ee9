#pragma once
#include <string>

#include "game/core/Manager.h"

namespace larkmoor {

class HotelMapBaseController;
struct ResponseAreaConfig;

// Brings a hotel's template to life, by the names in it and the map's tables. What is wrong or missing there is named
// in the log and left out; the rest is built.
class HotelBuilder {
 public:
  explicit HotelBuilder(HotelMapBaseController& scene) : scene_(scene) {}

  void InitPath();
  void ReSetEmployees();  // in the outfits that they wear now
  void InitHotelComponents();
  void InitVehicle();

 private:
  void AddFacility(const ResponseAreaConfig& area);
  template <class Staff>
  void Dress(Ref<Staff>& staff, const std::string& avatar, int spawnPoint);

  HotelMapBaseController& scene_;
};

}  // namespace larkmoor
