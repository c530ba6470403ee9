#include "engine/animation/Tween.h"
#include "engine/assets/Template.h"
#include "engine/audio/Audio.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {

struct LostThing {
  std::string icon, name;
  int room;
};
static const LostThing Things[] = {{"teddy", "A teddy", 7}, {"umbrella", "An umbrella", 3}, {"old_key", "A key", 12}};

// What guests have left behind. Each thing flies to the counter when it goes back to them.
class LostAndFoundController : public UIWindow {
  void PrivateAwake() override {
    for (const LostThing& thing : Things) AddRow(thing);
  }

  void AddRow(const LostThing& thing) {
    auto row = Build("LostAndFound/Thing", list_->content);
    row->SetName(thing.icon);
    row->Find<Image>("Icon")->sprite = Assets::Get<Sprite>("icons/" + thing.icon);
    row->Find<Text>("Name")->SetTerm(thing.name);
    row->Find<Text>("Room")->SetText("<sprite=door> " + std::to_string(thing.room));
    row->Find<Button>("Return")->onClick.Set(this, [this, row] { Return(row); });
  }

  void Return(Ref<SceneObject> row) {
    row->Find<Button>("Return")->SetInteractable(false);
    auto icon = row->Find("Icon");
    icon->SetParent(Object(), SceneObject::Keep::World);  // out of the list, which would cut it off
    Move(icon, counter_->WorldPosition(), 0.5f, Space::World).Then(this, [this, icon] {
      icon->Destroy();
      count_->SetText(std::to_string(++returned_));
      PunchScale(counter_, 0.2f, 0.3f);
      Audio::PlayOnce("sfx_pop");
    });

    Fade(row, 0, 0.15f);
    Resize(row, {row->Size().x, 0}, 0.25f).Then(this, [this, row] {  // the rows below move up with it
      row->Destroy();
      nothing_->SetActive(list_->content->ChildCount() == 0);
    });
  }

  TransformBind<ScrollView> list_{this, "Root/Things"};
  TransformBind<SceneObject> nothing_{this, "Root/Nothing"};
  TransformBind<SceneObject> counter_{this, "Returned"};
  TransformBind<Text> count_{this, "Returned/CountText"};
  int returned_ = 0;
};
REGISTER_WINDOW(LostAndFoundController, "LostAndFound");

}  // namespace larkmoor
