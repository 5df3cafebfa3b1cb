#pragma once

#include "velmora/engine/injection/ProcessWide.h"

#include <string>

namespace velmora {

// The device's key store: keeps the secret key that protects what the app stores about the player's account.
class IKeyStore : public ProcessWide<IKeyStore> {
public:
	virtual ~IKeyStore() = default;
	// On a desktop: a file that only its owner can read.
	static std::shared_ptr<IKeyStore> MakeDefault();

	// 32 random bytes, the same at every call on this device; made at the first. Throws FileException when the device
	// cannot keep it.
	virtual std::string Secret() = 0;
};

} // namespace velmora
