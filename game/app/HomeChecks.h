#pragma once

namespace larkmoor {

// Hands WorldCheckModel the order of the home's checks, and the table that says which of them leave room for others.
void InitHomeChecks();

}  // namespace larkmoor
