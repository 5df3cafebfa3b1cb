/*
 * Puts one listener object into the world and hands it the observer. A further call while it
 * exists logs a warning and keeps the first observer.
 */
#include "platform/analytics/AnalyticsEngineListener.h"

#include "engine/Log.h"
#include "engine/scene/Object.h"
#include "engine/scene/World.h"

namespace velmora {

void AnalyticsEngineListener::CreateWithObserver(std::shared_ptr<IObserver> observer) {
	if (World::Current().Find<AnalyticsEngineListener>())
		return Log::Warning("AnalyticsEngineListener has already been created");
	Object& object = Object::Make("AnalyticsEngineListener");
	object.SurviveSceneLoads();
	// OnStarted uses the observer, so it has to be set before the component starts.
	object.Add<AnalyticsEngineListener>().observer = std::move(observer);
}

} // namespace velmora
