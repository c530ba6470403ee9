/*
 * Drives the rooms of the home the way a player does, with taps, purchases, scene changes and
 * restarts, and checks what the room, its bubbles and the saves show afterwards. The fixture
 * starts a new player in the first room; Furnish then skips the buying, and LeaveAndComeBack
 * enters the room again from what is stored. Other tests walk through the game's own room tables,
 * so they also fail when a place or a drawing is lacking. Hooks set on the MethodInjector
 * singleton stay in force until Reset, which the tests that set them call at their end.
 */
#include <doctest/doctest.h>

#include "engine/animation/Particles.h"
#include "engine/assets/Template.h"
#include "engine/ui/Text.h"
#include "game/config/TaskConfigManager.h"
#include "game/flow/SceneFsm.h"
#include "game/flow/WorldCheckModel.h"
#include "game/home/decorating/UIBubble.h"
#include "game/home/decorating/UIDecorationMainController.h"
#include "game/home/decorating/UINodePurcharsePanel.h"
#include "game/home/rooms/DataVisiter.h"
#include "game/home/rooms/HomeLookups.h"
#include "game/home/rooms/JumpToRoomId.h"
#include "game/home/rooms/MethodInjector.h"
#include "game/home/rooms/Place.h"
#include "game/home/rooms/Room.h"
#include "game/home/rooms/RoomGraphic.h"
#include "game/home/rooms/RoomItemGraphic.h"
#include "game/home/rooms/RoomManager.h"
#include "game/home/rooms/RoomPicture.h"
#include "game/sdk/storage/StorageManager.h"
#include "game/ui/UIManager.h"
#include "game/ui/UINameConst.h"
#include "game/wallet/HotelItemModel.h"
#include "game/wallet/UserData.h"
#include "tests/ExpectedError.h"
#include "tests/game/Program.h"

using namespace larkmoor;

namespace {

// A new player in the game's own first room, which has been cleaned.
struct AtHome : Program {
  RoomManager& rooms = RoomManager::Instance();
  Room* room = nullptr;

  // Storage is cleared before the game is entered, so no earlier test's progress is loaded. The
  // decorating controller shows that the home is up, and only then can the current room be asked
  // for and cleaned.
  AtHome() {
    StorageManager::Instance().Clear();
    EnterGame();
    for (int i = 0; i < 60 && !UIDecorationMainController::I(); ++i) Run(0.5f);
    room = rooms.CurrentInRoom();
    REQUIRE(room);
    Decorating::Clean(*room);
    UIDecorationMainController::I()->BackToMainUIState();
    Run(1);
  }
  // Furnishes the first places in the order of the nodes, each with its first choice and without
  // payment, so no stars or coins are needed. The number must not exceed that of the room's nodes.
  void Furnish(size_t places) {
    for (size_t i = 0; i < places; ++i) {
      Decorating::EarnNode(room->Nodes()[i]);
      Decorating::TakeItem(room->Nodes()[i].Items().front(), Decorating::Payment::Nothing);
    }
  }
  // The room number is read from storage at the very end, so after a finished room this can lead
  // into the next one rather than back into the same.
  void LeaveAndComeBack() {
    rooms.Init();
    UIManager::Instance().ClearAllWindows();
    Run(0.5f);
    rooms.EnterRoom(rooms.GetCurrentStorageRoomId());
  }
};

}  // namespace

TEST_CASE_FIXTURE(AtHome, "a tap on furniture opens its choices, and one beside the strip takes the trial back") {
  Furnish(1);
  LeaveAndComeBack();
  Run(1);
  RoomNode& node = room->Nodes().front();
  UIDecorationMainController::I()->ShowAllBubbles(false);  // one might stand before it
  Tap(app.screen.ToCanvas(node.GetPlace()->Object()));
  Run(1);
  REQUIRE(UIDecorationMainController::CurrentStatus() == DecoStatus::Decorating);
  // The buttons count from 0 as the items do, so this tries the second choice while the first is
  // the one owned.
  Tap(UIDecorationMainController::I()->Object().FindDeep("FurnitureItem1"));
  CHECK(node.CurrentItem() == &node.Items()[1]);
  // A point outside the strip of choices: the trial ends without a purchase and the owned choice
  // is shown again.
  Tap(Vec2{20, 400});
  CHECK(node.CurrentItem() == &node.Items()[0]);
  CHECK(UIDecorationMainController::CurrentStatus() == DecoStatus::Waiting);

  // In a room that is only to be looked at, nothing does.
  MethodInjector::I().ExCantShowBubbles.Inject([] { return true; });
  Tap(app.screen.ToCanvas(node.GetPlace()->Object()));
  Run(1);
  CHECK(UIDecorationMainController::CurrentStatus() == DecoStatus::Waiting);
  // The injector is shared by the whole game, and the hook would otherwise still block taps in
  // later tests.
  MethodInjector::I().Reset();
}

TEST_CASE_FIXTURE(AtHome, "a tap on bare wall or floor goes past the empty corners of furniture") {
  Furnish(room->Nodes().size());
  LeaveAndComeBack();
  // Takes a point in pixels of the picture, 100 of which make one unit for TapTest, and gives 0
  // where no node is hit.
  const auto tapped = [&](Vec2 pixels) {
    const RoomNode* node = room->TapTest(pixels / 100);
    return node ? node->Id() : 0;
  };
  constexpr int Desk = 9000101, Plants = 9000104, Walls = 9000105, Floor = 9000108;
  CHECK(tapped({63, 30}) == Walls);  // over the desk, beside its flowers
  CHECK(tapped({-230, -150}) == Floor);
  CHECK(tapped({0, -100}) == Desk);
  // The plants stand on both sides of the room but belong to a single node, so 290 pixels to the
  // left and to the right must give the same id.
  for (const float side : {-1.0f, 1.0f}) CHECK(tapped({side * 290, -100}) == Plants);
}

TEST_CASE_FIXTURE(AtHome, "a place without an order is bought for stars, and its choices open") {
  // With no tasks left, no order stands for this place, and it can be bought directly.
  TaskConfigManager::Instance().TaskList.Replace({});
  RoomNode& node = *room->GetNode(room->Config().Start_Node);
  // The bubble opens a window, and the button is then looked for in whichever window has the
  // focus. The longer wait at the end leaves time for the window to close and for the choices to
  // open.
  const auto tapBubbleAnd = [&](const char* button) {
    Tap(&UIDecorationMainController::I()->GetBubble(node.Id())->Object());
    Run(1);
    Tap(UIManager::Instance().Focus()->Find(button));
    Run(3);
  };
  tapBubbleAnd("Root/BGGroup/CloseButton");
  // Closing the window buys nothing: the place remains open for purchase.
  CHECK(node.Status() == NodeStatus::Unlock);
  CHECK(UIDecorationMainController::CurrentStatus() == DecoStatus::Waiting);

  // Exactly the price, so that the balance must come out at 0.
  UserData::Instance().SetRes(ResourceId::Star, node.Price().count);
  tapBubbleAnd("Root/Unlock");
  CHECK(UserData::Instance().GetRes(ResourceId::Star) == 0);
  CHECK(UIDecorationMainController::CurrentStatus() == DecoStatus::Decorating);
}

TEST_CASE("a finished room pays its chest once and opens the next, whenever the game ends") {
  for (const float secondsUntilEnd : {0.f, 5.f, 20.f}) {  // before the show, in it, and with the chest on the screen
    CAPTURE(secondsUntilEnd);
    // Built anew in each round, so each ending is tried with a new player and cleared storage.
    AtHome home;
    home.Furnish(home.room->Nodes().size());
    const TableRoom_Reward& chest = *DataVisiter::Instance().GetRoomRewardCfg(home.room->Id());
    const int prize = chest.RewardID.front(), before = UserData::Instance().GetRes(prize);
    home.rooms.RoomCompleteTest();
    home.Run(secondsUntilEnd);
    // The first return may pay a chest that the ending cut off; the second shows that it isn't
    // paid again.
    for (int visit = 0; visit < 2; ++visit) {
      home.LeaveAndComeBack();
      home.Run(20);
    }
    // One payment exactly, whether it came before the ending or on the return.
    CHECK(UserData::Instance().GetRes(prize) == before + chest.RewardCount.front());
    CHECK(home.rooms.CurrentInRoom()->Id() == home.room->Id() + 1);
  }
}

TEST_CASE_FIXTURE(AtHome, "furniture that a chest has held only since it was opened comes by itself, once") {
  constexpr int Sofa = 1101;
  // Marks a later room as complete without giving its reward, like a save from before the chest
  // held the sofa.
  rooms.GetRoom(2)->Data().GetStorageRoom().alreadyComplete = true;
  // Runs the checks of a homecoming and gives the gift window, or nothing if none has opened.
  const auto comeHome = [this] {
    WorldCheckModel::Instance().RestartCheck();
    Run(8);
    return UIManager::Instance().GetOpenedWindowByPath(UINameConst::GiftBagWindow);
  };
  const auto chest = comeHome();
  REQUIRE(chest);
  CHECK(HotelItemModel::Instance().ItemNumber(Sofa) == 1);
  // The item alone isn't enough; the choice that it stands for must be open in the room as well.
  CHECK(room->GetNode(9000103)->GetItem("9000103_4")->Status() != ItemStatus::Lock);
  chest->OnAndroidBackDown();
  Run(3);
  CHECK(!comeHome());
}

TEST_CASE_FIXTURE(AtHome, "the room waits behind the board, and its bubbles with it") {
  // Held to compare later: the same graphic after the return means that the room was kept and not
  // built again.
  const Ref<RoomGraphic> graphic = room->Graphic();
  const auto bubble = UIDecorationMainController::I()->GetBubble(room->Config().Start_Node);
  const Vec2 place = app.screen.ToCanvas(bubble->Object());
  // Puts a bare state in the place of the board's, so that the scene changes without the board
  // itself.
  SceneFsm::Instance().SetState(SceneType::Merge, std::make_unique<FsmState>());
  SceneFsm::Instance().ChangeSceneWithBlurEffect(SceneType::Merge);
  Run(3);
  CHECK(rooms.CurrentInRoom() == room);
  // The bubble still exists but has been moved far off to the side.
  CHECK(app.screen.ToCanvas(bubble->Object()).x > 2000);
  // Updating while the room is hidden must not disturb the bubbles' places, which the last check
  // compares with those from before.
  UIDecorationMainController::I()->UpdateBubbles();  // as a finished order does
  SceneFsm::Instance().ChangeSceneWithBlurEffect(SceneType::Home);
  Run(3);
  CHECK(room->Graphic() == graphic);
  CHECK((app.screen.ToCanvas(bubble->Object()) - place).Length() < 1);
}

TEST_CASE_FIXTURE(AtHome, "every room has a place for each of its nodes, and a drawing for each choice") {
  for (const TableRoom& row : DataVisiter::Instance().GetRooms()) {
    // Rows without a first node have nothing to decorate.
    if (row.Start_Node <= 0) continue;
    rooms.EnterRoom(row.id);
    int counted = 0;
    for (RoomNode& node : rooms.GetRoom(row.id)->Nodes()) {
      CAPTURE(node.Id());
      // A node counts towards the room's sum when its Node_Count is 0; any other value leaves it
      // out.
      counted += !node.Config().Node_Count;
      CHECK(node.GetPlace());
      CHECK_FALSE(node.Items().empty());
      for (const RoomItem& item : node.Items()) CHECK(RoomPicture::Icon(row.RoomRes_id, item.GraphicId()));
    }
    CHECK(counted == row.SumNodeCount);
  }
}

TEST_CASE_FIXTURE(AtHome, "the room comes the closer, the farther a place is from its middle, and shows no edge") {
  const SceneObject& picture = room->Graphic()->Object();
  // Focuses on a node, gives the movement time to end and returns the scale reached, after
  // checking that the picture still covers its frame.
  const auto closeness = [&](int nodeId) {
    room->FocusOn(*room->GetNode(nodeId));
    Run(0.6f);
    const float scale = picture.Scale().x;
    // Scaling leaves half of the added size on each side: a width of 1000 at scale 1.2 can move by
    // 100 before an edge shows. The extra 0.1 absorbs rounding.
    const Vec2 spare = picture.Size() * (scale - 1) / 2 + Vec2{0.1f, 0.1f}, at = picture.Position();
    // The second pair of parentheses is needed because doctest can't take apart an expression
    // joined by &&.
    CHECK((std::abs(at.x) <= spare.x && std::abs(at.y) <= spare.y));
    return scale;
  };
  constexpr int Desk = 9000101, Plants = 9000104, Sofa = 9000103;
  CHECK(closeness(Desk) < closeness(Plants));
  CHECK(closeness(Plants) < closeness(Sofa));
  CHECK(closeness(Sofa) < 1.5f);
}

TEST_CASE_FIXTURE(AtHome, "a choice's bubble makes way for another place's choice") {
  RoomNode &desk = *room->GetNode(9000101), &coffee = *room->GetNode(9000107);
  const auto place = coffee.GetPlace();
  const auto view = place->Find("1")->Add<ChoiceView>();
  view->shift = {0, 40};
  // The shift applies while the desk shows this choice, which is its second.
  view->beside = "9000101_2";
  desk.SetItem(&desk.Items()[0]);
  coffee.SetItem(&coffee.Items()[0]);
  const Vec2 before = place->BubbleWorldPosition();
  desk.SetItem(&desk.Items()[1]);
  // The furniture itself stays where it was; the bubble alone moves.
  CHECK(place->Shown()->Object().Position() == Vec2());
  CHECK(place->BubbleWorldPosition().y > before.y);
  desk.SetItem(&desk.Items()[2]);
  CHECK(place->BubbleWorldPosition() == before);
}

TEST_CASE_FIXTURE(AtHome, "in a seasonal style a bubble says what is lacking, and its button leads on") {
  TaskConfigManager::Instance().TaskList.Replace({});
  MethodInjector& steps = MethodInjector::I();
  steps.CurActivityStatus = ActivityStatus::SummerActivity;
  // Two different numbers, so that the text below shows which of them the bubble uses: the first.
  steps.ExLackCoinAmount.Inject([](const ItemData&) { return Lack{7, 14}; });
  int offers = 0;
  steps.ExBuyNodeLackRes.Inject([&](Callback<>, int, Callback<>) { ++offers; });
  const auto bubble = UIDecorationMainController::I()->GetBubble(room->Config().Start_Node);
  Tap(&bubble->Object());
  Run(1);
  // The first tap only opens the explanation; the offer comes from the button inside it, which
  // also closes it.
  CHECK(offers == 0);
  CHECK(bubble->Find<Text>("UIRoomBubble/Content/Count")->GetText() == "7");
  Tap(bubble->Find("UIRoomBubble/Button"));
  Run(1);
  CHECK(offers == 1);
  CHECK_FALSE(bubble->Object().Find("UIRoomBubble"));
  steps.Reset();
}

TEST_CASE_FIXTURE(AtHome, "a purchase panel keeps its button away from the nearest corner, and buys once") {
  const BubbleLabelInfo label({200, 100}, {1000, 1000});
  CHECK(label.BubbleArea == BubbleLabelInfo::Area::RightTop);
  // From the middle at (500, 500) the point lies at (-300, -400), a distance of 500. The same
  // direction at a length of 300 gives (-180, -240), and 323.13 is 360 less the 36.87 degrees
  // whose tangent is 300/400.
  CHECK((label.LabelPos - Vec2{-180, -240}).Length() < 0.01f);
  CHECK(label.Angle == doctest::Approx(323.13));

  int bought = 0;
  SceneObject& area = *UIDecorationMainController::I()->Find("Root/ScreenOrigin");
  const auto panel = UINodePurcharsePanel::Show(area, room->Nodes().front(), [&] { ++bought; });
  CHECK(area.LocalRect().Contains(area.WorldToLocal(panel->GetSelectUIFlagPos())));
  Tap(panel->Find("BuyButton"));
  CHECK(bought == 1);
  // The reference turns empty once the panel is gone, so a second tap has nothing left to hit.
  CHECK_FALSE(panel);
}

TEST_CASE_FIXTURE(AtHome, "a wand helps until all that costs one is bought") {
  CHECK_FALSE(rooms.HasItemAffordByWand());
  UserData::Instance().SetRes(ResourceId::MagicWand, 1);
  CHECK(rooms.HasItemAffordByWand());
  // The wand is still owned afterwards; what has run out is the furniture to use it on.
  for (RoomNode& node : room->Nodes()) {
    for (RoomItem& item : node.Items()) item.Receive();
  }
  CHECK_FALSE(rooms.HasItemAffordByWand());
}

TEST_CASE_FIXTURE(AtHome, "a jump leads into another room once") {
  const int own = room->Id(), next = HomeLookups::GetRoomNextID(own);
  CHECK(HomeLookups::GetRoomPrevID(next) == own);
  // The jump is noted first and takes effect with the next change to the home scene.
  SetJumpToRoomId(next);
  SceneFsm::Instance().ChangeScene(SceneType::Home);
  Run(1);
  CHECK(rooms.CurrentInRoom()->Id() == next);
  CHECK(rooms.GetCurrentChapterId() == rooms.GetChapterIdByRoomId(next));
  rooms.EnterNormalRoomFromHomeState(own, false);
  Run(1);
  // The same object as at the start, so visiting another room doesn't replace this one.
  CHECK(rooms.CurrentInRoom() == room);
}

TEST_CASE_FIXTURE(AtHome, "a capture of the room ends once, also without its window") {
  std::vector<bool> shared;
  // Announced before the capture starts, because the missing window is reported as an error and
  // that is intended here.
  const ExpectedError missing("no class for the window No/SuchWindow");
  rooms.CaptureRoom([&](bool yes) { shared.push_back(yes); }, "No/SuchWindow");
  Run(1);
  // One answer, and a negative one: the caller hears of the failure and isn't called a second
  // time.
  CHECK(shared == std::vector{false});
}

TEST_CASE_FIXTURE(Program, "a variant changes only what it says, and only for its own object") {
  std::string problem;
  const auto text =
      TemplateText::Parse("Kettle | Particles effect=steam | EffectVariant set=\"rate=0 life=5..6\"", problem);
  Assets::Put("Kettle", std::make_shared<const Template>("Kettle", *text));
  const auto steam = Build("Kettle", app.screen.CreateRoot("root").Get())->Get<Particles>();
  // Gives the variant time to apply itself to the built object.
  Run(0.1f);
  const Emitter &own = steam->Emitters().front(), &usual = steam->effect->emitters.front();
  CHECK(own.rate == 0);
  CHECK(own.life == Span{5, 6});
  CHECK(own.size == usual.size);
  // The effect is shared by whatever uses steam, so the variant must have changed a copy of the
  // emitter.
  CHECK(usual.rate > 0);
}
