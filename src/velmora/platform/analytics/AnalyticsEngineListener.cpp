#include "velmora/platform/analytics/AnalyticsEngineListener.h"

#include "velmora/engine/Log.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/scene/World.h"

namespace velmora {

void AnalyticsEngineListener::CreateWithObserver(std::shared_ptr<IObserver> observer) {
	if (World::Current().Find<AnalyticsEngineListener>())
		return Log::Warning("AnalyticsEngineListener has already been created");
	Object& object = Object::Make("AnalyticsEngineListener");
	object.SurviveSceneLoads();
	object.Add<AnalyticsEngineListener>().observer = std::move(observer);
}

} // namespace velmora
