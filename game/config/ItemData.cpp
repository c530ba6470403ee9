/*
 * Turns a table's texts and columns into ids with counts, and a count back into text for the
 * player. ParseList hands each piece between semicolons to Parse, so a bad piece still takes its
 * place in the list, with 0 for what could not be read.
 */
#include "game/config/ItemData.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "game/core/Format.h"
#include "game/core/TextParse.h"
#include "game/core/TimeUtils.h"

namespace larkmoor {

ItemData ItemData::Parse(std::string_view text) {
  if (text.empty() || text == "0") return {};
  const auto pieces = CommonUtils::Split(text, ',');
  const bool pair = pieces.size() > 1;
  // Each half is read by itself: "102,x" keeps id 102 with count 0, while "102" alone gives
  // neither. A third piece is ignored.
  const auto id = pair ? CommonUtils::ParseExactly<int>(pieces[0]) : std::nullopt;
  const auto count = pair ? CommonUtils::ParseExactly<int>(pieces[1]) : std::nullopt;
  if (!id || !count) engine::Log::Error("'" + std::string(text) + "' is not an id and a count");
  return {id.value_or(0), count.value_or(0)};
}

std::vector<ItemData> ItemData::ParseList(std::string_view text) {
  std::vector<ItemData> items;
  for (const std::string& piece : CommonUtils::Split(text, ';')) items.push_back(Parse(piece));
  return items;
}

std::vector<ItemData> ItemData::Zip(const std::vector<int>& ids, const std::vector<int>& counts) {
  std::vector<ItemData> items;
  // Unlike PairItemCounts, this keeps an id that comes twice as two entries.
  for (size_t i = 0; i < std::min(ids.size(), counts.size()); ++i) items.push_back({ids[i], counts[i]});
  return items;
}

std::string ItemData::GetValueTextFormat(const ItemData& data) {
  return data.id == ResourceId::infinity_energy ? TimeUtils::GetTimeString(data.count, true)
                                                : Format("{0:N0}", data.count);
}

}  // namespace larkmoor
