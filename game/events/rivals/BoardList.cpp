#include "game/events/rivals/BoardList.h"

#include <algorithm>

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/core/Format.h"
#include "game/core/LocalizationManager.h"
#include "game/events/rivals/Identity.h"
#include "game/rewards/Rewards.h"
#include "game/rewards/flights/EffectManager.h"
#include "game/sdk/audio/AudioManager.h"
#include "game/ui/TipBoxItemsController.h"
#include "game/ui/lists/TableExtras.h"
#include "game/ui/lists/TableView.h"

namespace larkmoor {
namespace {

constexpr int Medals = 3;

// With the piece for the showroom that the player would get.
std::vector<ItemData> ContentsOf(const Rivals::RankReward& prize) {
  return Rewards::WithShowroomPrize(ItemData::Zip(prize.RewardIds, prize.RewardCounts),
                                    ItemData::Zip(prize.ExhibitionRewardIds, prize.ExhibitionRewardCounts));
}

// Counts the places that it passes, and shines in its new one.
class BoardRow : public TableViewCell {
 public:
  RECORD(BoardRow)

  void OnMove(int from, int to, float seconds) override {
    Object().Need("Medal")->SetActive(false);
    const auto place = Find<Text>("Place");
    Count(from + 1, to + 1, seconds, {place.Get(), [place](int64_t shown) { place->SetText(std::to_string(shown)); }})
        .Ease(Ease::InSine);  // as the row itself
  }
  void ShowComplete() override {
    AudioManager::Instance().PlaySound("sfx_ui_Event_Leaderboardstop");
    EffectManager::Instance().PlayEffectAt("vfx_Feedback_001", Object().Need("Place")->WorldPosition());
  }
};
REGISTER_COMPONENT(BoardRow);

}  // namespace

void ShowPrizeOf(int place, const std::vector<ItemData>& items, const Ref<SceneObject>& chest) {
  std::vector<TipBoxItemsController::TipBoxItemInfo> infos;
  for (const auto& [id, count] : items) infos.push_back({id, count, Rewards::Icon(id)});
  TipBoxItemsController::ShowTip(Localized("UI_board_prize", place), infos, chest,
                                 TipBoxItemsController::TipBoxItemDir::Right);
}

REGISTER_COMPONENT(BoardList);

void BoardList::OnWake() {
  table_ = Get<TableView>();
  table_->onRender.Set(this, &BoardList::ShowRow);
}

int BoardList::PlayersIndex() const {
  return int(std::ranges::find_if(rows_, &Leaderboard::Row::IsPlayer) - rows_.begin());
}

void BoardList::Show(std::vector<Leaderboard::Row> rows, const Rivals::Tables& prizes) {
  const bool first = rows_.empty();
  rows_ = std::move(rows);
  prizes_ = &prizes;
  table_->ReloadData(int(rows_.size()));
  if (first) table_->CenterOn(PlayersIndex());
  Get<TableEdges>()->Pin(PlayersIndex());
}

void BoardList::MoveTo(std::vector<Leaderboard::Row> rows, Callback<> then) {
  const int from = PlayersIndex();
  rows_ = std::move(rows);
  const int to = PlayersIndex();
  if (from != to) AudioManager::Instance().PlaySound("sfx_ui_Event_Leaderboardup");
  table_->CenterOn(from);
  if (const auto cell = table_->CellAt(from)) ShowRow(to, cell);  // it takes its new look along
  table_->MoveCellToTargetIndex(from, to, {this, [this, then] {
                                             Show(rows_, *prizes_);
                                             then();
                                           }});
}

void BoardList::ShowRow(int index, const Ref<SceneObject>& cell) {
  const Leaderboard::Row& row = rows_[index];
  const bool ranked = row.score > 0 || !row.IsPlayer();  // rivals show from the start what there is to win
  const bool medal = ranked && row.place <= Medals;
  cell->SetName(std::to_string(row.place));
  cell->Need("Own")->SetActive(row.IsPlayer());
  cell->Need("Medal")->SetActive(medal);
  if (medal) cell->Find<Image>("Medal")->sprite = Assets::Get<Sprite>(Format("boards/medal{0}", row.place));
  cell->Find<Text>("Place")->SetText(ranked ? std::to_string(row.place) : "–");
  cell->Find<Image>("Portrait")->sprite = Rivals::PortraitSprite(row.portrait);
  cell->Find<Text>("Name")->SetText(row.name);
  cell->Find<Text>("Score")->SetText(std::to_string(row.score));

  const Rivals::RankReward* prize = ranked ? prizes_->PrizeFor(row.place) : nullptr;
  const auto chest = cell->Need("Chest");
  chest->SetActive(prize);
  if (!prize) return;
  chest->Get<Image>()->sprite = Assets::Get<Sprite>(Format("boards/chest{0}", prize->BoxType));
  chest->Get<Button>()->onClick.Set(
      this, [prize, place = row.place, chest] { ShowPrizeOf(place, ContentsOf(*prize), chest); });
}

}  // namespace larkmoor
