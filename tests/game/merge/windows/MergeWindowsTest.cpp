/*
 * Plays the board's windows as a hand would: the cases put items on an emptied board, tap or drag
 * at canvas positions, let frames run and compare the windows with the data beneath. BoardScreen
 * supplies the board, the purse and the lookup of parts by path. Open has to come before a part is
 * looked up or a cell is pointed at. One case swaps the registered kinds of board for its own and
 * puts them back at its end.
 */
#include <doctest/doctest.h>

#include "engine/core/Random.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/config/ConfigSprite.h"
#include "game/config/HotelConfigManager.h"
#include "game/config/MergeTables.h"
#include "game/config/RavadIvodConfigManager.h"
#include "game/config/ResourceId.h"
#include "game/merge/board/BoardKind.h"
#include "game/merge/board/MergeConfigManager.h"
#include "game/merge/orders/MergeTaskController.h"
#include "game/merge/orders/MergeTaskItem.h"
#include "game/merge/windows/CellSummary.h"
#include "game/merge/windows/MergeClickTips.h"
#include "game/merge/windows/MergeMainController.h"
#include "game/rewards/Rewards.h"
#include "game/rewards/cards/MergePackageUnit.h"
#include "game/sdk/storage/StorageMergeBoard.h"
#include "game/ui/NoticeController.h"
#include "game/wallet/UserData.h"
#include "tests/game/merge/ShownBoard.h"

using namespace larkmoor;

namespace {

constexpr int Washcloth = 31201, Towel = 31202, BathTowel = 31203, Kimono = 31207, Cart = 30104;

// An empty board in its window, for a player who may split and has a bag.
struct BoardScreen : ShownBoard {
  // Both unlock levels are set to 0 on a copy of the global row, which then replaces the table, so
  // the other settings keep their values.
  BoardScreen() {
    HotelGlobalConfig gates = HotelConfigManager::Instance().Global();
    gates.SplitUnlockLevel = gates.InventoryUnlockLevel = 0;
    RavadIvodConfigManager::Instance().GlobalList.Replace({gates});
    for (const MergeCell& cell : merge.Cells()) merge.RemoveBoardItem(cell.index);
    UserData::Instance().SetRes(ResourceId::Coin, 0);
    UserData::Instance().SetRes(ResourceId::Diamond, 5000);
  }
  void Put(int index, int id, MergeItemStatus state = MergeItemStatus::open) {
    merge.SetNewBoardItem(index, id, state, RefreshItemSource::notDeal);
  }
  static int Coins() { return UserData::Instance().GetRes(ResourceId::Coin); }
  // Gives an empty Ref when the window is closed, so the same call also tells whether it is open.
  // Paths start below Root.
  static Ref<SceneObject> Part(const std::string& path, std::string_view window = UINameConst::MergeMain) {
    const auto open = UIManager::Instance().GetOpenedWindowByPath(window);
    return open ? open->Find("Root/" + path) : Ref<SceneObject>();
  }
  // Dereferences the part, so it has to exist.
  Vec2 Middle(const Ref<SceneObject>& part) { return app.screen.ToCanvas(*part, part->LocalRect().Centre()); }
};

}  // namespace

TEST_CASE_FIXTURE(BoardScreen, "no page opens from an order while its guest is glad") {
  constexpr int First = 90001000;
  constexpr char ItemPage[] = "Merge/MergeInformation";
  Put(24, Washcloth);
  Open();
  const auto window = MergeTaskController::Open(First);
  Run(1);
  const auto sheet = window->FindTaskItemByTaskId(First);
  // Kept as a point, so the later taps hit the same spot whatever becomes of the sheet.
  const Vec2 info = Middle(sheet->Find("ContentGroup/Demands/Item0/State1/TipsBtn"));
  Tap(info);
  REQUIRE(UIManager::Instance().IsWindowOpen(ItemPage));
  UIManager::Instance().CloseWindow(ItemPage);
  Run(1);

  Tap(Middle(sheet->Find("ContentGroup/Button")));
  // Five taps, 0.2 seconds apart, cover the first second after the order is filled. The five
  // seconds that follow would reveal a page that opens late.
  for (int taps = 0; taps < 5; ++taps, Run(0.2f)) Tap(info);
  CHECK_FALSE(UIManager::Instance().IsWindowOpen(ItemPage));
  Run(5);
  CHECK_FALSE(UIManager::Instance().IsWindowOpen(ItemPage));
}

TEST_CASE_FIXTURE(BoardScreen, "fast taps on the bar, the bag and the reward list never create or lose anything") {
  // Towels are worth as many washcloths as they were merged from; those that were sold, their coins.
  constexpr int Given = 120, LinenCart = 30204;
  merge.AddRewardItem(BathTowel, Given);
  Put(59, LinenCart, MergeItemStatus::locked);  // or the orders would bring another
  merge.storageBoard().todayBubbleCount = 1000;
  // Washcloth is worth 1, Towel 2 and BathTowel 4, so merging two or splitting one leaves the sum
  // as it is. Other lines count 0.
  const auto worth = [](int id) { return id / 100 == 312 ? 1 << (id - Washcloth) : 0; };
  const auto owned = [&] {
    // Takes each waiting reward for a BathTowel, which holds as long as nothing else joins the
    // list. Cells that aren't open count nothing.
    int sum = merge.rewards.GetRewardCount() * worth(BathTowel);
    for (const MergeCell& cell : merge.Cells()) sum += cell.IsOpen() ? worth(cell.Id()) : 0;
    for (int id : merge.bag.Items(MergeBag::Ordinary)) sum += worth(id);
    return sum;
  };
  Open();
  Run(1);

  // The seed is fixed, so a run can be repeated, and CAPTURE names the gesture that failed. Int
  // leaves out its upper bound, as the index into cells requires, so 1 to 3 frames follow each
  // step of the mouse.
  Random dice(3);
  const auto frames = [&] { Run(float(dice.Int(1, 4)) / 60); };
  const auto drag = [&](Vec2 from, Vec2 to) {
    mouse.Press(from), frames();
    mouse.Move(to), frames();
    mouse.Release(to), frames();
  };
  int sales = 0, undone = 0, splits = 0, stored = 0, fetched = 0;
  const int errors = Log::Errors();
  for (int gesture = 0; gesture < 1500; ++gesture) {
    const int before = owned(), coins = Coins(), bagged = merge.bag.GetBagCount();
    const int diamonds = UserData::Instance().GetRes(ResourceId::Diamond);
    // A tap is a drag that ends where it began. Its part is looked up anew for each gesture, since
    // the one before may have closed or hidden it.
    const auto tap = [&](const Ref<SceneObject>& part) {
      if (part && part->Active()) drag(Middle(part), Middle(part));
    };
    const std::vector<MergeCell> cells = merge.Cells();
    const Vec2 item = Point(cells.empty() ? 0 : cells[dice.Int(0, cells.size())].index);
    const std::vector<int> pair = merge.moves.FindTipsByType(false, Washcloth + int(dice.Int(0, 3)));
    const int choice = int(dice.Int(0, 10));
    // The order of the branches matters: an open window is answered before the board is touched,
    // and a sale that can be undone is taken back for nine choices in ten.
    if (Part("UnitList", "Merge/MergePackage")) {
      tap(Part(choice < 6 ? "UnitList/Viewport/Content/normalRoot/0" : "BGGroup/CloseButton", "Merge/MergePackage"));
    } else if (const auto pay = Part("DiamondButton", "Merge/MergeSplit")) {
      tap(pay);
    } else if (const auto sell = Part("Button", "Merge/MergeWarning")) {
      tap(sell);
    } else if (merge.actions.CanUndo() && choice < 9) {
      tap(Part("TaskBtn/UndoBtn"));
    } else if (choice < 2) {
      // Rewards are fetched only below 30 items, which leaves free cells for splits, undone sales
      // and things from the bag.
      if (cells.size() < 30) tap(Part("Tray/RewardBtn"));
    } else if (choice < 4 && !pair.empty()) {
      drag(Point(pair[1]), Point(pair[0]));
    } else if (choice < 6) {
      drag(item, choice == 4 ? item : Middle(Part("BagBtn")));
    } else {
      // Of the choices left, 6 and 7 press the sale button, 8 splits and 9 opens the bag.
      tap(Part(choice < 8 ? "TaskBtn/LeftBtn" : choice == 8 ? "TaskBtn/DecomposBtn" : "BagBtn"));
    }

    // Up to the fourth level, a towel sells for as many coins as it is worth.
    CAPTURE(gesture);
    // A sold BathTowel lowers owned by 4 and raises Coins by 4, and undoing does the reverse.
    // Checking after each gesture keeps a later gain from hiding a loss.
    REQUIRE(owned() + Coins() == before + coins);
    sales += Coins() > coins, undone += Coins() < coins;
    stored += merge.bag.GetBagCount() > bagged, fetched += merge.bag.GetBagCount() < bagged;
    splits += UserData::Instance().GetRes(ResourceId::Diamond) < diamonds;
  }
  // Without this, a run that hardly reached one of the five actions would pass and prove little.
  for (int done : {sales, undone, splits, stored, fetched}) CHECK(done > 3);
  Run(2);
  // Once the animations have had time to end, a view left over or lost shows as a difference in
  // number.
  CHECK(Board().Find("Main/Content")->ChildCount() == merge.GetStorBoardItemCount());
  CHECK(Log::Errors() == errors);
}

TEST_CASE_FIXTURE(BoardScreen, "a confirmed sale only takes the item that was asked about") {
  Put(24, Kimono);
  Open();
  Run(1);
  Tap(Point(24));
  Tap(Part("TaskBtn/LeftBtn"));
  Run(1);
  // The item changes while the question about Kimono is still open; the answer must not be applied
  // to Towel.
  Put(24, Towel);
  Tap(Part("Button", "Merge/MergeWarning"));
  CHECK(merge.Cell(24).Id() == Towel);
  CHECK(Coins() == 0);
}

TEST_CASE_FIXTURE(BoardScreen, "the bar offers what fits the cell") {
  using enum MergeItemStatus;
  struct Case {
    int id;
    MergeItemStatus state;
    int sellFor, price, minutes;
    bool splits;
  };
  // The rows take cell 24 in turn, so the summary has to follow the item and its state: a
  // BathTowel sells for 4 when open, has a price of 3 when locked and offers nothing in a box.
  for (const Case& row : {Case{BathTowel, open, 4, 0, 0, true},
                          {BathTowel, locked, 0, 3, 0, false},
                          {BathTowel, box, 0, 0, 0, false},
                          {Cart, open, 0, 0, 0, false},  // the only one of its line
                          {20201, open, 0, 0, 1, false},
                          {20701, open, 30, 12, 0, false}}) {
    CAPTURE(row.id);
    Put(24, row.id, row.state);
    const CellSummary cell(24);
    CHECK(cell.sellFor == row.sellFor);
    CHECK(cell.speedUp.amount == row.price);
    CHECK(cell.clockMinutes == row.minutes);
    CHECK(cell.splits == row.splits);
    // A brace would mean that a placeholder in the text was left unfilled.
    CHECK(cell.description.find('{') == std::string::npos);
  }
  // Minutes begin only after 60 seconds. 307 is 5 times 60 plus 7, with the 7 padded to two
  // digits, and hours run past 24 without turning into days.
  CHECK(CellSummary::ConvertTime(60) == "60s");
  CHECK(CellSummary::ConvertTime(307) == "5m 07s");
  CHECK(CellSummary::ConvertTime(90000) == "25h 00m");
}

TEST_CASE_FIXTURE(BoardScreen, "a card starts afresh with each use, and its award is paid once") {
  Open();
  const auto card = MergePackageUnit::Create(Part("TaskList"));
  card->SetReward({Kimono, 2}, MergePackageUnitType::levelAwards);
  CHECK_FALSE(card->Find("BG")->ActiveSelf());
  // The same card goes from one use to the next, so this setter has to show the BG that the one
  // before has hidden.
  card->SetItemInfomation(Kimono, MergePackageUnitType::gallery);
  CHECK(card->Find("BG")->ActiveSelf());
  CHECK_FALSE(card->Find("State1/LevelText")->ActiveSelf());
  CHECK_FALSE(card->IsCanGetGalleryAwards());

  Put(0, Kimono);
  const ItemData award = merge.gallery.AwardOf(Kimono);
  // With an award of 0, the last check would hold even if no click paid.
  REQUIRE(award.count > 0);
  const int before = UserData::Instance().GetRes(award.id);
  card->OnClickItem();
  card->OnClickItem();
  CHECK(UserData::Instance().GetRes(award.id) == before + award.count);
}

TEST_CASE_FIXTURE(BoardScreen, "an item's page keeps what a chest gives a secret until the player has seen it") {
  static constexpr int Chest = 20203;
  const int gift = MergeConfigManager::GetItemConfig(Chest)->Output.front();
  // Opens the chest's page and reads the picture on the card named after the gift's id. The page
  // stays open, so it is closed before the next call.
  const auto picture = [gift] {
    UIManager::Instance().OpenWindow("Merge/MergeInformation", {Chest});
    const auto card = Part("Top/List/Viewport/Content/" + std::to_string(gift), "Merge/MergeInformation");
    REQUIRE(card);
    return card->Find<Image>("State1/Icon")->sprite;
  };
  CHECK(picture() == ConfigSprite("cards/question_mark"));
  UIManager::Instance().CloseWindow("Merge/MergeInformation");
  Run(1);
  // Lying on the board is enough to count as seen.
  Put(0, gift);
  CHECK(picture() == Rewards::Icon(gift));
}

TEST_CASE_FIXTURE(BoardScreen, "on an event's board the bar lists what an item needs, and the event's end is told") {
  struct Pipes : BoardKind {
    // Stored is const but hands out a pointer for writing, which is why the board is mutable.
    mutable StorageMergeBoard board;
    Layout FirstLayout() const override { return {8, 6, {{Kimono, 1}}}; }
    StorageMergeBoard* Stored() const override { return &board; }
    StorageMergeBoard& Enter() override { return board; }
    Demands Wanted() const override { return {}; }
    // Gives the same answer for each cell, 1 of 2, which the bar shows as "1/2".
    std::vector<Need> NeedsOf(const MergeCell&) const override { return {{Towel, 1, 2}}; }
    std::string_view Controls() const override { return "MergePlumbing/BoardControls"; }
  } pipes;
  // Keeps the registered kinds aside and leaves the default one alone in the list, so the board
  // added next is the only event's board.
  const auto kinds = std::exchange(Registered<BoardKindEntry>(), {{BoardType::defaultBoard, &merge.Kind()}});
  Registered<BoardKindEntry>().push_back({BoardType::plumbing, &pipes});
  merge.RefreshBoard(BoardType::plumbing);
  Open();
  Run(0.8f);
  Board().SelectFocus(0);
  CHECK_FALSE(Part("BagBtn")->Active());
  CHECK(Part("Events/BoardControls/ActivityBtn")->Active());
  CHECK(Part("TaskBtn/CleanRoot")->Child(0)->Find<Text>("State1/TaskText")->GetText() == "1/2");

  Run(1.5f);
  CHECK(UIManager::Instance().GetCurrentFocusWindow().As<NoticeController>());
  // The registry holds a plain pointer to pipes, which lives only in this case. The default board
  // becomes current again first, then the kept kinds return, both before pipes goes out of scope.
  merge.RefreshBoard(BoardType::defaultBoard);
  Registered<BoardKindEntry>() = kinds;
}
