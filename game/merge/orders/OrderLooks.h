#pragma once
#include <string>
#include <vector>

#include "game/config/TaskItemConfig.h"
#include "game/core/Manager.h"
#include "game/merge/view/MergeFlyItemManager.h"

// What all cards of orders show alike.
namespace larkmoor::OrderLooks {

// The figure of who gives the order: one guest stays with a chain to its end.
std::string GuestOf(const TaskItemConfig& order);
// `portrait` is made of the piece Merge/Orders/Portrait. Whoever sees all that was asked for waves.
void ShowGuest(const SceneObject& portrait, const std::string& figure, bool ready);
void Cheer(const SceneObject& portrait, const std::string& animation = "happy");

// So many children of `row` are shown and given; those that it lacks are made of the template.
std::vector<Ref<SceneObject>> Provide(const Ref<SceneObject>& row, std::string_view path, size_t count);
void ShowChips(const Ref<SceneObject>& row, const ItemCounts& pay);  // small, with their amounts

// For the large cards, made of the piece Merge/Orders/Sheet.
void ShowTrade(const SceneObject& sheet, const ItemCounts& demands, const ItemCounts& pay, bool ready);
// The items fly to their places on the card, the guest is glad, and `paid` goes its way: so call it in the frame of the
// grant. Takes CelebrationSeconds.
void Celebrate(const Ref<SceneObject>& sheet, const ItemCounts& demands,
               const std::vector<MergeFlyItemManager::Passenger>& fromBoard, const ItemCounts& paid);
inline constexpr float GladAfter = 0.8f, CelebrationSeconds = 2.1f;

}  // namespace larkmoor::OrderLooks
