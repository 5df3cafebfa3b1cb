#pragma once

#include "velmora/base/events/BindableEvent.h"

namespace velmora {
class Template;
}

namespace critters {

struct BossArmor {
	std::shared_ptr<const Template> visual;
	int points = 0;

	bool operator==(const BossArmor&) const = default;
};

// The armor of the current boss. Events are raised at each call, even if the values have not changed.
class BossBattleEvents {
public:
	static IEventBinder<BossArmor>& onBossArmorPointsSetupBinder() { return armorPointsSetup; }
	static IEventBinder<int>& onBossArmorPointRemovedBinder() { return armorPointRemoved; }

	static void TriggerBossArmorPointsSetup(std::shared_ptr<const Template> visual, int points) {
		armorPointsSetup.Set({std::move(visual), points});
	}
	// points is the number of points that were just removed.
	static void TriggerBossArmorPointRemoved(int points) { armorPointRemoved.Set(points); }

	static void Dispose() {
		armorPointsSetup.Dispose();
		armorPointRemoved.Dispose();
	}

private:
	inline static BindableEvent<BossArmor> armorPointsSetup{true};
	inline static BindableEvent<int> armorPointRemoved{true};
};

} // namespace critters
