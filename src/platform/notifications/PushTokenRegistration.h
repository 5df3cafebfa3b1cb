#pragma once

#include "base/events/Disposables.h"
#include "platform/account/IPlatformAccountManager.h"
#include "platform/core/IVelmoraPlatform.h"
#include "platform/core/networking/IPlatformNetworkingInternal.h"

namespace Velmora {

// Registers each push token of the device with the push service, once the player is authenticated.
class PushTokenRegistration : public Owned, public IDisposable {
public:
	PushTokenRegistration(const IVelmoraPlatform& platform, std::shared_ptr<IPlatformNetworkingInternal> networking,
		std::shared_ptr<IPlatformLogger> logger);
	// Asks the device for its token, if notifications are allowed.
	void Start(IPlatformAccountManagerInternal& accountManager);
	// A registration that still waits is given up.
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

} // namespace Velmora
