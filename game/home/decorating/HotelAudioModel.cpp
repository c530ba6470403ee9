/*
 * Ties events to sound names in two tables, and on waking registers a listener for each row that
 * plays its sound. A new sound without conditions needs no more than a new row.
 */
#include "game/home/decorating/HotelAudioModel.h"

#include "game/core/EventDispatcher.h"
#include "game/core/events/HomeEvents.h"
#include "game/core/events/HotelEvents.h"
#include "game/core/events/RewardEvents.h"
#include "game/sdk/audio/AudioManager.h"

namespace larkmoor {
namespace {

constexpr std::pair<Event<>, const char*> Cues[] = {
    {Events::ONOpenSelectPanel, "sfx_room_decor_appear"},
    {Events::OnDecoSelectChange, "sfx_ui_Common_ClickButton"},
    {Events::OnFlyReputationExp, "sfx_ui_Common_Score"},
    {Events::OnFlyReputationExpAttach, "sfx_ui_Common_Score_down"},
    {Events::OnRoomClean, "sfx_room_decor_Clean"},
    {Events::OnRoomCompleteShow, "sfx_room_decor_Complete01_show"},
    {Events::OnRoomCompleteFlashLight, "sfx_room_decor_Complete03_light"},
    {Events::OnFlyStarAudio, "sfx_ui_Common_Star"},
    {Events::OnFlyStarOverAudio, "sfx_ui_Common_Star_down"},
};

// Walls and floors don't come down with a thud.
constexpr char WallSound[] = "sfx_room_decor_selectedwall";
// These events carry a bool that is true for a wall. It replaces the row's own sound with
// WallSound.
constexpr std::pair<Event<bool>, const char*> FurnitureCues[] = {
    {Events::OnSelectComfirm, "sfx_room_decor_selected"},
    {Events::OnRoomCompleteItemDrop, "sfx_room_decor_Complete02_drop"},
};

}  // namespace

void HotelAudioModel::OnWake() {
  EventDispatcher& events = EventDispatcher::Instance();
  // OnRoomCompleteShow gets two listeners: this one pauses the music, and its row in Cues plays
  // the sound.
  events.AddEventListener(Events::OnRoomCompleteShow, this, [] { AudioManager::Instance().PauseAllMusic(); });
  for (const auto& cue : Cues)
    events.AddEventListener(cue.first, this, [sound = cue.second] { AudioManager::Instance().PlaySound(sound); });
  for (const auto& cue : FurnitureCues) {
    // The lambda keeps a copy of the pointer to the name, not the loop's variable, which is gone
    // by the time the event comes.
    events.AddEventListener(cue.first, this, [sound = cue.second](bool wall) {
      AudioManager::Instance().PlaySound(wall ? WallSound : sound);
    });
  }
}

}  // namespace larkmoor
