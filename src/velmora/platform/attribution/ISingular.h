#pragma once

#include "velmora/base/collections/OrderedMap.h"
#include "velmora/base/events/BindableEvent.h"

#include <functional>
#include <string>

namespace velmora {

struct AttributionLink;

using SingularLinkParams = velmora::AttributionLink;
using SingularLinkHandler = std::function<void(const SingularLinkParams& linkParams)>;
using SingularDeferredDeepLinkHandler = std::function<void(const std::string& deepLink)>;

// Install attribution: tells which advertisement brought the player here, and sends the events by which campaigns are
// measured.
class ISingular {
public:
	virtual ~ISingular() = default;

	// Global properties are sent with every event.
	virtual OrderedMap<std::string, std::string> GetGlobalProperties() const = 0;
	// Returns false when the property exists and overrideExisting is not set.
	virtual bool SetGlobalProperty(const std::string& key, const std::string& value, bool overrideExisting) = 0;
	virtual void UnsetGlobalProperty(const std::string& key) = 0;
	virtual void ClearGlobalProperties() = 0;

	// Only one handler of each kind is kept.
	virtual void SetSingularLinkHandler(SingularLinkHandler handler) = 0;
	virtual void SetDeferredDeepLinkHandler(SingularDeferredDeepLinkHandler handler) = 0;

	virtual void SendEvent(const std::string& name) = 0;
	virtual void SendCustomRevenueEvent(const std::string& eventName, const std::string& currency, double amount) = 0;

	// The last received attribution, also from earlier sessions. Empty while unknown.
	virtual std::string attributionCampaign() const = 0;
	virtual std::string attributionSource() const = 0;
	virtual std::string attributionCreative() const = 0;
	virtual std::string attributionData() const = 0; // the complete data as JSON
	virtual IEventBinder<>& attributionChanged() = 0;
};

} // namespace velmora
