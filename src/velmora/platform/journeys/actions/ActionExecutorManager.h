#pragma once

#include "velmora/base/collections/OrderedMap.h"
#include "velmora/base/events/BindableEvent.h"
#include "velmora/platform/analytics/IAnalytics.h"
#include "velmora/platform/core/logging/IPlatformLogger.h"
#include "velmora/platform/journeys/actions/IActionExecutor.h"

namespace velmora::PlayerJourney {

// Passes the actions requested by the server to the executor for their type.
class ActionExecutorManager : public Owned, public IDisposable {
public:
	using Executors = OrderedMap<std::string, std::shared_ptr<IActionExecutor>>; // by action type

	ActionExecutorManager(IPlatformLogger& logger, std::shared_ptr<IAnalytics> analytics, Executors executors);
	void Dispose() override;

	// Raised after the executor was called, even if it could not handle the action, but not for a repeated promotion.
	IEventBinder<PlayerJourneyAction>& onActionTriggered() { return actionTriggered; }
	void Execute(const std::vector<PlayerJourneyAction>& actions);

private:
	void Dispatch(const PlayerJourneyAction& action);

	const std::shared_ptr<IPlatformLogger> logger;
	const std::shared_ptr<IAnalytics> analytics;
	const Executors executors;
	BindableEvent<PlayerJourneyAction> actionTriggered{true};
	bool isDisposed = false;
};

} // namespace velmora::PlayerJourney
