#pragma once
#include "game/sdk/protocol/Proofs.h"
#include "server/Route.h"

// The social network's accounts: a name, its password, and the one player that it leads to.
namespace larkmoor::server::Club {

int64_t OwnerOf(Call& call, const std::string& name);   // 0 if nobody has it, not even with other capitals
std::string NameOf(Call& call);                         // that of call.player; empty if they have none
int64_t PlayerWith(Call& call, const std::string& id);  // a SocialAccount's; 0 if nobody has it

// Whether the account opens. After ten wrong passwords it doesn't for a quarter of an hour. An account from before
// there were passwords opens only to its own player, `known` by something else, and takes the password that comes with
// them.
bool Opens(Call& call, const SocialAccount& account, bool known);

std::string PasswordFor(Call& call, const SocialAccount& account);  // to bind with; takes a while
void Bind(Call& call, const SocialAccount& account, const std::string& password);
void Unbind(Call& call);

// Steps for Schema.cpp.
void NoteIds(Database& db);
void RemoveUseless(Database& db);  // names that are too long to sign in with, and ids of which nobody has the name

}  // namespace larkmoor::server::Club
