#pragma once

#include <string>

namespace velmora {
class Members;
}

namespace critters {

// The player's dex entry of one species; part of the save.
struct CritterDexEntry {
	std::string critterId;
	bool discovered = false;
	bool babyCaptured = false;
	bool adultCaptured = false;
	bool babyRewardCollected = false;
	bool adultRewardCollected = false;

	void List(Members& m);
};

} // namespace critters
