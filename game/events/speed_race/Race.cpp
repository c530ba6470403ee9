#include "game/events/speed_race/Race.h"

#include <algorithm>

#include "game/config/RavadIvodConfigManager.h"
#include "game/core/Manager.h"
#include "game/events/rivals/Identity.h"
#include "game/events/speed_race/SpeedRaceTables.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/sdk/storage/StorageSpeedRaceActivity.h"

namespace larkmoor {
namespace {

using namespace SpeedRace;

constexpr int Whole = 10'000;  // what rates and buffs are out of

const SpeedRaceConfigManager& Tables() { return SpeedRaceConfigManager::Instance(); }
const RaceAIGlobal& Rules() { return Tables().RaceAIGlobalList[0]; }

}  // namespace

int Race::LineUp() {
  const StorageHotel& past = HotelSave();
  if (past.raceWin1stCount == 1 && past.racePlayerLastRank == 1) return RaceAIPut::AfterFirstWin;
  if (past.raceCombowWinCount > 1) return RaceAIPut::Winner;
  return past.racePlayerLastRank <= Opponents ? RaceAIPut::Racer : RaceAIPut::Usual;
}

void Race::Begin() {
  if (!run_.aIRuntimes.Empty()) return;
  run_.totalCompletcOunt = Rules().TotalCount;
  run_.playerRank = Opponents + 1;
  const std::vector<int>& kinds = Tables().RaceAIPutList.Find(LineUp())->InputID;
  const std::vector<std::string> names = Rivals::DrawNames(Opponents, Tables().AIRandomNameList);
  for (int id = 1; id <= Opponents; ++id) {
    StorageSpeedAIRuntime& rival = run_.aIRuntimes.GetOrAdd(id);
    rival.aIKind = kinds[id - 1];
    rival.aIName = names[id - 1];
    rival.aIHeadID = Rivals::DrawPortrait();
    rival.aIRank = id;
  }
  if (HotelSave().raceCombowWinCount > 1) OnBoost(WinsInARow);
}

int Race::SecondsFor(int kind, int place) const {
  const RaceAIGlobal& rules = Rules();
  const int added[Boosts] = {rules.ItemBuffValue, rules.StartBuffValue, rules.RelifeBuffValue, rules.ComboBuffValue};
  int sum = Whole;
  for (int boost = 0; boost < Boosts; ++boost) sum += run_.slowedBy >> boost & 1 ? added[boost] : 0;
  if (run_.playerCompeleteCount == 0) sum += rules.CompletionBuff;
  if (HotelSave().racePlayerLastRank == 0) sum += rules.FirstRacebuff;
  if (place - run_.playerRank >= rules.SubRank) sum -= rules.SubRankBuff;
  if (run_.playerRank == 1) sum -= rules.FirstRankBuff;
  return Tables().RaceAIDataList.Find(kind)->Interval * std::max(sum, Whole / 10) / Whole;
}

bool Race::Play(int seconds) {
  bool moved = false;
  for (auto [id, rival] : run_.aIRuntimes) {
    const RaceAIData* kind = Tables().RaceAIDataList.Find(rival.aIKind);
    if (!kind || rival.aICompleteCount >= run_.totalCompletcOunt) continue;
    rival.aICurentCompletionTime += seconds;
    if (rival.aICurentCompletionTime < SecondsFor(kind->ID, rival.aIRank)) continue;
    rival.aICurentCompletionTime = 0;
    ++rival.aICompletionCount;
    const bool sure = kind->CompleteInterval > 0 && rival.aICompletionCount % kind->CompleteInterval == 0;
    if (!sure && GameRandom().Int(0, Whole) >= kind->CompleteRate) continue;
    ++rival.aICompleteCount;
    Rank();
    moved = true;
  }
  return moved;
}

bool Race::PassLevel() {
  if (run_.playerCompeleteCount >= run_.totalCompletcOunt) return false;
  ++run_.playerCompeleteCount;
  Rank();
  if (run_.playerCompeleteCount < run_.totalCompletcOunt) return true;

  // Nobody can overtake the player any more.
  StorageHotel& past = HotelSave();
  const bool first = run_.playerRank == 1;
  past.raceWin1stCount += first;
  past.raceCombowWinCount = first && past.racePlayerLastRank == 1 ? past.raceCombowWinCount + 1 : 0;
  past.racePlayerLastRank = *run_.playerRank;
  return true;
}

void Race::OnBoost(Boost boost) {
  const RaceAIGlobal& rules = Rules();
  const int rates[Boosts] = {rules.ItemBuffRate, rules.StartBuffRate, rules.RelifeBuffRate, rules.ComboBuffRate};
  if (GameRandom().Int(0, Whole) < rates[boost]) run_.slowedBy = run_.slowedBy | 1 << boost;
}

// Who has passed more levels goes first; of equals, who was first there, and so stood before the other already.
void Race::Rank() {
  struct Place {
    int done;
    Saved<int32_t>* place;
  };
  std::vector<Place> order{{run_.playerCompeleteCount, &run_.playerRank}};
  for (auto [id, rival] : run_.aIRuntimes) order.push_back({rival.aICompleteCount, &rival.aIRank});
  std::ranges::sort(order, [](const Place& a, const Place& b) {
    return a.done != b.done ? a.done > b.done : a.place->Get() < b.place->Get();
  });
  for (size_t i = 0; i < order.size(); ++i) *order[i].place = int32_t(i) + 1;
}

std::vector<Race::Racer> Race::Racers() const {
  std::vector<Racer> racers;
  for (const auto [id, rival] : std::as_const(run_.aIRuntimes))
    racers.push_back({id, rival.aIName, rival.aIHeadID, rival.aICompleteCount, rival.aIRank});
  racers.push_back(
      {Player, Rivals::PlayersName(), Rivals::PlayersPortrait(), run_.playerCompeleteCount, run_.playerRank});
  return racers;
}

void Race::SetDone(int id, int levels) {
  levels = std::clamp<int>(levels, 0, run_.totalCompletcOunt);
  if (id == Player) {
    while (run_.playerCompeleteCount < levels) PassLevel();
  } else if (auto* rival = run_.aIRuntimes.Find(id)) {
    rival->aICompleteCount = levels;
    Rank();
  }
}

}  // namespace larkmoor
