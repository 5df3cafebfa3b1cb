#pragma once

#include "velmora/platform/core/options/TrackingTransparencyOptions.h"
#include "velmora/platform/device/ITrackingTransparency.h"
#include "velmora/platform/device/StatusEvent.h"

namespace velmora {

class IPlatformThreading;

// Reads the tracking permission and the advertising id from the device once, on a worker, since the device responds
// slowly.
class TrackingTransparencyService : public Owned, public ITrackingTransparency {
public:
	explicit TrackingTransparencyService(
		const std::shared_ptr<IPlatformThreading>& threading, TrackingTransparencyOptions options = {});

	IEventBinder<TrackingTransparencyStatus>& onStatusResolved() override { return onStatusResolved_; }
	TrackingTransparencyStatus status() const override { return status_; }
	std::string advertisementId() const override { return advertisementId_; }
	void ShowPopup() override { Resolve(); }

	bool ShowConsentPopup(const std::string&) override { return false; }
	bool AutoShowConsentPopup(double, const std::string&) override { return false; }
	bool CanAutoShowConsentPopup(std::string& reason, double) override;
	void ResetConsentState() override {}

private:
	void Resolve();

	const TrackingTransparencyOptions options;
	TrackingTransparencyStatus status_{};
	std::string advertisementId_;
	StatusEvent<TrackingTransparencyStatus> onStatusResolved_;
};

} // namespace velmora
