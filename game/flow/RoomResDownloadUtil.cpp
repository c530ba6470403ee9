#include "game/flow/RoomResDownloadUtil.h"

namespace larkmoor {

void RoomResDownloadUtil::StartDownload(int roomId, Callback<float> onDownloading, Callback<bool> onFinish) {
  const bool first = downloading_.try_emplace(roomId).second;
  IsRoomDownloading(roomId, std::move(onDownloading), std::move(onFinish));
  if (first) Start(Run(roomId));
}

bool RoomResDownloadUtil::IsRoomDownloading(int roomId, Callback<float> onDownloading, Callback<bool> onFinish) {
  const auto item = downloading_.find(roomId);
  if (item == downloading_.end()) return false;
  item->second.onDownloading.Add(std::move(onDownloading));
  item->second.onFinish.Add(std::move(onFinish));
  return true;
}

Routine RoomResDownloadUtil::Run(int roomId) {
  co_await DownloadUtils::DownloadRoomRes(downloading_.at(roomId), roomId);
  const auto ended = downloading_.extract(roomId);  // who hears of a failure may start anew
  ended.mapped().onFinish(ended.mapped().success);
}

}  // namespace larkmoor
