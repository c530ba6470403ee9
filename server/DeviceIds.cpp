#include "server/DeviceIds.h"

#include "engine/net/Digest.h"
#include "game/sdk/protocol/Bi.h"
#include "game/sdk/protocol/Personas.h"
#include "game/sdk/protocol/Proofs.h"
#include "server/Database.h"

namespace larkmoor::server {
namespace {

constexpr size_t Longest = 128;

template <class Record>
std::string Hiding(const std::string& bytes) {
  Record record;
  if (!FromWire(record, bytes)) return {};
  DeviceIds::HideIn(record);
  return ToWire(record);
}

}  // namespace

bool DeviceIds::IsSound(std::string_view id) { return !id.empty() && id.size() <= Longest; }

std::string DeviceIds::Hidden(std::string_view id) { return id.empty() ? "" : Digest::Sha256(id); }

void DeviceIds::HideIn(Personas& personas) { personas.DeviceId = Hidden(personas.DeviceId); }

void DeviceIds::HideIn(BiEvent& report) {
  if (report.Common) report.Common->DeviceId = Hidden(report.Common->DeviceId);
}

// Row by row: all saves at once may be more than the memory holds.
void DeviceIds::HideStored(Database& db) {
  for (const auto& row : db.Run("SELECT id FROM devices"))
    db.Run("UPDATE devices SET id = ? WHERE id = ?", Hidden(row.Text(0)), row.Text(0));
  for (const auto& row : db.Run("SELECT player FROM profiles")) {
    const std::string save = db.First("SELECT json FROM profiles WHERE player = ?", row.Number(0))->Text(0);
    db.Run("UPDATE profiles SET json = ? WHERE player = ?", WithoutDeviceId(save), row.Number(0));
  }
  for (const auto& row : db.Run("SELECT player, message FROM personas"))
    db.Run("UPDATE personas SET message = CAST(? AS BLOB) WHERE player = ?", Hiding<Personas>(row.Text(1)),
           row.Number(0));
  for (const auto& row : db.Run("SELECT id, message FROM reports"))
    db.Run("UPDATE reports SET message = CAST(? AS BLOB) WHERE id = ?", Hiding<BiEvent>(row.Text(1)), row.Number(0));
}

}  // namespace larkmoor::server
