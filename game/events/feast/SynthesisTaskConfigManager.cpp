#include "game/events/feast/SynthesisTaskConfigManager.h"

#include "game/config/TableCheck.h"

namespace larkmoor {

CHECK_TABLES(Feast) {
  const auto& courses = SynthesisTaskConfigManager::Instance().ActivityConfigList;
  Need(!courses.empty(), "the feast needs a course");
  Each(courses, [&](const SynthesisTask::ActivityConfig& course) {
    Need(course.Count > 0 && course.ActiveTime > 0, "a course needs merges and time");
    if (course.NextID != -1) Id(courses, course.NextID);
    Picture(course.Dish);
    Rewards(course.RewardItem, course.RewardCount);
    Rewards(course.ExhibitionRewardIds, course.ExhibitionRewardCounts);
  });
}

}  // namespace larkmoor
