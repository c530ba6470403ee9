#include "game/hotel/reputation/JournalPages.h"

#include "engine/assets/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "game/config/ConfigSprite.h"
#include "game/config/HotelConfigManager.h"
#include "game/core/LocalizationManager.h"
#include "game/core/TransformBind.h"
#include "game/hotel/map/HotelMapModel.h"
#include "game/hotel/reputation/HotelReputationModel.h"
#include "game/ui/TipBoxController.h"
#include "game/ui/TipBoxItemsController.h"
#include "game/ui/UIManager.h"

namespace larkmoor::JournalPages {
namespace {

const HotelReputationModel& Reputation() { return HotelReputationModel::Instance(); }

Ref<SceneObject> Make(std::string_view kind, const Ref<SceneObject>& parent, int number = 0) {
  const auto part = Build(Format("VexloUI/JournalUI/JournalUI_{0}", kind), parent);
  if (number) part->SetName(Format("{0}_{1}", part->Name(), number));
  return part;
}

void OnTap(const SceneObject& page, std::string_view path, std::function<void(const Ref<SceneObject>&)> action) {
  const auto part = page.Need(path);
  part->Get<Button>()->onClick.Set(part.Get(), [part, action] { action(part); });
}

void Explain(const SceneObject& page, std::string_view button, const char* text) {
  OnTap(page, button, [text](const Ref<SceneObject>& part) { TipBoxController::ShowTip(text, part, 0, 30); });
}

void ShowNextReward(int mapId, const Ref<SceneObject>& gift) {
  const HotelReputation* next = Reputation().GetReputationConfig(mapId, Reputation().GetCurLv(mapId) + 1);
  if (!next || next->RewardIds.empty()) return;
  std::vector<TipBoxItemsController::TipBoxItemInfo> items;
  for (const auto [id, count] : next->RewardInfoMap()) items.push_back({id, count});
  TipBoxItemsController::ShowTip("UI_HotelJournal_NextReward", items, gift, TipBoxItemsController::TipBoxItemDir::Down,
                                 {0, 40});
}

}  // namespace

void ShowStars(const SceneObject& row, int count) {
  for (const auto& star : row.Children()) star->Need("StarFG")->SetActive(star->SiblingIndex() < count);
}

Ref<SceneObject> GroupInfo(const Ref<SceneObject>& book, const std::vector<int>& mapIds) {
  const auto page = Make("Group_L", book);
  int stars = 0;
  for (const int mapId : mapIds) stars += Reputation().GetCurLv(mapId);
  PartOf<Text>(*page, "MiddleGroup/Text")->SetTerm(HotelConfigManager::Instance().Global().GroupDescription);
  PartOf<Text>(*page, "BottomGroup/Text")->SetText(std::to_string(stars));
  Explain(*page, "BottomGroup/HelpButton", "UI_HotelJournal_VipHelp");
  OnTap(*page, "Fragments", [](const auto&) { UIManager::Instance().OpenWindow("Home/UIFragmentCollectBubble"); });
  return page;
}

Ref<SceneObject> HotelList(const Ref<SceneObject>& book, Callback<int> onTap) {
  const auto page = Make("Group_R", book);
  for (const HotelWorldMapConfig& map : HotelConfigManager::Instance().HotelWorldMapConfigs) {
    const HotelReputation* row = Reputation().GetMapCurReputationConfig(map.MapId);
    if (map.IsActivityMap || !row) continue;
    const bool open = HotelMapModel::Instance().IsUnlock(map.MapId);
    const auto entry = Make("Group_Item", page->Need("HotelItems/Viewport/Content"), map.MapId);
    entry->Need("Unlock")->SetActive(!open);
    for (const char* part : {"HotelName", "StarGroup", "Arrow"}) entry->Need(part)->SetActive(open);
    if (!open) continue;
    PartOf<Image>(*entry, "Picture")->sprite = ConfigSprite(row->HotelBackImage);
    PartOf<Image>(*entry, "HotelName/Logo")->sprite = ConfigSprite(row->HotelImage);
    PartOf<Text>(*entry, "HotelName/text")->SetTerm(map.MapName);
    ShowStars(*entry->Need("StarGroup"), row->Level);
    entry->Get<Button>()->onClick.Set(entry.Get(), [onTap, id = map.MapId] { onTap(id); });
  }
  return page;
}

Ref<SceneObject> HotelInfo(const Ref<SceneObject>& book, int mapId) {
  const auto page = Make("Hotel_L", book, mapId);
  const int stars = Reputation().GetCurLv(mapId), total = Reputation().GetMapTotalExp(mapId);
  const int goal = Reputation().GetTotalExpToNextLv(mapId);
  const bool rises = stars < Reputation().GetMaxLevel(mapId);
  if (const HotelReputation* row = Reputation().GetMapCurReputationConfig(mapId))
    PartOf<Image>(*page, "TopGroup/PagePicture")->sprite = ConfigSprite(row->HotelImageIcon);
  ShowStars(*page->Need("MiddleGroup/StarRating/StarGroup"), stars);
  PartOf<Text>(*page, "BottomGroup/Top/Text")->SetText(std::to_string(total));
  PartOf<Slider>(*page, "BottomGroup/Bottom/ExpBar")->SetValue(rises && goal > 0 ? float(total) / float(goal) : 1);
  PartOf<Text>(*page, "BottomGroup/Bottom/ExpBar/ProgressText")
      ->SetText(!rises                          ? Localized("UI_HotelJournal_MaxLevel")
                : Reputation().IsStarDue(mapId) ? Localized("UI_HotelJournal_StarDue")
                                                : Localized("UI_progress", total, goal));
  page->Need("BottomGroup/Bottom/Reward")->SetActive(rises);
  PartOf<Text>(*page, "BottomGroup/Bottom/Reward/Count")->SetText(std::to_string(goal));
  Explain(*page, "BottomGroup/Top/HelpButton", "UI_HotelJournal_Help");
  OnTap(*page, "BottomGroup/Bottom/Reward", [mapId](const Ref<SceneObject>& gift) { ShowNextReward(mapId, gift); });
  return page;
}

Ref<SceneObject> HotelReviews(const Ref<SceneObject>& book, int mapId) {
  const auto page = Make("Hotel_R", book, mapId);
  if (const HotelWorldMapConfig* map = HotelConfigManager::Instance().GetMapConfig(mapId))
    PartOf<Text>(*page, "TopGroup/Name")->SetTerm(map->MapName);
  if (const HotelReputation* row = Reputation().GetMapCurReputationConfig(mapId)) {
    PartOf<Image>(*page, "TopGroup/HotelLogo")->sprite = ConfigSprite(row->HotelImage);
    PartOf<Text>(*page, "TopGroup/Text")->SetTerm(row->HotelDescription);
  }
  for (const int id : Reputation().RevealedComments(mapId)) {
    const HotelCommentConfig* comment = RavadIvodConfigManager::Instance().HotelCommentList.Find(id);
    if (!comment) {
      Log::Error(Format("there is no comment {0}", id));
      continue;
    }
    const auto entry = Make("Hotel_Item", page->Need("PopularReviews/Viewport/Content"), id);
    PartOf<Image>(*entry, "HeadImage")->sprite = ConfigSprite(comment->CommentImage);
    PartOf<Text>(*entry, "Name")->SetTerm(comment->CommentName);
    PartOf<Text>(*entry, "Text")->SetTerm(comment->CommentMain);
  }
  return page;
}

}  // namespace larkmoor::JournalPages
