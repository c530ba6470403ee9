/*
 * Plays a user who taps and types into an InputField and checks its text, its label and its
 * events. PointerFixture supplies the world, the pointer and the helpers for taps and frames. The
 * fixture here adds a field with label and placeholder and writes each event into heard, so a
 * single string shows both what happened and in which order.
 */
#include "engine/ui/InputField.h"

#include "engine/ui/Text.h"
#include "tests/engine/ui/PointerFixture.h"

using namespace engine;

namespace {

struct Fixture : PointerFixture {
  Ref<SceneObject> object = Box("field", root, {100, 100, 200, 50});
  Ref<InputField> field;
  std::string heard;

  Fixture() {
    auto label = SceneObject::Create("label", object);
    label->SetSize({180, 40});
    // The object is off while the field gets its label and placeholder, so it wakes with both in
    // place.
    object->SetActive(false);
    field = object->Add<InputField>();
    field->label = label->Add<Text>();
    field->placeholder = SceneObject::Create("placeholder", object);
    object->SetActive(true);
    field->onChange.Add([&](const std::string& text) { heard += "change:" + text + " "; });
    field->onEnd.Add([&](const std::string& text) { heard += "end:" + text + " "; });
  }
  // Characters and key presses are separate input, so a test passes both to imitate a real key.
  // The frames run afterwards let the field take them in.
  void Type(std::string_view text, std::initializer_list<Key> keys = {}) {
    world.input.Type(text);
    for (Key key : keys) world.input.PressKey(key);
    Frames();
  }
  // Empties the record, so each check sees only what happened since the last one.
  std::string Heard() { return std::exchange(heard, ""); }
};

}  // namespace

TEST_CASE_FIXTURE(Fixture, "a selected field takes the typing, and hot keys don't see it") {
  // Nothing is selected yet, so the key reaches the hot keys and the field stays empty.
  Type("x", {Key('x')});
  CHECK(world.input.WentDown(Key('x')));
  CHECK(field->GetText() == "");
  Tap({150, 120});
  CHECK(pointer.Typing());
  Type("Aé", {Key('a')});
  CHECK(!world.input.WentDown(Key('a')));
  CHECK(field->label->GetText() == "Aé");
  CHECK(!field->placeholder->ActiveSelf());
  Type("", {Key::Backspace});
  Type("", {Key::Left});
  Type("b");
  Type("", {Key::Delete});
  Type("", {Key::Escape});
  CHECK(!world.input.WentDown(Key::Escape));
  // Backspace removes the é as a whole, though it has two bytes. Left then puts the caret before
  // the A, so b gives "bA" and Delete takes the A. Escape ends the typing but keeps the text.
  CHECK(Heard() == "change:Aé change:A change:bA change:b end:b ");
  CHECK(!pointer.Typing());
  Tap({150, 120});
  Tap({500, 500});
  CHECK(Heard() == "end:b ");
  Tap({150, 120});
  // Switching the object off ends the typing as a tap elsewhere does, and hot keys work again.
  object->SetActive(false);
  CHECK(Heard() == "end:b ");
  Type("x", {Key('x')});
  CHECK(world.input.WentDown(Key('x')));
}

TEST_CASE_FIXTURE(Fixture, "texts are cut at whole characters and hold only what is allowed") {
  const struct {
    // Counts UTF-16 units, and 0 means no limit. An emoji takes two, so with a limit of 3 "ab😀c"
    // stops at "ab", and the c that would fit isn't taken either. Control characters, broken bytes
    // and surrogates are dropped one by one, so the "(" after a broken start is kept.
    int limit;
    const char *typed, *expected;
  } cases[] = {
      {0, "long enough", "long enough"},
      {3, "abcd", "abc"},
      {3, "ab😀c", "ab"},  // the emoji would need two of the units
      {4, "ab😀c", "ab😀"},
      {2, "日本語", "日本"},
      {0, "a\nb\tc\x7f", "abc"},
      {0, "a\xff\xc3(\xed\xa0\x80", "a("},
      {0, "1-2", "12"},
  };
  for (auto& c : cases) {
    CAPTURE(c.typed);
    // The limit and the filter must be in place before SetText, which applies them.
    field->limit = c.limit;
    field->allows = [](char32_t character) { return character != '-'; };
    field->SetText(c.typed);
    CHECK(field->GetText() == c.expected);
  }
}

TEST_CASE_FIXTURE(Fixture, "a hidden text shows a dot for each character, and is typed like any other") {
  field->SetHidden(true);
  Tap({150, 120});
  Type("aé旅");
  // The caret moves by characters of the real text and not by bytes or dots, so b lands before the
  // last character.
  Type("", {Key::Left});
  Type("b");
  CHECK(field->GetText() == "aéb旅");
  CHECK(field->label->GetText() == "••••");
  field->SetHidden(false);
  CHECK(field->label->GetText() == "aéb旅");
}

TEST_CASE_FIXTURE(Fixture, "enter ends a single line and begins another in a text that has several; tab leads on") {
  field->limit = 4;
  field->onEnter.Add([&] { heard += "enter "; });
  Tap({150, 120});
  Type("ab", {Key::Enter});
  CHECK(Heard() == "change:ab end:ab enter ");
  // The first Enter ended the typing, so a second one finds no selected field and raises nothing.
  Type("", {Key::Enter});
  CHECK(Heard() == "");

  field->wrap = true;
  auto other = Box("other", root, {100, 200, 200, 50});
  other->Add<InputField>();
  Tap({150, 120});
  // The limit is still 4: two line breaks bring "ab" to four characters and the third is turned
  // away, so only two changes are heard.
  for (int i = 0; i < 3; ++i) Type("", {Key::Enter});
  CHECK(Heard() == "change:\nab change:\n\nab ");
  Type("", {Key::Tab});
  CHECK(pointer.Selected() == other);
  Type("", {Key::Tab});
  CHECK(pointer.Selected() == object);
}

TEST_CASE_FIXTURE(Fixture, "a text that wraps moves up until its last line can be seen") {
  // Wrapping depends on measured words, so the label needs a real font.
  field->label->font = Font::Load("/usr/share/fonts/truetype/dejavu/DejaVuSans.ttf");
  field->label->vertical = TextVertical::Top;
  field->wrap = field->label->wrap = true;  // it wakes with both
  Tap({150, 120});
  // Taken before typing, as the place to which a short text must keep.
  const Vec2 home = field->label->Object().Position();
  Type("one");
  CHECK(field->label->Object().Position() == home);
  Type(" two three four five six seven eight nine ten eleven twelve thirteen fourteen");
  CHECK(field->label->Object().Position().x == home.x);
  // The label must have risen by more than its font size, while x stays the same, so the text
  // moves only upwards.
  CHECK(field->label->Object().Position().y > home.y + field->label->size);
}
