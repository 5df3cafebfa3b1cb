#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace critters {

// The name and avatar of a player who has not chosen any. They are derived from a hash of the account id, so every
// device shows the same ones.

class RandomName {
public:
	static std::string EvaluateNameFrom(std::string_view playerId);
};

class RandomAvatar {
public:
	// Returns one of the species; empty when there are none.
	static std::string EvaluateAvatarFrom(std::string_view playerId, const std::vector<std::string>& startingCritters);
};

} // namespace critters
