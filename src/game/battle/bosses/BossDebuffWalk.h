#pragma once

#include "game/battle/bosses/BossWalk.h"

namespace critters {

// A boss with ten armor points. Each restores a share of its health every second, and each debuff that it receives
// removes one.
class BossDebuffWalk : public BossWalk {
public:
	static constexpr std::int32_t BaseArmorPoints = 10;
	static constexpr float StatPerArmorPointMultiplier = 0.0125f;

	TemplateRef armorPointVisualPrefab; // shows one armor point on the boss's health bar

	std::int32_t armorPoints() const { return armorPoints_; }

	void CheckBattleStart() override;
	void OnStatReceived(CharacterStat stat, CharacterWalk* causer, float value) override;
	void ApplyRegeneration() override;
	void List(Members& m) override;

private:
	void SetupBossArmorPoints();

	std::int32_t armorPoints_ = 0;
	float regenerationPerArmorPoint = 0;
};

} // namespace critters
