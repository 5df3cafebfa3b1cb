#pragma once

#include "velmora/engine/phone/PushToken.h"

namespace velmora {

// A desktop receives no push notifications, so it has no token, unless a test sets one.
class DesktopPushToken : public Owned, public IPushToken {
public:
	std::string token;

	void Refresh() override;
	IEventBinder<std::string>& received() override { return received_; }

private:
	BindableEvent<std::string> received_{true};
};

} // namespace velmora
