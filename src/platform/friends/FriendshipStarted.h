#pragma once

#include "base/records/Members.h"

namespace Velmora {

// Two players have become friends, for the first time or again.
struct FriendshipStarted {
	bool isFirstTime{};

	void List(Members& m) { m("firstTime", isFirstTime); }
};

} // namespace Velmora
