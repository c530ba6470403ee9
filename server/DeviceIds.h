#pragma once
#include <string>
#include <string_view>

namespace larkmoor {
struct BiEvent;
struct Personas;
}  // namespace larkmoor

// Whoever knows a device's id can log in as its player. So the server keeps digests of them, wherever they turn up.
namespace larkmoor::server {

class Database;

namespace DeviceIds {

bool IsSound(std::string_view id);
std::string Hidden(std::string_view id);  // the same for the same id

void HideIn(Personas& personas);
void HideIn(BiEvent& report);
void HideStored(Database& db);  // what older servers have kept in the clear

}  // namespace DeviceIds
}  // namespace larkmoor::server
