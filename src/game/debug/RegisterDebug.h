#pragma once

class Scope;

// Registers the debug options and their panel. See Cheats.h.
void RegisterDebug(Scope& scope);
