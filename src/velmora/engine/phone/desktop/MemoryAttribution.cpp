/*
 * Records settings, properties and events in memory, where a test can look at them. Events and
 * revenues both pass through Remember, which bounds the list.
 */
#include "velmora/engine/phone/desktop/MemoryAttribution.h"

#include "velmora/engine/tasks/MainThread.h"

namespace velmora {

namespace {

constexpr std::size_t MaxEvents = 1000;

} // namespace

std::shared_ptr<IAttribution> IAttribution::MakeDefault() { return Make<MemoryAttribution>(); }

void MemoryAttribution::Start(const AttributionSettings& settings) {
	this->settings = settings;
	isStarted = true;
}

bool MemoryAttribution::SetProperty(const std::string& key, const std::string& value, bool replace) {
	// Without replace, the answer is that of TryAdd; with it, the answer is always true.
	if (!replace) return properties_.TryAdd(key, value);
	properties_.Set(key, value);
	return true;
}

void MemoryAttribution::SendEvent(const std::string& name) { Remember({name, {}, 0}); }

void MemoryAttribution::SendRevenue(const std::string& name, const std::string& currency, double amount) {
	Remember({name, currency, amount});
}

void MemoryAttribution::RequestAppInstanceId(std::function<void(const std::string& id)> receiver) {
	// The id is copied at the request, so a later change does not reach this receiver.
	MainThread::Post([receiver, id = appInstanceId] { receiver(id); });
}

void MemoryAttribution::Remember(Event event) {
	// The oldest event makes room: after 1001 reports the list holds the second to the last.
	if (events.size() == MaxEvents) events.erase(events.begin());
	events.push_back(std::move(event));
}

} // namespace velmora
