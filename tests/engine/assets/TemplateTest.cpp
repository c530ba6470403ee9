/*
 * Builds objects from template text and checks what comes out, what is logged and what a copy
 * keeps. Write parses a text and puts it into Assets under a path; pieces go under pieces/, where
 * a line such as A = Base looks for them. Make stores its text as Test, the name that the log
 * messages give, and builds it below the screen's root. Pieces must be written before the Make
 * that uses them.
 */
#include "engine/assets/Template.h"

#include <doctest/doctest.h>

#include "engine/core/Log.h"
#include "engine/core/World.h"
#include "engine/types/Record.h"
#include "engine/types/Type.h"
#include "engine/ui/Image.h"
#include "engine/ui/Screen.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"

using namespace engine;

namespace {

// Says what it found when it woke.
struct Witness : Component {
  RECORD(Witness)
  FIELD(friend_, Ref<Witness>);
  FIELD(place, Ref<SceneObject>);
  FIELD(word, std::string) = "none";
  // Not a FIELD, so a copy begins with it empty and shows what its own waking found.
  std::string awake;
  // Reads the friend's word too, so the result tells whether references and fields of other
  // objects were set before the first OnWake.
  void OnWake() override { awake = word + (friend_ ? "+" + friend_->word : "") + (Object().Active() ? "" : " hidden"); }
};
REGISTER_COMPONENT(Witness);

struct Fixture {
  World world;
  Screen screen{world};
  Ref<SceneObject> root = screen.CreateRoot("Screen");
  std::string logged;
  Log::Sink log = Log::SetSink([this](LogLevel, std::string_view line) { logged += std::string(line) + "\n"; });

  ~Fixture() {
    Log::SetSink(log);
    // Drops the templates put by one test, so that the next can't find them.
    Assets::Unload();
  }

  static void Write(std::string path, std::string_view text) {
    std::string problem;
    auto parsed = TemplateText::Parse(text, problem);
    REQUIRE_MESSAGE(parsed, problem);
    Assets::Put<Template>(path, std::make_shared<Template>(path, std::move(*parsed)));
  }
  Ref<SceneObject> Make(std::string_view text) {
    Write("Test", text);
    return Build("Test", root.Get());
  }
  static std::string Words(const Ref<SceneObject>& object, std::string_view path) {
    auto text = object->Find<Text>(path);
    return text ? text->GetText() : "no text";
  }
};

}  // namespace

TEST_CASE_FIXTURE(Fixture, "pieces take what they declare, and what the pieces take that they are made of") {
  // A name with $ declares a parameter and its default, and $name in a value uses it. The plain
  // size=40,20 belongs to the root itself, apart from $size, which goes to the Text below.
  Write("pieces/Base",
        "Base $label=OK $color=#ffffff $size=10 size=40,20 | Image color=$color\n"
        "  Text size=$size | Text text=$label\n"
        "  Icon shown=$label | Image enabled=$label\n");
  // Red declares $side alone; label and size, which it doesn't know, pass on to Base.
  Write("pieces/Red", "Red = Base $side=left color=#ff0000 | Witness word=$side\n");
  auto window = Make(
      "Window\n"
      "  Plain = Base at=5,6\n"
      "  Own = Red label=\"Buy\\nnow\" side=right size=30 at=1,2\n"
      "  Blue = Red color=#0000ff label=\n"
      "  Price = Base label=$5.99\n");
  CHECK(logged == "");
  CHECK(Words(window, "Plain/Text") == "OK");
  CHECK(window->Find("Plain")->Position() == Vec2{5, 6});
  CHECK(window->Find("Plain")->Size() == Vec2{40, 20});

  CHECK(Words(window, "Own/Text") == "Buy\nnow");
  CHECK(window->Find<Witness>("Own")->word == "right");
  CHECK(window->Find("Own")->Size() == Vec2{40, 20});  // the piece wanted the size for itself
  CHECK(window->Find("Own/Text")->Size() == Vec2{30, 30});
  CHECK(window->Find<Image>("Own")->color == Color{1, 0, 0, 1});

  CHECK(window->Find<Image>("Blue")->color == Color{0, 0, 1, 1});
  // An empty label reads as no for shown and enabled, while a text like OK reads as yes.
  CHECK_FALSE(window->Find("Blue/Icon")->ActiveSelf());
  CHECK_FALSE(window->Find<Image>("Blue/Icon")->Enabled());
  CHECK(window->Find("Own/Icon")->ActiveSelf());
  CHECK(Words(window, "Price/Text") == "$5.99");
}

TEST_CASE_FIXTURE(Fixture, "a copy of a piece can be changed in every place, and added to") {
  Write("pieces/Panel",
        "Panel size=100\n"
        "  Root\n"
        "    Title at=0,40 | Text text=Old size=30\n"
        "    Close\n");
  // A child named like one in the piece changes that one, field by field, so Title keeps its text
  // size of 30; a new plain name such as Extra is added. A path with slashes changes what exists
  // and adds nothing, hence the log line for Star.
  auto window = Make(
      "Window = Panel size=200,100\n"
      "  Root\n"
      "    Title | Text text=New\n"
      "    Close off\n"
      "    Extra\n"
      "  Root/Title/Star\n"
      "  Root/Title rotate=5\n");
  CHECK(window->Size() == Vec2{200, 100});
  auto title = window->Find("Root/Title");
  CHECK(Words(window, "Root/Title") == "New");
  CHECK(title->Get<Text>()->size == 30);
  CHECK(title->Position() == Vec2{0, 40});
  CHECK(title->Rotation() == 5);
  CHECK_FALSE(window->Find("Root/Close")->ActiveSelf());
  CHECK(window->Find("Root")->ChildCount() == 3);
  CHECK(logged == "template Test, line 6: there is no 'Root/Title/Star' to change\n");
}

TEST_CASE_FIXTURE(Fixture, "references are there before anything wakes, and a copy's stay among its own") {
  // A path with .. starts at the object that bears it, one with a leading slash at the template's
  // root. Anna and Ben point at each other, so both must be linked before either wakes.
  auto window = Make(
      "Window\n"
      "  Anna | Witness word=a friend=../Pair/Ben place=/Pair\n"
      "  Pair\n"
      "    Ben | Witness word=b friend=/Anna place=\n");
  auto anna = window->Find<Witness>("Anna"), ben = window->Find<Witness>("Pair/Ben");
  CHECK(anna->awake == "a+b");
  CHECK(ben->awake == "b+a");
  CHECK(anna->place == window->Find("Pair"));
  CHECK_FALSE(ben->place);

  anna->word = "changed";
  ben->place = root;
  ben->Object().SetActive(false);
  // The copy takes the present values. References within the window turn to the twins, while
  // place, which leads out to root, stays. Ben is inactive, so his copy hasn't woken.
  auto copy = Copy(*window, root.Get());
  auto twin = copy->Find<Witness>("Anna"), hidden = copy->Find<Witness>("Pair/Ben");
  CHECK(twin->awake == "changed+b");
  CHECK(twin->friend_ == hidden);
  CHECK(hidden->friend_ == twin);
  CHECK(hidden->place == root);  // outside of what was copied
  CHECK(hidden->awake == "");
  CHECK(copy->SiblingIndex() == root->ChildCount() - 1);
}

TEST_CASE_FIXTURE(Fixture, "mistakes cost a line in the log, and only what they stand in") {
  // Pieces that contain themselves, directly or by way of each other, must end in a log line
  // instead of endless building.
  Write("pieces/Loop", "Loop\n  Again = Loop\n");
  Write("pieces/Ping", "Ping = Pong\n");
  Write("pieces/Pong", "Pong = Ping\n");
  Write("pieces/Bad", "Bad $x=1\n  Text | Text text=$y size=5\n");
  struct Case {
    const char *line, *expected;
  };
  const Case cases[] = {
      {"A colour=red", "template Test, line 2: a node has no 'colour'"},
      {"A at=1,2,3", "template Test, line 2: one or two numbers are needed"},
      {"A anchor=middle", "template Test, line 2: there is no anchor 'middle'"},
      {"A | Picture sprite=a", "template Test, line 2: there is no component Picture"},
      {"A | Text colour=red", "template Test, line 2: Text has no 'colour'"},
      {"A | Text size=big", "template Test, line 2: Text.size can't be 'big'"},
      {"A | Image sprite=nowhere/coin", "there is no atlas 'nowhere'"},
      {"A | Slider fill=../B", "template Test, line 2: there is no object '../B'"},
      {"A | Witness friend=..", "template Test, line 2: '..' is not what friend wants"},
      {"A = Missing", "there is no template 'pieces/Missing'"},
      {"A = ../../secret", "there is no template '../../secret'"},
      {"A = Bad z=1", "template Test, line 2: Bad takes no 'z'"},
      {"A = Bad", "template pieces/Bad, line 2: there is no $y"},
      {"A = Loop", "template pieces/Loop, line 2: 'Loop' contains itself"},
      {"A = Ping", "'Ping' contains itself"},
  };
  for (const Case& c : cases) {
    CAPTURE(c.line);
    logged.clear();
    auto window = Make("Window\n  " + std::string(c.line) + "\n  Last | Text text=there\n");
    CHECK_MESSAGE(logged.find(c.expected) != logged.npos, logged);
    // Two lines and not one, because Bad z=1 brings up both the unknown z and the missing $y.
    CHECK(std::count(logged.begin(), logged.end(), '\n') <= 2);
    CHECK(window->Find("A"));
    CHECK(Words(window, "Last") == "there");
  }
}
