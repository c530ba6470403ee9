/*
 * Builds a synthetic merge board from text templates, drives it with a scripted finger and
 * condenses its state into one number. The constructor registers clips and templates by name,
 * builds the window from them, fills the cells and puts a Shield on top. Each RunFrame takes the
 * finger one step further and then runs the world. Input reaches the Shield first, which passes it
 * to the cell beneath; a drop there merges or swaps two cells and calls back into the board for
 * flying rewards. First contents, finger targets and flight paths draw on world.random, so the
 * seed has to be set before anything is built.
 */
#include "tests/bench/BusyBoard.h"

#include <bit>

#include "engine/animation/Animator.h"
#include "engine/animation/Particles.h"
#include "engine/animation/Tween.h"
#include "engine/assets/GameContent.h"
#include "engine/assets/Template.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace engine {
namespace {

// 31 objects and 7 animators. Three of those have come to their end: Cell, Check and Bubble.
constexpr const char* cellTemplate = R"(
Cell | Animator clip=bench/pop
  Ground fill=1 | Image sprite=ui/cell_light sliced
  Ring fill | Image sprite=ui/cell_chosen sliced | Animator clip=bench/glow
  Item fill | CanvasGroup | Animator clip=bench/breathe
    Shadow at=0,-24 size=60,16 | Image sprite=ui/round color=#6b3b1a30
    Icon at=0,2 size=61 | Image keepAspect
    Sparkle at=20,20 size=22 | Image sprite=ui/sparkle | Animator clip=bench/twinkle
    Check at=24,-24 size=28 | Image sprite=ui/check | Animator clip=bench/pop
    Bolt at=-24,22 size=26 | Image sprite=icons/energy | Animator clip=bench/hop
    Bubble fill | Animator clip=bench/pop
      Skin off fill | Image sprite=ui/glow
      Price off at=0,-30 size=70,24
        Coin at=-20,0 size=20 | Image sprite=icons/coin
        Text at=8,0 size=44,22 | Text text=25 size=18
    Timer off at=0,-28 size=66,14
      Back fill | Image sprite=ui/bar_back sliced
      Front fill=2 | Image sprite=ui/bar_green sliced
      Text fill | Text text=00:30 size=14
    Level off at=26,26 size=24
      Badge fill | Image sprite=ui/badge
      Text fill | Text text=9 size=15
  Locked fill=1 off | Image sprite=ui/cell_locked sliced
    Box at=0,3 size=60 | Image sprite=icons/box
    Web off fill | Image sprite=ui/glow material=WebLock
  Hand off at=20,-30 size=50 | Image sprite=ui/hand
  Gift off
    Ribbon fill | Image sprite=icons/gift
    Text at=0,-20 size=60,20 | Text text=Free size=16
  Effects
    Pop off | Particles effect=merge_pop
    Steam off | Particles effect=steam
)";

// Names with $ are parameters that an instance fills in, as Energy does in the board with
// icon=icons/energy and text=87. Reward finds the children Icon and Text by name and reads the
// text as a whole number, so a balance has to start with digits.
constexpr const char* pillTemplate = R"(
Pill $icon= $text= size=176,52 | Image sprite=ui/pill sliced
  Icon at=-83,0 size=62 | Image sprite=$icon
  Plus at=71,0 size=50 | Image sprite=ui/plus | Button
  Text at=-4,0 size=90,40 | Text text=$text size=27 bold color=#5a3426
)";

// Three of these fill the Orders column exactly: 3 * 166 high plus 2 gaps of 12 make 522.
constexpr const char* orderTemplate = R"(
Order $guest= $first= $second= $button= $label= size=344,166 | Image sprite=ui/card sliced
  Guest at=-104,6 size=108 | Image sprite=$guest
  First at=22,23 size=88 | Image sprite=ui/slot sliced
    Icon size=72 | Image sprite=$first
  Second at=118,23 size=88 | Image sprite=ui/slot sliced
    Icon size=72 | Image sprite=$second
  Serve at=56,-51 size=156,56 | Image sprite=$button sliced | Button
    Text fill | Text text=$label size=22 bold outline=2 outlineColor=#2c6d10
)";

// The grid needs 9 * 79 + 8 * 0.5 = 715 by 7 * 79 + 6 * 0.5 = 556, which just fits into Cells.
// Shield has the same place and size as Cells, so it covers each of them. Hand and Flights are
// closed to touches, or the thing being carried would come between the finger and the cells.
constexpr const char* boardTemplate = R"(
Board fill
  Backdrop size=1334,750 | Image sprite=backdrop/backdrop
  Home at=-582,332 size=130,66 | Image sprite=ui/button_orange sliced | Button
    Text fill | Text text=Home size=26 bold outline=2 outlineColor=#8a4a10
  Balances at=180,335 size=880,60 | HorizontalLayout spacing=42
    Energy = bench/Pill icon=icons/energy text=87
    Coins = bench/Pill icon=icons/coin text=1250
    Gems = bench/Pill icon=icons/gem text=64
    Stars = bench/Pill icon=icons/star text=12
  Orders at=-479,-28 size=344,522 | VerticalLayout spacing=12
    Anna = bench/Order guest=faces/lily first=icons/croissant second=icons/coffee button=ui/button_green_small label=Serve
    Ben = bench/Order guest=faces/max first=icons/bouquet second=icons/bed button=ui/button_grey_small label=+20
    Cook = bench/Order guest=faces/otto first=icons/soap second=icons/broom button=ui/button_grey_small label=+20
  Frame at=86,-59 size=762,620 | Image sprite=ui/board sliced
  Cells at=86,-53 size=716,558 | GridLayout cell=79,79 spacing=0.5,0.5 columns=9
  Details at=565,13 size=180,440 | Image sprite=ui/card sliced
    Icon at=0,136 size=112 | Image sprite=icons/basket
    Lines at=0,0 size=170,120 | VerticalLayout align=Upper spacing=6 controlHeight
      Name size=170,30 | Text text=Laundry size=27 bold color=#5a3426
      Level size=170,30 | Text text="Level 3" size=20 bold color=#a9713f
      Rest size=170,30 | Text text="" size=19 color=#5a3426
    Info at=0,-93 size=152,70 | Image sprite=ui/button_blue sliced | Button
      Text fill | Text text=Info size=24 bold outline=2 outlineColor=#14527c
    Sell at=0,-171 size=152,70 | Image sprite=ui/button_green sliced | Button
      Text fill | Text text="Sell 5" size=24 bold outline=2 outlineColor=#2c6d10
  Shop at=565,-295 size=172,88 | Image sprite=ui/button_orange sliced | Button
    Text fill | Text text=Shop size=30 bold outline=2 outlineColor=#8a4a10
  Shield at=86,-53 size=716,558 | Blocker
  Hand off size=76 | Image keepAspect touchable=no
    Trail | Particles effect=sparkle_trail touchable=no
  Flights | CanvasGroup blocksTouches=no
)";

// The clip pop does nothing until Play("pop") is called and then returns to its empty rest; the
// other four loop in rest without being asked.
constexpr std::pair<const char*, const char*> clips[] = {
    {"pop", "rest\npop | scale 0=1 0.1=1.2 0.25=1 | then rest"},
    {"breathe", "rest loop | scale 0=1 0.7=1.04,0.96 1.4=1 InOutSine"},
    {"glow", "rest loop | alpha 0=0 0.5=0.6 1=0"},
    {"twinkle", "rest loop | scale 0=0.2 0.4=1 0.8=0.2 | rotation 0=0 0.8=90 Linear"},
    {"hop", "rest loop length=1.5 | y 0=22 0.2=28 0.4=22"},
};

// The level count is also the row length of things, and Thing() builds its numbers on it.
constexpr int columns = 9, rows = 7, levels = 5;
constexpr const char* things[][levels] = {
    {"seedling", "herb", "tulip", "rose", "bouquet"},
    {"bread", "croissant", "waffle", "cupcake", "cake"},
    {"sponge", "soap", "broom", "basket", "washer"},
};

// A mistake in a template ends the construction at once, with the template's name and the parser's
// message.
void Provide(const char* name, const char* text) {
  std::string problem;
  auto parsed = TemplateText::Parse(text, problem);
  if (!parsed) throw std::logic_error(std::string(name) + ", " + problem);
  Assets::Put(name, std::shared_ptr<const Template>(std::make_shared<Template>(name, std::move(*parsed))));
}

Ref<Text> LabelOf(const Ref<SceneObject>& object) { return object->Find<Text>("Text"); }

}  // namespace

// Two equal things become a better one; others change places.
class BoardCell : public Component, public PressHandler, public DragHandler, public DropHandler {
 public:
  // Serves for the first contents as well as for each change by a drop. Neither index is checked,
  // so kind must be a row of things and level below levels. The board is kept as a plain pointer
  // and has to outlive the cell.
  void Fill(BusyBoard& board, int kind, int level) {
    board_ = &board;
    kind_ = kind;
    level_ = level;
    Find<Image>("Item/Icon")->sprite = Assets::Get<Sprite>(std::string("icons/") + things[kind][level]);
    Get<Animator>()->Play("pop");
  }
  // One number for each pair of kind and level: bread (1, 0) gives 5, broom (2, 2) gives 12.
  int Thing() const { return kind_ * levels + level_; }

  void OnPointerDown(const PointerEvent&) override { Find<Animator>("Item/Check")->Play("pop"); }
  // The item itself stays in its cell, merely hidden; what travels is the board's single Hand with
  // the same picture. The closing OnDrag puts the hand under the finger at once, instead of where
  // the last drag left it.
  void OnBeginDrag(const PointerEvent& event) override {
    Find("Item")->SetActive(false);
    const auto hand = board_->window_->Find("Hand");
    hand->Get<Image>()->sprite = Find<Image>("Item/Icon")->sprite;
    hand->SetActive(true);
    OnDrag(event);
  }
  void OnDrag(const PointerEvent& event) override {
    const auto hand = board_->window_->Find("Hand");
    hand->SetWorldPosition(event.WorldPosition());
  }
  void OnEndDrag(const PointerEvent&) override {
    Find("Item")->SetActive(true);
    board_->window_->Find("Hand")->SetActive(false);
  }
  // Tulip (0, 2) on tulip makes a rose (0, 3) here, and the cell it came from gets a new thing of
  // level 0. Two bouquets are equal too, but 4 + 1 is not below 5, so they take the other branch
  // and change places.
  void OnDrop(const PointerEvent& event) override {
    const auto other = event.dragged ? event.dragged->Get<BoardCell>() : nullptr;
    if (!other || other == this) return;
    // Copies, because the first Fill below overwrites this cell's own values before the other cell
    // receives them.
    const auto [kind, level] = std::pair(kind_, level_);
    if (kind == other->kind_ && level == other->level_ && level + 1 < levels) {
      Fill(*board_, kind, level + 1);
      other->Fill(*board_, int(GameRandom().Int(0, int64_t(std::size(things)))), 0);
      // Pop may still be on from an earlier merge; only by going off first is it activated anew.
      Find("Effects/Pop")->SetActive(false);
      Find("Effects/Pop")->SetActive(true);
      board_->Reward(Object().WorldPosition(), "Coins", 5);
    } else {
      Fill(*board_, other->kind_, other->level_);
      other->Fill(*board_, kind, level);
      board_->Reward(Object().WorldPosition(), "Stars", 3);
    }
  }

 private:
  BusyBoard* board_ = nullptr;
  int kind_ = 0, level_ = 0;
};

namespace {

// Lies over the whole board and hands everything on to the cells below.
class Shield : public Component, public PressHandler, public DragHandler, public DropHandler {
 public:
  // Keeps whoever took the press, so that the release goes to the same object even when the finger
  // has moved elsewhere.
  void OnPointerDown(const PointerEvent& event) override {
    pressed_ = Pointer::SendUp(event.Behind(Object()), PointerKind::Down, event);
  }
  void OnPointerUp(const PointerEvent& event) override { Pointer::Send(pressed_, PointerKind::Up, event); }
  // Starts from the pressed object, not from what is under the finger by now.
  void OnBeginDrag(const PointerEvent& event) override {
    dragged_ = Pointer::SendUp(pressed_, PointerKind::BeginDrag, event);
  }
  void OnDrag(const PointerEvent& event) override { Pointer::Send(dragged_, PointerKind::Drag, event); }
  void OnEndDrag(const PointerEvent& event) override { Pointer::Send(dragged_, PointerKind::EndDrag, event); }
  // BoardCell::OnDrop looks for a BoardCell on the dragged object, so the copy names the cell that
  // OnBeginDrag found instead of the one the event came with.
  void OnDrop(const PointerEvent& event) override {
    PointerEvent below = event;
    below.dragged = dragged_;
    Pointer::SendUp(event.Behind(Object()), PointerKind::Drop, below);
  }

 private:
  Ref<SceneObject> pressed_, dragged_;
};

}  // namespace

BusyBoard::BusyBoard(uint64_t seed) {
  OpenGameContent();
  Text::SetDefaultFont(Assets::Get<Font>("Fredoka"));
  for (const auto& [name, text] : clips) Assets::Put(std::string("bench/") + name, Clip::Parse(name, text));
  Provide("bench/Cell", cellTemplate);
  Provide("bench/Pill", pillTemplate);
  Provide("bench/Order", orderTemplate);
  Provide("bench/Board", boardTemplate);
  world.clock.Simulate(0);
  world.random.Seed(seed);

  window_ = Build("bench/Board", screen.CreateRoot("Screen").Get());
  for (int i = 0; i < columns * rows; ++i) {
    const auto cell = Build("bench/Cell", window_->Find("Cells").Get());
    cell->SetName("Cell" + std::to_string(i));
    // Because the number of columns is odd, odd and even alternate down the columns too: cell 0 is
    // light, cell 1 and cell 9 below it are dark. An even number would give stripes.
    if (i % 2) cell->Find<Image>("Ground")->sprite = Assets::Get<Sprite>("ui/cell_dark");
    // The first row and the last column are locked: 9 + 6 = 15 cells, which leaves 48 of the 63
    // open. Locked ones get no BoardCell and are never chosen by the finger.
    if (i < columns || i % columns == columns - 1) {
      for (const char* part : {"Ground", "Ring", "Item"}) cell->Find(part)->SetActive(false);
      cell->Find("Locked")->SetActive(true);
    } else {
      open_.push_back(cell);
      cell->Add<BoardCell>()->Fill(*this, int(world.random.Int(0, int64_t(std::size(things)))),
                                   int(world.random.Int(0, levels - 2)));
    }
  }
  const auto shield = window_->Find("Shield")->Add<Shield>();
  shield->Repeat("clock", 0, 1, [this] {
    // Counts down to the next full hour of game time and runs from 3600 to 1: after 75 seconds
    // 3525 are left, shown as 58:45.
    const int rest = 3600 - int(world.clock.Time()) % 3600;
    window_->Find<Text>("Details/Lines/Rest")->SetText(std::to_string(rest / 60) + ":" + std::to_string(rest % 60));
  });
  world.RunFrame();
}

void BusyBoard::RunFrame() {
  if (!resting_) MoveFinger();
  world.RunFrame();
}

// One drag is a cycle of 25 frames: press at step 0, move at 1 to 20, release at 21, pause at 22
// to 24. Both ends are drawn independently and may be the same cell, in which case OnDrop leaves
// it alone.
void BusyBoard::MoveFinger() {
  constexpr int way = 20;
  const auto middle = [this](const Ref<SceneObject>& cell) { return screen.ToCanvas(*cell); };
  if (step_ == 0) {
    const auto any = [this] { return open_[size_t(world.random.Int(0, int64_t(open_.size())))]; };
    from_ = any();
    to_ = any();
    world.input.Press(middle(from_));
  } else if (step_ <= way) {
    world.input.Move(Lerp(middle(from_), middle(to_), float(step_) / way));
  } else if (step_ == way + 1) {
    world.input.Release(middle(to_));
  }
  step_ = (step_ + 1) % (way + 5);
}

// Each icon adds one to the balance when it lands, so 5 coins take 1250 to 1255 step by step.
// Starts are 0.08 apart and a flight lasts 0.8, so the fifth lands at 0.32 + 0.8 = 1.12.
void BusyBoard::Reward(Vec2 from, const char* balance, int count) {
  const auto pill = window_->Find("Balances")->Find(balance);
  for (int i = 0; i < count; ++i) {
    const auto icon = SceneObject::Create("Reward", window_->Find("Flights"));
    icon->SetSize({48, 48});
    icon->SetWorldPosition(from);
    icon->Add<Image>()->sprite = pill->Find<Image>("Icon")->sprite;
    icon->Add<Particles>()->effect = Assets::Get<ParticleEffect>("star_trail");
    const Vec2 to = pill->Find("Icon")->WorldPosition(), aside{world.random.Float(-2, 2), world.random.Float(0, 1)};
    MoveAlong(icon, {from + aside, to}, 0.8f, Curve::Smooth, Space::World)
        .Delay(0.08f * float(i))
        .Then(icon.Get(), [icon, pill] {
          icon->Destroy();
          const auto label = LabelOf(pill);
          // Reads the label at landing and not at the start, so that flights which overlap all
          // count.
          label->SetText(std::to_string(std::stoi(label->GetText()) + 1));
          // The next icon can land after 0.08 while a punch lasts 0.2; the old one has to go
          // before a new one starts.
          KillTweens(pill);
          PunchScale(pill, 0.1f, 0.2f);
        });
  }
}

// The touch is cancelled first, so no drag stays open. The frames then let flights and pops run
// out, but the looping clips would never end by themselves, so their animators are switched off
// last.
void BusyBoard::Rest() {
  resting_ = true;
  world.input.CancelTouches();
  for (int i = 0; i < 120; ++i) world.RunFrame();
  for (const auto& animator : window_->GetAll<Animator>(true)) animator->SetEnabled(false);
  world.RunFrame();
}

// The multiplication between values makes their order count, so two cells that change places
// change the result. Floats enter bit by bit: the smallest difference shows.
uint64_t BusyBoard::Digest() const {
  uint64_t digest = 0;
  const auto add = [&digest](uint64_t value) {
    digest = (digest ^ value) * 0x9e3779b97f4a7c15u, digest ^= digest >> 32;
  };
  window_->Visit([&](const SceneObject& object) {
    const Affine& place = object.ToWorld();
    for (float number : {place.a, place.b, place.c, place.d, place.tx, place.ty}) add(std::bit_cast<uint32_t>(number));
    add(object.Active());
    // The standard promises equal hashes only within one run of a program, so digests are for
    // comparing boards inside the same process.
    if (const auto text = object.Get<Text>()) add(std::hash<std::string>()(text->GetText()));
    if (const auto cell = object.Get<BoardCell>()) add(uint64_t(cell->Thing()));
    return true;
  });
  return digest;
}

}  // namespace engine
