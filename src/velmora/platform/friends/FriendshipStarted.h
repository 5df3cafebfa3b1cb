#pragma once

#include "velmora/base/records/Members.h"

namespace velmora {

// The result of accepting an invite. isFirstTime is false if the players have been friends before.
struct FriendshipStarted {
	bool isFirstTime{};

	void List(Members& m) { m("firstTime", isFirstTime); }
};

} // namespace velmora
