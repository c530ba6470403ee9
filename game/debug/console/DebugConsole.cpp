#include "game/debug/console/DebugConsole.h"

#include <algorithm>
#include <filesystem>

#include "engine/platform/Device.h"
#include "engine/platform/Preferences.h"
#include "engine/types/Json.h"
#include "game/core/Format.h"
#include "game/core/TimeScheduler.h"
#include "game/debug/DebugModel.h"
#include "game/debug/console/LogSwitch.h"
#include "game/debug/inspector/InGameMemInspector.h"
#include "game/debug/inspector/TreeWindow.h"
#include "game/flow/DebugCmdExecute.h"
#include "game/flow/SceneFsm.h"
#include "game/home/settings/LanguageModel.h"
#include "game/sdk/assets/FilePathTools.h"
#include "game/sdk/audio/AudioManager.h"
#include "game/sdk/core/TorvelNativeBridge.h"
#include "game/sdk/core/Utils.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageCommon.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/ui/DebugCfg.h"
#include "game/ui/Dialogs.h"
#include "game/ui/UIManager.h"
#include "game/wallet/HotelItemModel.h"

namespace larkmoor {
namespace {

constexpr char Path[] = "RovudED/DebugConsole", PinsKey[] = "DebugConsolePins";

using Names = std::vector<std::string>;

Names Pins() {
  Names pins;
  return FromJson(pins, Preferences::Shared().GetText(PinsKey)) ? pins : Names{};
}

struct Category {
  const char* name;
  InspectorItems options;
};

void Wait() {
  Global::ShowUIWaiting(5);
  TimeScheduler::Schedule(3, [] { Global::HideUIWaiting(); });
}

void AskForServerSave() {
  CommonUtils::OpenCommonConfirmWindow({.DescString = "UI_profile_force_use_server_profile_desc",
                                        .OKCallback =
                                            [] {
                                              SceneFsm::Instance().ClientInited = false;
                                              LanguageModel::MatchLanguage();
                                            },
                                        .HasCloseButton = false,
                                        .IsLockSystemBack = true,
                                        .IsHighSortingOrder = true});
}

void TakeAway(int firstItem, int lastItem) {
  for (int id = firstItem; id <= lastItem; ++id) HotelItemModel::Instance().SetItemNumber(id, 0);
}

void PlaySounds() {
  for (const char* sound :
       {"sfx_get_coin", "sfx_Level_Like", "sfx_star", "sfx_pop", "sfx_whoosh", "sfx_reward", "sfx_page_turn"})
    AudioManager::Instance().PlaySound(sound);
}

std::string DownloadedFiles() {
  namespace fs = std::filesystem;
  const fs::path folder = FilePathTools::DownloadFolder();
  std::string list;
  std::error_code gone;
  for (const fs::directory_entry& file : fs::recursive_directory_iterator(folder, gone)) {
    if (file.is_regular_file(gone))
      list += Format("{0}: {1}\n", fs::relative(file.path(), folder, gone).string(),
                     Utils::FormatSize(float(file.file_size(gone))));
  }
  return list;
}

}  // namespace

class DebugConsoleWindow : public TreeWindow {
 protected:
  InspectorItems Roots() override {
    InspectorItems roots, groups;
    const Names pins = Pins();
    for (const Category& category : Categories()) {
      for (const InspectorItem& option : category.options) {
        if (std::ranges::count(pins, option.name) > 0) roots.push_back(option);
      }
      groups.push_back(Inspected::Group(category.name, [options = category.options] { return options; }));
    }
    std::ranges::move(groups, back_inserter(roots));
    return roots;
  }

  void TapName(const std::string& path, bool folds) override {
    if (folds) return TreeWindow::TapName(path, folds);
    const std::string name = path.substr(path.rfind('.') + 1);
    Names pins = Pins();
    if (std::erase(pins, name) == 0) pins.push_back(name);
    Preferences::Shared().SetText(PinsKey, ToJson(pins));
  }

 private:
  // `title` stands on the button. The console makes room for a window that the action has brought up.
  InspectorItem Do(std::string name, std::string title, std::function<void()> action) {
    const auto run = [this, action = std::move(action)](std::string_view) {
      const Ref<DebugConsoleWindow> self = this;
      const std::string before = UIManager::Instance().FocusPath();
      action();
      if (self && UIManager::Instance().FocusPath() != before) CloseWindowWithinUIMgr();
      return true;
    };
    return {.name = std::move(name), .text = std::move(title), .widget = InspectorItem::Widget::Button, .set = run};
  }
  // The same by an entry of the debug menu.
  InspectorItem Use(std::string name, std::string title, std::string entry) {
    return Do(std::move(name), std::move(title), [this, entry = std::move(entry)] { Run(entry); });
  }
  void Run(const std::string& entry) {
    const Ref<DebugConsoleWindow> self = this;
    std::string answer;
    try {
      answer = DebugModel::Run(entry).Answer();
    } catch (const DebugRefusal& refusal) {
      answer = refusal.what();
    }
    if (self) Answer(answer);
  }

  std::vector<Category> Categories() {
    using Inspected::Property;
    using Inspected::Value;
    return {
        {"Windows 界面",
         {Use("rate us", "rate us", "open rate us"), Do("wait", "waiting hide", Wait),
          Do("server's save", "强制服务器档界面", AskForServerSave), Value("window", window_),
          Do("hide window", "隐藏界面(界面名)", [this] { UIManager::Instance().CloseWindow(window_, false); })}},
        {"Bag 背包",
         {Use("coins", "10万Coin", "set item 100000 102"), Use("stars", "10Star", "set stars 10"),
          Use("diamonds", "1万Diamond", "set item 10000 101"), Use("energy", "100体力", "set energy 100"),
          Use("no coins", "清空Coin", "set item 0 102"), Use("no stars", "清空Star", "set stars 0"),
          Use("no energy", "清空体力", "set energy 0"), Use("no diamonds", "清空钻石", "set item 0 101"),
          Use("more stars", "+10Star", "add stars 10"), Use("free hour", "+1小时无限体力", "add unlimited energy 1"),
          Do("no boosters", "归零cooking道具", [] { TakeAway(601, 605); }),
          Do("no fragments", "清空所有碎片", [] { TakeAway(1001, 1004); })}},
        {"Adverts 广告",
         {Property("buffer", DebugCmdExecute::GetAdBufferStatus()),
          Use("no pauses", "广告冷却重置", "forget interstitials"),
          Use("no counts", "清除广告次数及CD", "forget adverts of today")}},
        {"Tests 功能测试",
         {Use("save conflict", "存档冲突测试", "save conflict forced"),
          Use("login elsewhere", "顶号测试", "login elsewhere"),
          Use("reminders", "5s后发送本地通知", "ring all reminders"),
          Use("share link", "分享链接", "invite by messenger"),
          Use("oldest version", "GetConfig接口测试", "ask oldest version"),
          Use("app request", "FB_AppRequest接口测试", "app request"),
          Do("inspector", "内存对象查看",
             [this] {
               InGameMemInspector::SetOn(!InGameMemInspector::IsOn());
               CloseWindowWithinUIMgr();
             })}},
        {"Switches 开关",
         {Property("log", LogSwitch::IsOn(), LogSwitch::Set), Value("guides finished", DebugCmdExecute::isFBVersion),
          Use("overlays", "显示Debug信息", "switch overlays")}},
        {"Save 存档",
         {Use("clear all", "清除存盘数据", "clear everything"), Use("reset", "删档", "reset save"),
          Do("forget story", "重置剧情存档", [] { HotelSave().triggeredDialogue.Clear(); }),
          Use("popups", "清空弹窗间隔记录", "allow all popups")}},
        {"Rooms 房间",
         {Value("room", room_), Do("enter room", "下载或进入房间", [this] { Run(Format("enter room {0}", room_)); })}},
        {"State 状态",
         {Property("player", Utils::PlayerIdToString(CommonSave().playerId)),
          Property("device", TorvelNativeBridge::getDeivceId()), Do("sounds", "测试多音效", PlaySounds),
          Do("downloads", "download下文件信息", [this] { ListDownloads(); }),
          Do("disk full", "磁盘空间满的弹窗",
             [] { CommonUtils::OpenCommonConfirmWindow({.DescString = "UI_storagefull_notice_text"}); })}},
        {"System",
         {Do("debug menu", "打开老版GM", DebugModel::OpenMenu),
          Do("unpin all", "删除pin记录", [] { Preferences::Shared().Delete(PinsKey); })}},
    };
  }

  void ListDownloads() {
    const std::string files = DownloadedFiles();
    Device::SetClipboard(files);
    Log::Info(files);
    Answer(Format("{0} files are in the clipboard", std::ranges::count(files, '\n')));
  }

  std::string window_;
  int room_ = 0;
};
REGISTER_WINDOW(DebugConsoleWindow, Path);

void DebugConsole::Open() { UIManager::Instance().OpenWindow(Path, UIWindowType::Fixed); }

REGISTER(DebugCfg, DebugTab::Common, "控制台", "open console", "", [](DebugCall& call) {
  DebugConsole::Open();
  call.CloseMenu();
});

}  // namespace larkmoor
