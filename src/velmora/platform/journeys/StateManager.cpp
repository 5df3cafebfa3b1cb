#include "velmora/platform/journeys/StateManager.h"

#include "velmora/base/text/Text.h"
#include "velmora/platform/core/Result.h"
#include "velmora/platform/journeys/AnalyticsEvents.h"

namespace velmora::PlayerJourney {

namespace {

template<class T>
std::string Listed(const std::optional<std::vector<T>>& items) {
	if (!items) return "null";
	std::vector<std::string> texts;
	for (const T& item : *items) texts.push_back(TextOf(item));
	return Join(texts, ",");
}

} // namespace

StateManager::StateManager(IPlatformLogger& logger, std::shared_ptr<IAnalytics> analytics)
	: logger(logger.Extend()->WithPrefix("[StateManager]")), analytics(std::move(analytics)) {}

void StateManager::Sync(const PlayerJourneys& state) {
	logger->LogInfo("Sync executed");
	observers.Set(state);
	analytics->SendEvent(AnalyticsEvents::SyncStateSuccess,
		{{"ListEvents", Listed(state.events)}, {"ListActions", Listed(state.actions)}});
}

} // namespace velmora::PlayerJourney
