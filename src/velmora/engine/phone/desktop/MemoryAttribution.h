/*
 * Stands in for an attribution service with plain fields that a test reads and writes directly.
 * Calls from the game end up in settings, userId, events and properties_, while the four bindable
 * events carry data the other way, from the test to the game's listeners. No method checks
 * isStarted, so reports made before Start are kept as well.
 */
#pragma once

#include "velmora/engine/phone/Attribution.h"

namespace velmora {

// The desktop's attribution: keeps what the game reports in memory and sends nothing. A test sets the ids and raises
// the events itself.
class MemoryAttribution : public Owned, public IAttribution {
public:
	// SendEvent and SendRevenue fill this by position, so the order of the fields matters.
	struct Event {
		std::string name;
		std::string currency; // empty unless it is a revenue
		double amount = 0;
	};

	AttributionSettings settings;
	bool isStarted = false;
	std::string userId;
	std::vector<Event> events;
	std::string anonymousId;
	// Handed out by RequestAppInstanceId through the main thread, unlike anonymousId, which is
	// returned at once.
	std::string appInstanceId;
	BindableEvent<JsonValue> data{true};
	BindableEvent<std::string> deviceId{true};
	BindableEvent<AttributionLink> link{true};
	BindableEvent<std::string> deferredLink{true};

	void Start(const AttributionSettings& settings) override;
	void SetUserId(const std::string& userId) override { this->userId = userId; }
	// Returns a copy, so changing the result does not change the stored properties.
	OrderedMap<std::string, std::string> properties() const override { return properties_; }
	bool SetProperty(const std::string& key, const std::string& value, bool replace) override;
	void RemoveProperty(const std::string& key) override { properties_.Remove(key); }
	void ClearProperties() override { properties_.Clear(); }
	void SendEvent(const std::string& name) override;
	void SendRevenue(const std::string& name, const std::string& currency, double amount) override;
	IEventBinder<JsonValue>& dataReceived() override { return data; }
	IEventBinder<std::string>& deviceIdReceived() override { return deviceId; }
	IEventBinder<AttributionLink>& linkResolved() override { return link; }
	IEventBinder<std::string>& deferredLinkReceived() override { return deferredLink; }
	std::string socialAnonymousId() const override { return anonymousId; }
	void RequestAppInstanceId(std::function<void(const std::string& id)> receiver) override;

private:
	void Remember(Event event);

	OrderedMap<std::string, std::string> properties_;
};

} // namespace velmora
