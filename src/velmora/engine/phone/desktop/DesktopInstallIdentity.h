#pragma once

#include "velmora/engine/phone/InstallIdentity.h"

namespace velmora {

// Returns the values of its fields. A fresh desktop install has no advertising id and no predecessor.
class DesktopInstallIdentity : public IInstallIdentity {
public:
	std::string advertisingId;
	bool isTrackingLimited = false;
	std::string legacyInstallId;
	std::string legacyFirstInstallId;
	std::int64_t legacyFirstInstallTime = 0;
	int legacyConsent = 0;

	std::string buildNumber() const override;
	std::string ReadAdvertisingId() override { return advertisingId; }
	bool ReadIsTrackingLimited() override { return isTrackingLimited; }
	std::string LegacyInstallId(const std::string&) override { return legacyInstallId; }
	std::string LegacyFirstInstallId() override { return legacyFirstInstallId; }
	std::int64_t LegacyFirstInstallTime() override { return legacyFirstInstallTime; }
	int LegacyConsent() override { return legacyConsent; }
};

} // namespace velmora
