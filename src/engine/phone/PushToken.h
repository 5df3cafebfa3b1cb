#pragma once

#include "base/BindableEvent.h"
#include "engine/Service.h"

#include <string>

// The address under which this device receives messages from outside.
class IPushToken : public Service<IPushToken> {
public:
	virtual ~IPushToken() = default;
	// On a desktop there is none: a refresh brings no notice.
	static std::shared_ptr<IPushToken> MakeDefault();

	// Asks for the token, which arrives as a notice, if at all.
	virtual void Refresh() = 0;
	virtual IEventBinder<std::string>& received() = 0;
};
