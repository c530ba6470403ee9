#pragma once
#include "game/sdk/protocol/Common.h"

namespace larkmoor {

struct UploadedFile : Message {
  RECORD(UploadedFile, Message)
  WIRE(1, FileType, std::string);  // such as "jpg"
  WIRE(3, FileData, WireBytes);
};

struct CUploadFile : Message {
  RECORD(CUploadFile, Message)
  using Reply = struct SUploadFile;
  WIRE(1, File, std::optional<UploadedFile>);
};
struct SUploadFile : Message {
  RECORD(SUploadFile, Message)
  WIRE(1, FileRul, std::string);  // its address
};

}  // namespace larkmoor
