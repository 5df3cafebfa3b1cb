#pragma once

#include "velmora/base/events/BindableEvent.h"
#include "velmora/engine/injection/ProcessWide.h"

#include <string>
#include <vector>

namespace velmora {

// Deep links: the URLs through which the app was opened from outside.
class ILinks : public ProcessWide<ILinks> {
public:
	virtual ~ILinks() = default;
	// On a desktop: DesktopLinks, which takes the URL from the command line.
	static std::shared_ptr<ILinks> MakeDefault();

	// The links that have opened the app, oldest first. Whoever handles one removes it, and leaves those of others.
	// They are kept here, since a link must survive a restart of the game, but not be handled again.
	virtual std::vector<std::string>& unhandled() = 0;
	// The running app was opened through another link.
	virtual IEventBinder<>& opened() = 0;
};

} // namespace velmora
