#pragma once

#include <string>
#include <vector>

namespace velmora {

class Scope;

// Resolves everything registered in the scope and its parents, so that a missing or circular dependency shows in a test
// and not when a player first opens that screen. Returns one message per failure.
std::vector<std::string> ValidateScope(Scope& scope);

} // namespace velmora
