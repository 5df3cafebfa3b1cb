#pragma once

#include "base/events/BindableEvent.h"

class Template;

struct BossArmor {
	std::shared_ptr<const Template> visual;
	int points = 0;

	bool operator==(const BossArmor&) const = default;
};

// The armour of the boss that is being fought. Every trigger reaches the handlers, also with the same points.
class BossBattleEvents {
public:
	static IEventBinder<BossArmor>& onBossArmorPointsSetupBinder() { return armorPointsSetup; }
	static IEventBinder<int>& onBossArmorPointRemovedBinder() { return armorPointRemoved; }

	static void TriggerBossArmorPointsSetup(std::shared_ptr<const Template> visual, int points) {
		armorPointsSetup.Set({std::move(visual), points});
	}
	// As many as have just been lost.
	static void TriggerBossArmorPointRemoved(int points) { armorPointRemoved.Set(points); }

	static void Dispose() {
		armorPointsSetup.Dispose();
		armorPointRemoved.Dispose();
	}

private:
	inline static BindableEvent<BossArmor> armorPointsSetup{true};
	inline static BindableEvent<int> armorPointRemoved{true};
};
