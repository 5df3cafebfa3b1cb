#pragma once

#include <string>
#include <string_view>
#include <vector>

// What a player without a name or picture is called and looks like. It follows from the account id alone, so everybody
// sees the same.

class RandomName {
public:
	static std::string EvaluateNameFrom(std::string_view playerId);
};

class RandomAvatar {
public:
	// One of the species; empty when there are none.
	static std::string EvaluateAvatarFrom(std::string_view playerId, const std::vector<std::string>& startingCritters);
};
