#pragma once
#include <string>
#include <vector>

#include "engine/render/Sprite.h"
#include "game/events/rivals/RivalTables.h"

// Who rivals are, and the player among them. Portraits are rows of the table userportrait.
namespace larkmoor::Rivals {

// Of the given ones, and then of the usual. No two are alike while there are enough, nor is one like the player's.
std::vector<std::string> DrawNames(int count, const ConfigTable<AIRandomName>& own);
int DrawPortrait();

std::string PlayersName();  // as given for the boards, or else in the profile
int PlayersPortrait();      // the chosen one, or else the first there is
engine::SpritePtr PortraitSprite(int portrait);

}  // namespace larkmoor::Rivals
