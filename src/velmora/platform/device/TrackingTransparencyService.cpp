#include "velmora/platform/device/TrackingTransparencyService.h"

#include "velmora/base/events/WhileAlive.h"
#include "velmora/base/text/Text.h"
#include "velmora/engine/Log.h"
#include "velmora/engine/phone/InstallIdentity.h"
#include "velmora/platform/core/threading/IPlatformThreading.h"

namespace velmora {

namespace {

constexpr const char* WithheldId = "00000000-0000-0000-0000-000000000000";

struct Advertising {
	std::string id;
	bool isLimited = true;
};

Advertising ReadAdvertising(IInstallIdentity& identity) {
	Advertising advertising;
	Log::Guard("reading the advertising id", [&] {
		const std::string id = identity.ReadAdvertisingId();
		advertising = {id, identity.ReadIsTrackingLimited()};
	});
	return advertising;
}

} // namespace

TrackingTransparencyService::TrackingTransparencyService(
	const std::shared_ptr<IPlatformThreading>& threading, TrackingTransparencyOptions options)
	: options(std::move(options)),
	  advertisementId_(WithheldId),
	  onStatusResolved_([this]() -> const TrackingTransparencyStatus& { return status_; },
		  TrackingTransparencyStatus::Pending, StatusEvent<TrackingTransparencyStatus>::Listeners::HearOnce) {
	const auto take = WhileAlive(this, [this](const Advertising& advertising) {
		if (!IsBlank(advertising.id)) advertisementId_ = advertising.id;
		status_ = IsBlank(advertising.id) || advertising.isLimited ? TrackingTransparencyStatus::Denied
																   : TrackingTransparencyStatus::Granted;
		Resolve();
	});
	threading->Dispatch(
		[identity = IInstallIdentity::CurrentShared(), threading, take] {
			threading->Dispatch([advertising = ReadAdvertising(*identity), take] { take(advertising); });
		},
		DispatchOptions{ThreadType::Background, true});
}

void TrackingTransparencyService::Resolve() {
	onStatusResolved_.Notify(status_);
	if (options.autoShowConsentPopup && status_ != TrackingTransparencyStatus::Granted)
		AutoShowConsentPopup(0, options.customStoryboardName);
}

bool TrackingTransparencyService::CanAutoShowConsentPopup(std::string& reason, double) {
	reason = "ATTConsentKit is only available on iOS";
	return false;
}

} // namespace velmora
