#pragma once

#include "velmora/base/events/BindableEvent.h"
#include "velmora/engine/injection/ProcessWide.h"

#include <string>

namespace velmora {

// Deep links: the URLs through which the app was opened from outside.
class ILinks : public ProcessWide<ILinks> {
public:
	virtual ~ILinks() = default;
	// On a desktop: DesktopLinks, which takes the URL from the command line.
	static std::shared_ptr<ILinks> MakeDefault();

	// The link that started the app; empty when there was none.
	virtual std::string launchAddress() const = 0;
	// The running app was opened through a link.
	virtual IEventBinder<std::string>& opened() = 0;
};

} // namespace velmora
