#pragma once

#include "base/events/BindableEvent.h"
#include "engine/injection/ProcessWide.h"

#include <string>

// The address under which this device receives messages from outside.
class IPushToken : public ProcessWide<IPushToken> {
public:
	virtual ~IPushToken() = default;
	// On a desktop there is none: a refresh brings no notice.
	static std::shared_ptr<IPushToken> MakeDefault();

	// Asks for the token, which arrives as a notice, if at all.
	virtual void Refresh() = 0;
	virtual IEventBinder<std::string>& received() = 0;
};
