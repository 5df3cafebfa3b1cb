#include "game/debug/FeaturesCheatsContainer.h"

#include "game/features/FeaturesUnlockService.h"
#include "game/logging/AppLogger.h"
#include "velmora/base/text/Format.h"

namespace critters {

std::vector<DebugOption> FeaturesCheatsContainer::GetOptions() {
	return {
		DebugOption::Value("Unlock", "FeatureToUnlock", featureToUnlock),
		DebugOption::Value("Unlock", "SkipFtueQueue", skipFtueQueue),
		DebugOption::Action("Unlock", "UnlockFeature", [this] { UnlockFeature(); }),
	};
}

void FeaturesCheatsContainer::UnlockFeature() {
	const std::string feature = NameOf(featureToUnlock);
	if (!featuresUnlockService.ForceUnlockFeature(featureToUnlock, "Cheat", skipFtueQueue)) {
		return AppLogger::Warn(Format("[FeaturesCheatsContainer] Failed to unlock feature: {0} (already unlocked or "
									  "doesn't exist)",
			feature));
	}
	AppLogger::Debug(Format("[FeaturesCheatsContainer] Successfully unlocked feature: {0}", feature));
	Save();
}

} // namespace critters
