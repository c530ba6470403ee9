#pragma once
#include "server/Route.h"

// Who the server's players are, and when they were here.
namespace larkmoor::server::Players {

// Players keep their tokens for long, so what counts as a login is a visit: the first request after a pause.
struct Visits {
  int64_t first = 0;     // when that was, in milliseconds since 1970
  int64_t previous = 0;  // when the one before the present one ended; `first` until there is one
  int64_t count = 0, days = 0;
};

void RefuseCrowds(Call& call);  // before work for a player who may be new
int64_t Create(Call& call);     // the new id
void NoteSeen(Call& call);      // after each request
Visits VisitsOf(Call& call);    // the present one included

}  // namespace larkmoor::server::Players
