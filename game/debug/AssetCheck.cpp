/*
 * Holds a debug window that tests the content, and debug menu entries that open it or drive
 * downloads by hand. Check is a coroutine that awaits its steps in turn, since the bundles must be
 * fetched before they can be read. A step reports trouble through Fail, which marks the run and
 * lets it go on, so one run can list many broken files before the verdict.
 */
#include "engine/assets/ContentFiles.h"
#include "engine/assets/GameContent.h"
#include "engine/assets/Template.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"
#include "game/core/EventDispatcher.h"
#include "game/core/Format.h"
#include "game/core/events/OnlineEvents.h"
#include "game/flow/downloads/AutoResDownloader.h"
#include "game/flow/downloads/CkRestaurantDownloadController.h"
#include "game/flow/downloads/MapDownloadMgr.h"
#include "game/sdk/assets/FilePathTools.h"
#include "game/sdk/assets/VersionManager.h"
#include "game/sdk/core/EventManager.h"
#include "game/sdk/core/SDKEvents.h"
#include "game/sdk/downloads/DownloadManager.h"
#include "game/ui/DebugCfg.h"
#include "game/ui/UIManager.h"

namespace larkmoor {
namespace {

// Registration and opening both use this path, so they can't drift apart.
constexpr char Path[] = "Common/AssetCheck";

// Flattens the groups into one map from bundle name to MD5. A name found in two groups keeps the
// hash read last.
DownloadManager::Files BundlesOf(const VersionInfo& list) {
  DownloadManager::Files bundles;
  for (const auto& [groupName, group] : list.ResGroups) {
    for (const auto& [name, info] : group.AssetBundles) bundles[name] = info.Md5;
  }
  return bundles;
}

}  // namespace

// Tries the whole way of the content: drops all downloads, checks the shipped bundles, fetches every bundle of the
// server, reads every file in them and makes every template.
class AssetCheck : public UIWindow {
 public:
  Routine Check() {
    EventManager::Trigger(AssetCheckClearEvent{});
    VersionManager& versions = VersionManager::Instance();
    versions.EndProtect();
    versions.LoadVersionFile({this, [this](bool fetched) { listed_ = fetched; }});
    // An empty listed_ means that no answer has come yet; false means that the fetch failed. A
    // plain bool couldn't tell waiting from failure.
    co_await Until{[this] { return listed_.has_value(); }};
    if (*listed_) {
      Say("init version done");
      // Running downloads are stopped before their folder is removed, so that they don't write
      // into it meanwhile.
      DownloadManager::Instance().AbortAllDownloadTask();
      std::error_code ignored;
      // With an error code this overload reports failures there and doesn't throw; a folder that
      // doesn't exist is no error.
      std::filesystem::remove_all(FilePathTools::DownloadFolder(), ignored);
      CheckShipped();
      co_await DownloadAll(BundlesOf(versions.GetRemoteVersion()));
      co_await LoadAll(BundlesOf(versions.GetRemoteVersion()));
    } else {
      Fail("the server gave no list of bundles");
    }
    Say(failed_ ? "<color=#880000FF>fail!!!</color>" : "<color=#008800FF>success!!!</color>");
    Log::Info(failed_ ? "asset check: fail" : "asset check: success");
  }

 private:
  void CheckShipped() {
    for (const auto& [name, md5] : BundlesOf(VersionManager::BuiltInVersion())) {
      const std::string found = AssetUtils::BuildFileMd5(ShippedBundles() / name);
      // A bundle for which no hash comes back is passed over; only a hash that differs counts as a
      // failure.
      if (!found.empty() && found != md5) Fail(Format("{0} md5 not equal version record", name));
    }
    Say("check initpackage done");
  }

  // The map is taken by value, so it lives in the coroutine's own frame while that waits.
  Routine DownloadAll(DownloadManager::Files bundles) {
    std::vector<Download> downloads;
    for (const auto& [name, md5] : bundles)
      downloads.push_back(DownloadManager::Instance().DownloadInSeconds(name, md5, VersionManager::RecordDownload));
    // All downloads are started before the first wait. This loop only collects results in order:
    // one that finished early skips the waiting, while the progress shown is the mean over all of
    // them.
    for (const Download& download : downloads) {
      while (!download->isFinished) {
        Show(Format("download progress: {0:0.0}%", MeanProgress(downloads) * 100));
        co_await NextFrame{};
      }
      if (download->result != DownloadResult::Success) Fail("can not download : " + download->fileName);
    }
    Say("download all asset done");
  }

  Routine LoadAll(DownloadManager::Files bundles) {
    for (const auto& [name, md5] : bundles) {
      Show("loading " + name);
      // Gives the line with the bundle's name a frame to appear before the reading below holds up
      // the game.
      co_await NextFrame{};
      // Made anew for each bundle, so a file missing from this one can't be found in the one
      // before.
      ContentFiles bundle;
      const auto file = FilePathTools::GetBundleLoadPath(name);
      if (!file || !bundle.AddRoot(*file)) Fail("can not load bundle file : " + name);
      for (const std::string& path : bundle.List("")) {
        if (!bundle.Read(path) || !Builds(path)) Fail(Format("{0} is broken in bundle {1}", path, name));
      }
    }
    Say("check all asset done");
  }

  // True also for files that aren't tried: those outside ui/, those with another ending, and those
  // in a pieces folder.
  static bool Builds(std::string_view file) {
    constexpr std::string_view Folder = "ui/", Ending = ".ui";
    if (!file.starts_with(Folder) || !file.ends_with(Ending) || file.find("/pieces/") != file.npos) return true;
    // Cuts off folder and ending: "ui/shop/Main.ui" has 15 characters, 15 - 3 - 3 leaves the 9 of
    // "shop/Main".
    const auto copy = Build(file.substr(Folder.size(), file.size() - Folder.size() - Ending.size()), nullptr, false);
    const bool built = bool(copy);
    // The copy was only needed as proof, so it goes at once and copies don't pile up over the run.
    if (built) copy->Destroy();
    return built;
  }

  void Fail(const std::string& line) {
    failed_ = true;
    Log::Warning(line);
    // The colour tags go to the window alone; the log gets the plain line.
    Say("<color=#880000FF>" + line + "</color>");
  }
  void Say(const std::string& line) {
    // Lines added here stay, while progress given to Show is never stored and so vanishes with the
    // next call.
    log_ += line + "\n";
    Show({});
  }
  void Show(const std::string& progress) {  // the next line takes its place
    lines_->SetText(log_ + progress);
    list_->SetVertical(0);
  }

  TransformBind<ScrollView> list_{this, "Root/Log"};
  TransformBind<Text> lines_{this, "Root/Log/Viewport/Content/Lines"};
  std::string log_;
  std::optional<bool> listed_;
  bool failed_ = false;
};
REGISTER_WINDOW(AssetCheck, Path);

REGISTER(DebugCfg, DebugTab::Common, "检查资源包", "check bundles", "", [](DebugCall& call) {
  if (!ContentIsPacked()) call.Refuse("the game wasn't started with --packed");
  // The window itself runs the coroutine, and nothing is started if it didn't open.
  if (const auto window = UIManager::Instance().OpenWindow<AssetCheck>(Path, UIWindowType::PopupTip))
    window->Start(window->Check());
  call.CloseMenu();
});

REGISTER(DebugCfg, DebugTab::Common, "下载地图", "fetch map", "map", [](DebugCall& call) {
  CkRestaurantDownloadController::ShowLackRes(call.Int(1));
  call.CloseMenu();
});

REGISTER(DebugCfg, DebugTab::Common, "后台下载地图", "fetch in background", "map", [](DebugCall& call) {
  const auto files = LevelResVisiter::GetMapNeedDownloadRes(call.Int(1));
  if (!files) call.Refuse("there is no such map");
  std::vector<Download> downloads;
  for (const FileInfo& file : *files)
    downloads.push_back(
        DownloadManager::Instance().DownloadInSeconds(file.key, file.md5, VersionManager::RecordDownload));
  // The same argument is read twice: as a number to find the map's files, as text to name the
  // task.
  MapDownloadMgr::Instance().AddTask(call.Text(1), downloads);
  call.CloseMenu();
});

// Sends the download error by hand, so its listeners can be tried without a real failure.
REGISTER(DebugCfg, DebugTab::Common, "加载下载失败", "fail loading download", "",
         [](DebugCall&) { EventDispatcher::DispatchEvent(Events::DOWNLOAD_ERROR); });

REGISTER(DebugCfg, DebugTab::Common, "自动下载房间", "keep room fetched", "0 or 1", [](DebugCall& call) {
  // Any number but 0 starts the work; 0 ends it.
  call.Int(1) ? AutoResDownloader::Instance().StartWork() : AutoResDownloader::Instance().EndWork();
});

}  // namespace larkmoor
