#include "game/hotel/reputation/JournalController.h"

#include "game/config/HotelConfigManager.h"
#include "game/flow/guides/WorldGuideManager.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/map/HotelMapModel.h"
#include "game/hotel/reputation/Book.h"
#include "game/hotel/reputation/HotelReputationModel.h"
#include "game/hotel/reputation/JournalPages.h"
#include "game/ui/RedPointCenter.h"
#include "game/ui/UINameConst.h"

namespace larkmoor {
namespace {

constexpr int GroupPaper = 1, FirstHotelPaper = 2;
constexpr float SecondsToOpen = 0.3f, SecondsToSlide = 0.25f;
constexpr float TabOut = 532, TabIn = 450;  // from the spine: behind the cover a tab isn't seen

std::vector<int> ListedMaps() {
  std::vector<int> ids;
  for (const HotelWorldMapConfig& map : HotelConfigManager::Instance().HotelWorldMapConfigs) {
    if (!map.IsActivityMap && HotelMapModel::Instance().IsUnlock(map.MapId)) ids.push_back(map.MapId);
  }
  std::ranges::sort(ids);
  return ids;
}

void SlideTab(const Ref<SceneObject>& tab, bool out) {
  KillTweens(tab);
  if (out) tab->SetActive(true);
  MoveX(tab, std::copysign(out ? TabOut : TabIn, tab->Position().x), SecondsToSlide).Then(tab.Get(), [tab, out] {
    tab->SetActive(out);
  });
}

}  // namespace

REGISTER_WINDOW(JournalController, UINameConst::JournalUI);

void JournalController::PrivateAwake() {
  book_ = GetItem<Book>("Root/BookPro");
  book_->onTurned.Add(this, &JournalController::ShowPageButtons);
  BindClick("Root/PageButtonGroup/PageUpBtn", {this, [this] { book_->TurnTo(book_->CurrentPaper() - 1); }});
  BindClick("Root/PageButtonGroup/PageDownBtn", {this, [this] { book_->TurnTo(book_->CurrentPaper() + 1); }});
  BindClick("Root/PageButtonGroup/LeftGotoBtn", {this, [this] { book_->TurnTo(GroupPaper); }});
}

void JournalController::OnOpenWindow(const OpenArgs&) {
  const auto pages = GetItem("Root/BookPro");
  pages->DestroyChildren();
  mapIds_ = ListedMaps();
  const int here = ClientMgr::Instance().CurMapId();
  std::vector<Book::Paper> papers{
      {.back = JournalPages::GroupInfo(pages, mapIds_)},
      {.front = JournalPages::HotelList(pages, {this, [this](int mapId) { book_->TurnTo(PaperOf(mapId)); }})}};
  for (const int mapId : mapIds_) {
    const auto info = JournalPages::HotelInfo(pages, mapId), reviews = JournalPages::HotelReviews(pages, mapId);
    papers.back().back = info;
    papers.push_back({.front = reviews});
    if (mapId == here) std::tie(info_, reviews_) = std::tie(info, reviews);
  }
  book_->Init(std::move(papers), PaperOf(here), GroupPaper);
  ShowPageButtons();
  RedPointCenter::Instance().Set(HotelReputationModel::RedPoint, 0);
  After(SecondsToOpen, [] { HotelWorldGuideManager::Instance().CheckContinue(); });
}

int JournalController::PaperOf(int mapId) const {
  const auto found = std::ranges::find(mapIds_, mapId);
  return found == mapIds_.end() ? GroupPaper : FirstHotelPaper + int(found - mapIds_.begin());
}

void JournalController::ShowPageButtons() {
  const int paper = book_->CurrentPaper();
  SlideTab(GetItem("Root/PageButtonGroup/PageUpBtn"), book_->CanTurnTo(paper - 1));
  SlideTab(GetItem("Root/PageButtonGroup/PageDownBtn"), book_->CanTurnTo(paper + 1));
  SlideTab(GetItem("Root/PageButtonGroup/LeftGotoBtn"), book_->CanTurnTo(GroupPaper));
}

Ref<SceneObject> JournalController::GetStarRatingTrans() const {
  return info_ ? info_->Need("MiddleGroup/StarRating") : nullptr;
}

Ref<SceneObject> JournalController::GetCommentTrans() const {
  return reviews_ ? reviews_->Need("PopularReviews") : nullptr;
}

}  // namespace larkmoor
