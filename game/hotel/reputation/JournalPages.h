#pragma once
#include "game/core/Manager.h"

// The pages of the journal, each made and filled below its book.
namespace larkmoor::JournalPages {

Ref<SceneObject> GroupInfo(const Ref<SceneObject>& book, const std::vector<int>& mapIds);
Ref<SceneObject> HotelList(const Ref<SceneObject>& book, Callback<int /*mapId*/> onTap);
Ref<SceneObject> HotelInfo(const Ref<SceneObject>& book, int mapId);
Ref<SceneObject> HotelReviews(const Ref<SceneObject>& book, int mapId);

void ShowStars(const SceneObject& row, int count);  // on the piece JournalUI/Stars

}  // namespace larkmoor::JournalPages
