#pragma once

#include "base/Owned.h"

class Analytics;
class IRemoteConfig;
class PopupFactory;
class Scope;
class ViewControllerFactory;

// What every view controller works with. It is the first parameter of a controller's constructor, which hands it on to
// its base.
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
