#include "game/sdk/assets/ResLibrary.h"

#include <algorithm>

namespace larkmoor {
namespace {

std::string Lower(std::string text) {
  for (char& letter : text) letter = char(std::tolower(static_cast<unsigned char>(letter)));
  return text;
}

}  // namespace

BaseResFakeInfo& ResLibrary::Add(bool inInitialPacket, const std::string& localPath, const std::string& remotePath) {
  const std::string target = std::to_string(ResVersionCode) + "/" + remotePath + ".ab";
  return FakeVersionInfos.emplace_back(BaseResFakeInfo{localPath + ".ab", target, inInitialPacket, ResVersionCode});
}

void ResLibrary::AddRoomItem(bool inInitialPacket, const std::string& folder, const std::string& itemName) {
  const std::string path = folder + "/" + itemName, kind = Lower(itemName);
  auto& needs = Add(inInitialPacket, path, path).DependenciesBundleNames;
  if (kind == "item" || kind == "room") needs.push_back("dummymaterial.ab");
  if (kind == "room") needs.push_back(Lower(folder) + "/item.ab");
}

const BaseResFakeInfo* ResLibrary::GetRoomResInfoByABPath(const std::string& abPath) const {
  const auto found =
      std::ranges::find(FakeVersionInfos, Lower(abPath), [](const auto& item) { return Lower(item.LocalABPath); });
  return found == FakeVersionInfos.end() ? nullptr : &*found;
}

void ResLibrary::RefreshMd5(const std::vector<BaseVersionFileItem>& rows) {
  for (BaseResFakeInfo& item : FakeVersionInfos) {
    const auto row = std::ranges::find_if(rows, [&](const BaseVersionFileItem& one) {
      return one.versionCode == item.VersionCode && Lower(one.targetPath) == Lower(item.TargetPath);
    });
    if (row != rows.end()) item.Md5 = row->md5;
  }
}

std::string ResLibrary::GetDownLoadUrl(const BaseResFakeInfo& item) const {
  return ResServerURL + "android/" + Lower(item.TargetPath);
}

}  // namespace larkmoor
