#pragma once

#include "velmora/base/events/BindableEvent.h"
#include "velmora/engine/injection/ProcessWide.h"

#include <string>

namespace velmora {

// The token under which this device receives push notifications.
class IPushToken : public ProcessWide<IPushToken> {
public:
	virtual ~IPushToken() = default;
	// On a desktop there is none: a refresh raises no event.
	static std::shared_ptr<IPushToken> MakeDefault();

	// Requests the token, which arrives through received(), if at all.
	virtual void Refresh() = 0;
	virtual IEventBinder<std::string>& received() = 0;
};

} // namespace velmora
