#pragma once

namespace Velmora {

// For hosts that reset the app on every platform by the same calls.
class Keychain {
public:
	// Does nothing: the library keeps nothing in a keychain on the devices that it runs on.
	static void Clear() {}
};

} // namespace Velmora
