#pragma once

#include "velmora/engine/injection/ProcessWide.h"

#include <cstdint>
#include <string>

namespace velmora {

// Ids of this install and of its predecessors. Texts are empty when there is none.
class IInstallIdentity : public ProcessWide<IInstallIdentity> {
public:
	virtual ~IInstallIdentity() = default;
	// On a desktop: DesktopInstallIdentity, whose values are settings.
	static std::shared_ptr<IInstallIdentity> MakeDefault();

	virtual std::string buildNumber() const = 0;
	// Blocks: call it on a worker thread.
	virtual std::string ReadAdvertisingId() = 0;
	virtual bool ReadIsTrackingLimited() = 0;

	// What older versions of the app left on the device.
	virtual std::string LegacyInstallId(const std::string& legacyAppId) = 0;
	virtual std::string LegacyFirstInstallId() = 0;
	// Seconds since 1970; 0: unknown.
	virtual std::int64_t LegacyFirstInstallTime() = 0;
	// The consent to data collection that an older version stored; 0: unknown.
	virtual int LegacyConsent() = 0;
};

} // namespace velmora
