#pragma once

#include "velmora/platform/account/LoginController.h"
#include "velmora/platform/core/options/PlatformAccountManagerOptions.h"

namespace velmora {

class IFacebookInternal;
class ITrackingTransparency;

// Creates all sign-in providers of this device. Their SDKs start to initialize.
ILoginController::Providers MakeDefaultProviders(const ProviderStorage& storage,
	const std::shared_ptr<IPlatformNetworkingInternal>& networkClient,
	const std::shared_ptr<IPlatformIdentification>& identification, const std::shared_ptr<IPlatformLogger>& logger,
	const std::shared_ptr<ITrackingTransparency>& trackingTransparency,
	const std::shared_ptr<IFacebookInternal>& facebook, const FacebookOptions& facebookOptions);

} // namespace velmora
