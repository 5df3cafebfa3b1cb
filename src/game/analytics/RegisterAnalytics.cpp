#include "game/analytics/RegisterAnalytics.h"

#include "game/analytics/Analytics.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/analytics/AnalyticsService.h"
#include "game/analytics/BenchmarkManager.h"
#include "game/analytics/PTAAS.h"
#include "velmora/platform/sampler/Nimbel.h"

namespace critters {

void RegisterAnalytics(Scope& scope) {
	scope.Singleton<Analytics>().AlsoAs<IVariationAnalytics, ISaveAnalytics>();
	scope.Singleton<Nimbel>().As<INimbel>();
	scope.Singleton<BenchmarkManager>();
	scope.Singleton<AnalyticsHelper>();
	scope.Singleton<AnalyticsService>().AlsoAs<IInitializableFeature>();
	scope.Singleton<PTAAS>().AlsoAs<IInitializableFeature>();
}

} // namespace critters
