#pragma once

namespace Velmora {

struct FriendshipStarted {
	bool isFirstTime = false;
};

} // namespace Velmora
