// The debug menu's entries for reminders.
#include "engine/platform/Notices.h"
#include "game/core/Format.h"
#include "game/flow/DebugCmdExecute.h"
#include "game/flow/NotificationManager.h"
#include "game/sdk/core/Utils.h"
#include "game/ui/DebugCfg.h"

namespace larkmoor {
namespace {

// Notices keep their time in seconds, while the date text and the reminder calls here take
// milliseconds.
constexpr int64_t Second = 1000;

// The first line tells whether reminders are allowed; after it comes a line for each one
// scheduled. The other entries end with this, so their effect can be read at once.
void ShowScheduled(DebugCall& call) {
  std::string lines = NotificationManager::IsUserNotificationEnabled() ? "allowed" : "not allowed: none will be seen";
  for (const Notice& notice : Notices::Shared().List())
    lines += Format("\n{0}  {1}  {2}", notice.id, Utils::GetTimeStampDateString(notice.time * Second), notice.text);
  call.Show(lines);
}

// The parameter is the delay when the tester types none: SendTest<5> passes on 5 * 1000 = 5000
// milliseconds.
template <int UsualSeconds>
void SendTest(DebugCall& call) {
  NotificationManager::SendNotification(1, call.Int(1, UsualSeconds) * Second, "Title abc", "configText😁");
  ShowScheduled(call);
}

// Shows the result for the reminders really kept, then for made-up lists of a single time each.
void ShowNearPushTimes(DebugCall& call) {
  std::string lines =
      Format("kept: {0:00.0}", NotificationManager::GetNearPushTime(NotificationManager::GetAllNotificationTime()));
  // In seconds before now; a negative one lies ahead. So -1860 is 31 minutes from now, 3540 is 59
  // minutes ago and 7200 two hours ago.
  for (const int ago : {-1860, 29, 31, 40, 100, 3540, 7200}) {
    const double minutes = NotificationManager::GetNearPushTime({{"1", Utils::TotalMilliseconds() - ago * Second}});
    lines += Format("\n{0} seconds ago: {1:00.0}", ago, minutes);
  }
  call.Show(lines);
}

REGISTER(DebugCfg, DebugTab::Common, "Debug推送", "schedule reminders", "", [](DebugCall& call) {
  NotificationManager::Instance().PushLocalNotifications();
  ShowScheduled(call);
});
REGISTER(DebugCfg, DebugTab::Common, "时间测试", "test reminder", "seconds", SendTest<5>);
REGISTER(DebugCfg, DebugTab::Hotel, "发送测试图片推送", "later test reminder", "seconds", SendTest<10>);
REGISTER(DebugCfg, DebugTab::Hotel, "发送测试推送", "ring all reminders", "", [](DebugCall& call) {
  DebugCmdExecute::SendNotification();
  ShowScheduled(call);
});
REGISTER(DebugCfg, DebugTab::Hotel, "测试最近推送时间", "minutes since reminder", "", ShowNearPushTimes);
REGISTER(DebugCfg, DebugTab::Hotel, "切换推送是否授权接口", "switch reminders", "", [](DebugCall& call) {
  // Sets the opposite of the present state, so a second tap takes it back.
  NotificationManager::Instance().SetUserNotificationEnabled(!NotificationManager::IsUserNotificationEnabled());
  ShowScheduled(call);
});

}  // namespace
}  // namespace larkmoor
