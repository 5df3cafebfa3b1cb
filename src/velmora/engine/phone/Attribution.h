#pragma once

#include "velmora/base/collections/OrderedMap.h"
#include "velmora/base/events/BindableEvent.h"
#include "velmora/base/json/Json.h"
#include "velmora/engine/injection/ProcessWide.h"

#include <functional>
#include <string>

namespace velmora {

struct AttributionSettings {
	std::string key;
	std::string secret;
	int sessionTimeoutInSeconds = 45;
	int trackingAnswerTimeoutInSeconds = 60;
	std::string socialAppId;
};

struct AttributionLink {
	std::string deepLink;
	std::string passthrough;
	bool isDeferred = false;
	OrderedMap<std::string, std::string> parameters;
};

// Install attribution: which advertisement brought the player here. It keeps properties that are sent with every event.
// Its events are raised on the main thread.
class IAttribution : public ProcessWide<IAttribution> {
public:
	virtual ~IAttribution() = default;
	// On a desktop: MemoryAttribution.
	static std::shared_ptr<IAttribution> MakeDefault();

	virtual void Start(const AttributionSettings& settings) = 0;
	// An empty id clears the user.
	virtual void SetUserId(const std::string& userId) = 0;

	virtual OrderedMap<std::string, std::string> properties() const = 0;
	// False when the property exists and must not be replaced.
	virtual bool SetProperty(const std::string& key, const std::string& value, bool replace) = 0;
	virtual void RemoveProperty(const std::string& key) = 0;
	virtual void ClearProperties() = 0;

	virtual void SendEvent(const std::string& name) = 0;
	virtual void SendRevenue(const std::string& name, const std::string& currency, double amount) = 0;

	// An object with what is known about this install.
	virtual IEventBinder<JsonValue>& dataReceived() = 0;
	virtual IEventBinder<std::string>& deviceIdReceived() = 0;
	virtual IEventBinder<AttributionLink>& linkResolved() = 0;
	virtual IEventBinder<std::string>& deferredLinkReceived() = 0;

	// Ids that other services of the phone know the install by. The first is empty when there is none; the second may
	// never come.
	virtual std::string socialAnonymousId() const = 0;
	virtual void RequestAppInstanceId(std::function<void(const std::string& id)> receiver) = 0;
};

} // namespace velmora
