#pragma once

#include "velmora/base/events/Disposables.h"
#include "velmora/platform/account/IPlatformAccountManager.h"
#include "velmora/platform/core/IVelmoraPlatform.h"
#include "velmora/platform/core/networking/IPlatformNetworkingInternal.h"

namespace velmora {

// Registers the device's push tokens with the push service, after the player was authenticated.
class PushTokenRegistration : public Owned, public IDisposable {
public:
	PushTokenRegistration(const IVelmoraPlatform& platform, std::shared_ptr<IPlatformNetworkingInternal> networking,
		std::shared_ptr<IPlatformLogger> logger);
	// Requests the device's token if notifications are allowed.
	void Start(IPlatformAccountManagerInternal& accountManager);
	// Cancels a pending registration.
	void Dispose() override;

private:
	Task<> OnTokenRetrieved(std::string token);
	std::string RegistrationUrl() const;

	std::shared_ptr<IPlatformIdentification> identification;
	std::shared_ptr<IPlatformDeviceInfo> deviceInfo;
	std::shared_ptr<ITrackingTransparency> trackingTransparency;
	std::shared_ptr<IPlatformNetworkingInternal> networking;
	std::shared_ptr<IPlatformLogger> logger;
	Completion<> authenticated;
	Disposables disposables;
};

} // namespace velmora
