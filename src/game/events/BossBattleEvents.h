#pragma once

#include "game/events/GameSignal.h"

#include <memory>

namespace velmora {
class Template;
}

namespace critters {

struct BossArmor {
	std::shared_ptr<const Template> visual;
	int points = 0;
};

// The armor of the current boss.
class BossBattleEvents {
public:
	inline static GameSignal<BossArmor> onBossArmorPointsSetup;
	inline static GameSignal<int> onBossArmorPointRemoved; // the number of points that were just removed

	static void TriggerBossArmorPointsSetup(std::shared_ptr<const Template> visual, int points) {
		onBossArmorPointsSetup.Trigger({std::move(visual), points});
	}
	static void TriggerBossArmorPointRemoved(int points) { onBossArmorPointRemoved.Trigger(points); }
};

} // namespace critters
