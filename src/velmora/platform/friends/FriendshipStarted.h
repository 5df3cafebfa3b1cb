#pragma once

#include "velmora/base/records/Members.h"

namespace velmora {

// The result of accepting an invite.
struct FriendshipStarted {
	bool isFirstTime = false; // the players have not been friends before
	// The response to the first attempt was lost, so the service cannot tell. isFirstTime is true then, lest a reward
	// is lost; a host that must not give it twice looks into its own records.
	bool isUncertain = false;

	void List(Members& m) { m("firstTime", isFirstTime); }
};

} // namespace velmora
