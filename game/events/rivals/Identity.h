#pragma once
#include <string>
#include <vector>

#include "engine/render/Sprite.h"

// Who rivals are, and the player among them. Portraits are rows of the table userportrait.
namespace larkmoor::Rivals {

std::vector<std::string> DrawNames(int count);  // no two alike, while there are enough, nor one like the player's
int DrawPortrait();

std::string PlayersName();  // as given for the boards, or else in the profile
int PlayersPortrait();      // the chosen one, or else the first there is
engine::SpritePtr PortraitSprite(int portrait);

}  // namespace larkmoor::Rivals
