#pragma once

class Scope;

// The developers' options and their panel; see Cheats.h.
void RegisterDebug(Scope& scope);
