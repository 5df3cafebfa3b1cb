#pragma once

namespace velmora {

// Exists so that games can reset the app with the same calls on every platform.
class Keychain {
public:
	// Does nothing, since the SDK stores nothing in a keychain on these devices.
	static void Clear() {}
};

} // namespace velmora
