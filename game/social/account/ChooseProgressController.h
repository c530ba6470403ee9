#pragma once
#include "game/ui/UIWindow.h"

namespace larkmoor {

struct Profile;

// What a player needs to know a save by.
struct ChooseProgressData {
  explicit ChooseProgressData(std::string_view json);  // what it lacks is 0

  int64_t Time;  // of the last play, in milliseconds
  int RoomId, Level, DiamoNum, CoinNum;
};

// Shows the save here and the server's side by side. There is no way past it but to keep one of them.
class ChooseProgressController : public UIWindow {
 public:
  static constexpr char Path[] = "VexloUI/ChooseProgress/ChooseProgress";
  static void Open(const Profile& server);
  static bool IsOpenWindow();

  void SetData(const Profile& server);

  void PrivateAwake() override;
  void OnInitWindowProperty(UIWindowProperty& property) override { property.layer = UIWindowLayer::Dialog; }

 private:
  void Fill(const std::string& side, const ChooseProgressData& data);
  void Choose(bool server);
};

}  // namespace larkmoor
