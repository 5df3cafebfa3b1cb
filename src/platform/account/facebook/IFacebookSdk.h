#pragma once

#include "engine/Service.h"
#include "platform/account/facebook/IFacebook.h"

namespace Velmora {

// The network's own library on this device. It answers on the main thread, never inside the call.
class IFacebookSdk : public IFacebookInternal, public Service<IFacebookSdk> {
public:
	// On a desktop: DesktopFacebookSdk, with which nobody can sign in.
	static std::shared_ptr<IFacebookSdk> MakeDefault();
};

} // namespace Velmora
