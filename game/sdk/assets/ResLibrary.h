#pragma once
#include <string>
#include <vector>

// Bundles that several games share lie on servers of their own: a library of rooms and one of kitchens. These say
// where; the game itself takes nothing from them.
namespace larkmoor {

struct BaseVersionFileItem {  // a row of a library's path file
  std::string targetPath, md5;
  int versionCode = 0;
};

struct BaseResFakeInfo {  // in place of an entry in a list of bundles
  std::string LocalABPath, TargetPath;
  bool InInitialPacket = false;
  int VersionCode = 0;
  std::string Md5;
  std::vector<std::string> DependenciesBundleNames;
};

struct ResLibrary {
  static ResLibrary Rooms(const std::string& host) { return {host + "/HomeRoomRes/", "pathfile/pathfile_scene.json"}; }
  static ResLibrary Cooking(const std::string& host) {
    return {host + "/CommonCooking/", "pathfile/pathfile_cooking.json"};
  }

  BaseResFakeInfo& Add(bool inInitialPacket, const std::string& localPath, const std::string& remotePath);
  void AddRoomItem(bool inInitialPacket, const std::string& folder, const std::string& itemName);

  // Paths count in any case.
  const BaseResFakeInfo* GetRoomResInfoByABPath(const std::string& abPath) const;
  void RefreshMd5(const std::vector<BaseVersionFileItem>& rows);
  std::string GetDownLoadUrl(const BaseResFakeInfo& item) const;

  std::string ResServerURL, VersionFileName;
  int ResVersionCode = 0;
  std::vector<BaseResFakeInfo> FakeVersionInfos;
};

}  // namespace larkmoor
