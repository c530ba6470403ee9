#include "game/events/rivals/Leaderboard.h"

#include <algorithm>

#include "game/config/ActivityTables.h"
#include "game/core/LocalizationManager.h"
#include "game/core/WeightedSelection.h"
#include "game/events/frame/ActivityEntity.h"
#include "game/events/rivals/Identity.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"

namespace larkmoor {
namespace {

using namespace Rivals;

constexpr int Whole = 10'000;  // what rates and parts are out of
int64_t PartOf(int64_t value, int part) { return value * part / Whole; }

int ChoosePlacement(const Tables& tables, const Leaderboard::Past& past) {
  const auto first = [&](AIPut::Case type) {
    const AIPut* put = tables.AIPutList.Find(&AIPut::Type, type);
    return put ? put->Id : 0;
  };
  if (past.first) return first(AIPut::First);
  if (past.winsInARow > 1) return first(AIPut::Winner);
  for (const AIPut* put : tables.AIPutList.FindAll(&AIPut::Type, AIPut::ByLastPlace)) {
    if (put->Parameter[0] <= past.lastPlace && past.lastPlace <= put->Parameter[1]) return put->Id;
  }
  return first(AIPut::Otherwise);
}

}  // namespace

// What playing changes of a rival.
struct Leaderboard::Play {
  int score, tries;
  int64_t lastTry;
};

int64_t Leaderboard::Now() const { return std::min(Activity::Now(), ends); }

void Leaderboard::Invite(const Past& past) const {
  if (!rivals.Empty()) return;
  std::vector<const AIData*> kinds;
  for (const AIPut* put : tables.AIPutList.FindAll(&AIPut::Id, ChoosePlacement(tables, past))) {
    for (size_t i = 0; i < put->AiType.size(); ++i)
      kinds.insert(kinds.end(), put->AiCount[i], tables.AIDataList.Find(put->AiType[i]));
  }
  const std::vector<std::string> names = DrawNames(int(kinds.size()), tables.AIRandomNameList);
  for (size_t i = 0; i < kinds.size(); ++i) {
    StorageRankAIRuntime& rival = rivals.GetOrAdd(int(i) + 1);
    rival.globalID = int(i) + 1;
    rival.configID = kinds[i]->Id;
    rival.seed = int(GameRandom().Int(0, INT32_MAX));
    rival.myName = names[i];
    rival.myPortrait = DrawPortrait();
    // Its first try is due, and later ones don't all come in the same minute.
    const int64_t interval = kinds[i]->Interval;
    rival.lastTime = Now() - GameRandom().Int(interval, 2 * interval) * Activity::Second;
  }
}

// Each try has its own draw, so it doesn't matter in how many steps a rival gets there.
Leaderboard::Play Leaderboard::PlayUntil(const StorageRankAIRuntime& rival, int64_t time) const {
  Play play{rival.myScore, rival.completionIntervalCount, rival.lastTime};
  const AIData* kind = tables.AIDataList.Find(rival.configID);
  const AIGlobal* manner = kind ? tables.AIGlobalList.Find(kind->GlobalId) : nullptr;
  if (!manner) return play;

  int64_t slow = kind->Interval;
  if (score == 0) slow += PartOf(kind->Interval, manner->PlayNoScore);
  if (newcomer) slow += PartOf(kind->Interval, manner->PlayFirst);
  for (;;) {
    int64_t interval = slow, rate = kind->CompleteRate;
    const int lead = play.score - score;
    if (lead >= manner->ScoreHigher) {
      interval += manner->HigherTime;
      rate -= PartOf(kind->CompleteRate, manner->HigherRate);
    }
    if (lead <= -manner->ScoreLower) {
      interval -= manner->LowerTime;
      rate += PartOf(kind->CompleteRate, manner->LowerRate);
    }
    const int64_t next = play.lastTry + std::max<int64_t>(interval, 1) * Activity::Second;
    if (next > time) return play;

    play.lastTry = next;
    Random luck(Random(uint64_t(*rival.seed) << 32 | uint32_t(*rival.globalID)).Bits() + uint64_t(++play.tries));
    const bool sure = kind->CompleteInterval > 0 && play.tries % kind->CompleteInterval == 0;
    if (!sure && luck.Int(0, Whole) >= rate) continue;
    const int drawn = WeightedSelectionIndex(kind->ScoreWeight, std::identity(), luck);
    if (drawn >= 0) play.score += kind->ScoreRangle[drawn];
  }
}

void Leaderboard::CatchUp() const {
  for (auto [id, rival] : rivals) {
    const Play play = PlayUntil(rival, Now());
    rival.myScore = play.score;
    rival.completionIntervalCount = play.tries;
    rival.lastTime = play.lastTry;
  }
}

void Leaderboard::AddScore(int points) const {
  CatchUp();
  score += points;
}

std::vector<Leaderboard::Row> Leaderboard::Rows(std::optional<int> playersScore) const {
  CatchUp();
  std::vector<Row> rows;
  for (const auto [id, rival] : std::as_const(rivals))
    rows.push_back({id, rival.myName, rival.myPortrait, rival.myScore});
  rows.push_back({0, PlayersName(), PlayersPortrait(), playersScore.value_or(score)});
  std::ranges::sort(rows, [](const Row& a, const Row& b) { return std::tie(a.score, a.id) > std::tie(b.score, b.id); });
  for (size_t i = 0; i < rows.size(); ++i) rows[i].place = int(i) + 1;
  return rows;
}

// Who has as many points as the player stands before them.
int Leaderboard::PlaceAt(int64_t time) const {
  int place = 1;
  for (const auto [id, rival] : std::as_const(rivals)) place += PlayUntil(rival, time).score >= score;
  return place;
}

void Leaderboard::Promise(const OwedPrize& prize, const std::string& textKey, int stage) const {
  if (prize.WasAdded() && !prize) return;  // it has been paid
  prize.Withdraw();
  OwedPrize{prize.id, prize.eventType}.Take();  // older versions gave it no name
  const int place = FinalPlace();
  const RankReward* row = tables.PrizeFor(place);
  if (!row) return;
  const auto* define = ActivityConfigManager::Instance().FindDefine(prize.eventType);
  OwedPrize::Late late{.due = ends,
                       .text = textKey,
                       .values = {place, define ? Localized(define->Name) : ""},
                       .reported = {prize.id, "2", place},
                       .chest = ChestType(row->BoxType)};
  if (stage) late.reported.push_back(stage);
  prize.Add(ItemData::Zip(row->RewardIds, row->RewardCounts), late,
            ItemData::Zip(row->ExhibitionRewardIds, row->ExhibitionRewardCounts));
}

}  // namespace larkmoor
