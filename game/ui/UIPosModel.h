#pragma once
#include <initializer_list>

#include "game/core/Manager.h"

// Remembers where parts of a window stood, so that they can slide away and back. The memory goes with the part.
//
//   UIPosModel::Record(UIPosModel::PosType::AnchorPos, UIPosModel::Domain::Origin, {playButton, giftButton});
namespace larkmoor::UIPosModel {

enum class PosType { LocalPos, Pos, AnchorPos };  // Pos is in the world
enum class Domain { Origin, AfterScreenFit };

void Record(PosType type, Domain domain, std::initializer_list<Ref<SceneObject>> parts);
Vec2 Get(const SceneObject& part, PosType type, Domain domain);  // zero if it was never recorded

}  // namespace larkmoor::UIPosModel
