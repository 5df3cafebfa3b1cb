#pragma once

#include "platform/account/LoginController.h"
#include "platform/core/options/PlatformAccountManagerOptions.h"

namespace Velmora {

class IFacebookInternal;
class ITrackingTransparency;

// The sign-in services of this device. Making them begins to set the outside libraries up.
ILoginController::Providers MakeDefaultProviders(const ProviderStorage& storage,
	const std::shared_ptr<IPlatformNetworkingInternal>& networkClient,
	const std::shared_ptr<IPlatformIdentification>& identification, const std::shared_ptr<IPlatformLogger>& logger,
	const std::shared_ptr<ITrackingTransparency>& trackingTransparency,
	const std::shared_ptr<IFacebookInternal>& facebook, const FacebookOptions& facebookOptions);

} // namespace Velmora
