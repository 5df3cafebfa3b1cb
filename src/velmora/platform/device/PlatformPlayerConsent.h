#pragma once

#include "velmora/platform/device/IPlayerConsent.h"
#include "velmora/platform/device/StatusEvent.h"

namespace velmora {

class IAnalytics;
class IPlatformDeviceInfo;
class IPlatformLogger;
class IPlayerPrefsProvider;

// Sends analytics events about the player's consent.
class PlayerConsentAnalytics {
public:
	explicit PlayerConsentAnalytics(std::shared_ptr<IAnalytics> analytics) : analytics(std::move(analytics)) {}
	// Only sent when consent was granted.
	void SendUserDataConsentEvent(DataCollectionConsentStatus status) const;
	void SendNotApplicableConsentChangedEvent() const;

private:
	const std::shared_ptr<IAnalytics> analytics;
};

// Stores the player's consent in the preferences. An answer stored by an older version of the app is migrated once.
class PlatformPlayerConsent : public Owned, public IPlayerConsent {
public:
	PlatformPlayerConsent(const std::shared_ptr<IPlatformLogger>& logger,
		std::shared_ptr<IPlatformDeviceInfo> deviceInfo, std::shared_ptr<IPlayerPrefsProvider> preferences);

	// Also reports a consent granted in an earlier session.
	void EnableAnalytics(std::shared_ptr<PlayerConsentAnalytics> analytics);

	IEventBinder<DataCollectionConsentStatus>& onConsentStatusUpdated() override { return onConsentStatusUpdated_; }
	IEventBinder<>& onConsentRequestRequired() override { return onConsentRequestRequired_; }
	bool isConsentRequestRequired() override;
	bool isUserInRegulatedRegion() const override;
	// Outside regulated countries, an unknown status is permanently changed to NotApplicable.
	DataCollectionConsentStatus consentStatus() override { return Settled(); }
	void ConsentToDataCollection() override;
	void ForbidDataCollection() override;
	std::string ToText();

private:
	const DataCollectionConsentStatus& Settled();
	void Change(DataCollectionConsentStatus status);
	void Store(DataCollectionConsentStatus status);

	const std::shared_ptr<IPlatformLogger> logger;
	const std::shared_ptr<IPlatformDeviceInfo> deviceInfo;
	const std::shared_ptr<IPlayerPrefsProvider> preferences;
	std::shared_ptr<PlayerConsentAnalytics> analytics;
	DataCollectionConsentStatus status{};
	StatusEvent<DataCollectionConsentStatus> onConsentStatusUpdated_;
	BindableEvent<> onConsentRequestRequired_;
};

} // namespace velmora
