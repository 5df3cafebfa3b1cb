#pragma once

#include "velmora/base/events/BindableEvent.h"
#include "velmora/platform/analytics/IAnalytics.h"
#include "velmora/platform/core/logging/IPlatformLogger.h"
#include "velmora/platform/journeys/records/PlayerJourneys.h"

namespace velmora::PlayerJourney {

// Distributes every new journey state, whether it was fetched, pushed or returned by an evaluation. Observers are
// notified in the order in which they were bound.
class StateManager : public Owned, public IDisposable {
public:
	StateManager(IPlatformLogger& logger, std::shared_ptr<IAnalytics> analytics);
	void Dispose() override { observers.Dispose(); }

	IEventBinder<PlayerJourneys>& onSync() { return observers; }
	void Sync(const PlayerJourneys& state);

private:
	const std::shared_ptr<IPlatformLogger> logger;
	const std::shared_ptr<IAnalytics> analytics;
	BindableEvent<PlayerJourneys> observers{true};
};

} // namespace velmora::PlayerJourney
