#pragma once

#include "velmora/base/Owned.h"

namespace velmora {
class Scope;
}

namespace critters {

class Analytics;
class IRemoteConfig;
class PopupFactory;
class ViewControllerFactory;

// The services that every view controller needs. A controller takes it as the last parameter of its constructor and
// passes it to its base, so that a new service does not change every constructor.
class ViewControllerContext : public Owned {
public:
	ViewControllerContext(Scope& resolver, Analytics& analytics, IRemoteConfig& remoteConfig,
		ViewControllerFactory& viewControllerFactory, PopupFactory& popupFactory)
		: resolver(resolver),
		  analytics(analytics),
		  remoteConfig(remoteConfig),
		  viewControllerFactory(viewControllerFactory),
		  popupFactory(popupFactory) {}

	Scope& resolver;
	Analytics& analytics;
	IRemoteConfig& remoteConfig;
	ViewControllerFactory& viewControllerFactory;
	PopupFactory& popupFactory;
};

} // namespace critters
