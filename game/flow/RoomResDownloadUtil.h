#pragma once
#include "game/core/Manager.h"

namespace larkmoor {

// Not open yet: fetches a room's pictures, one download for each room whoever asks. Nothing can be fetched.
class RoomResDownloadUtil : public Manager<RoomResDownloadUtil> {
 public:
  void StartDownload(int /*roomId*/, Callback<float /*part*/> /*onDownloading*/ = {},
                     Callback<bool /*success*/> onFinish = {}) {
    onFinish(false);
  }
};

}  // namespace larkmoor
