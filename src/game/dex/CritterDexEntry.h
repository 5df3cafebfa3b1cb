#pragma once

#include <string>

class Members;

// What the player knows about one species; kept in the save.
struct CritterDexEntry {
	std::string critterId;
	bool discovered = false;
	bool babyCaptured = false;
	bool adultCaptured = false;
	bool babyRewardCollected = false;
	bool adultRewardCollected = false;

	void List(Members& m);
};
