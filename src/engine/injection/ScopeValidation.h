#pragma once

#include <string>
#include <vector>

class Scope;

// Makes everything that is registered in the scope and in those around it, so that a missing or circular dependency
// shows in a test and not when a player first opens that screen. Gives one message for each that cannot be made.
std::vector<std::string> ValidateScope(Scope& scope);
