/*
 * Puts up a sign with a bar for a group of downloads and keeps it current until all of them have
 * ended, whether well or not. AddTask files the sign under its tag and starts a routine that
 * redraws it each frame and at last takes it down through RemoveTask. The canvas is built with the
 * first sign and shared by later ones.
 */
#include "game/flow/downloads/MapDownloadMgr.h"

#include <algorithm>

#include "engine/assets/Template.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Screen.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "game/core/Format.h"
#include "game/ui/UIWindowLayer.h"

namespace larkmoor {

float MeanProgress(const std::vector<Download>& downloads) {
  float sum = 0;
  for (const Download& download : downloads) sum += download->currProgress;
  // An empty list counts as complete, which also avoids a division by zero.
  return downloads.empty() ? 1 : sum / float(downloads.size());
}

void MapDownloadMgr::AddTask(const std::string& tag, std::vector<Download> tasks, Callback<float> onProgress) {
  if (signs_.contains(tag)) return;
  if (!content_) {
    const auto root = Screen::Current().CreateRoot("Downloads", &World::Current().Persistent());
    root->Get<Canvas>()->order = int(UIWindowLayer::PopupTip);
    content_ = Build("Common/DownloadTasks", root)->Find("Tasks");
  }
  signs_[tag] = Build("Common/DownloadProgress", content_);
  Start(Show(tag, signs_[tag], std::move(tasks), std::move(onProgress)));
}

void MapDownloadMgr::RemoveTask(const std::string& tag) {
  // Taking the entry out of the map frees the tag for a new task; an unknown tag does nothing.
  if (const auto sign = signs_.extract(tag); sign && sign.mapped()) sign.mapped()->Destroy();
}

Routine MapDownloadMgr::Show(std::string tag, Ref<SceneObject> sign, std::vector<Download> tasks,
                             Callback<float> onProgress) {
  while (sign) {
    const float mean = MeanProgress(tasks);
    sign->Find<Slider>("Slider")->SetValue(mean);
    sign->Find<Text>("Slider/ProgressText")->SetText(Format("{0}/100", int(mean * 100)));
    Guarded("the progress of a download", [&] { onProgress(mean); });
    // Tested after the report, so that onProgress hears the last value too. An empty list gets one
    // report of 1 and is removed at once.
    if (std::ranges::all_of(tasks, &DownloadInfo::isFinished)) co_return RemoveTask(tag);
    co_await NextFrame{};
  }
}

}  // namespace larkmoor
