#pragma once
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/Math.h"
#include "game/config/ItemData.h"
#include "game/sdk/analytics/ItemChangeReason.h"

namespace larkmoor {

enum class eAdReward;

struct Price {
  enum Way { Money, Diamonds, Coins, Video, Free, CardOnly };
  Way way = Free;
  int amount = 0;                              // of diamonds or coins,
  std::optional<ItemChangeReasonArgs> reason;  // and why they are spent
  std::string text, before;                    // money as it is written, and what it was before a sale
  eAdReward placement{};                       // of the video
};

// One thing in the shop as it stands at this moment: what is seen of it, what it costs and what it brings. The goods
// are fixed in it, so a ware that is kept while a video plays still gives what was chosen.
struct Ware {
  enum State { Absent, ForSale, SoldOut };
  enum class Tag { None, Off, Like, Hot };  // as the column Best_deal counts them
  enum class Answer { Done, Refused, NoDiamonds, NoCoins, NoCard };

  State state = Absent;
  int shopId = 0;  // if it is a row of the shop
  Price price;

  // Words as players read them.
  std::string title, note;
  std::string more;     // when there will be more, if it is sold out
  std::string picture;  // as tables name it; without one, the card of `itemId`
  int itemId = 0;
  std::vector<ItemData> contents;  // with a count of 0: what may come out of it
  std::vector<std::string> lines;
  Tag tag = Tag::None;
  int discount = 0;     // percents
  bool wanted = false;  // an order could use it
  bool calls = false;   // something is to be had for nothing

  std::function<void()> onAsked;                   // whether or not that comes to anything
  std::function<void(engine::Vec2 from)> deliver;  // once it is paid; what costs money is the StoreModel's to deliver
  std::function<void()> explain;                   // gives it an "i"

  // The one way to buy: pays, and only then delivers. A video is paid by watching it first.
  Answer Buy(engine::Vec2 from) const;
  void Watched(bool toTheEnd, engine::Vec2 from) const;
};

// What there is. Each is Absent while this player isn't offered it.
namespace Wares {

Ware OfRow(int shopId);
Ware FlashSlot(int index, bool videoFirst = false);  // with that, the first may be had for a video
Ware VideoPosition(int position);
Ware FreeGift();

Ware FlashRestock(Price::Way way);  // for diamonds or a video
Ware VideoRestock();
Ware VideoTasks();  // leads to the videos of the day

}  // namespace Wares
}  // namespace larkmoor
