#pragma once

#include "game/battle/bosses/BossWalk.h"

namespace critters {

// A boss that charges a powerful attack every few seconds. If the party takes a fifth of its health off meanwhile, the
// attack is interrupted and the boss stunned.
class BossIceCavesWalk : public BossWalk {
public:
	static constexpr float ChargingDuration = 4;
	static constexpr float ChargingHpPercentageValue = 0.2f;
	static constexpr float ChargingCooldown = 5.1f;

	Ref<ParticleSystem> chargingVfx;

	bool isCharging() const { return isCharging_; }
	void TriggerStartChargingSkill();
	void TriggerEndChargingSkill();

	void CheckBattleStart() override;
	void Simulate() override;
	void HandleCooldowns() override;
	void List(Members& m) override;
	void ListOperations(Operations& operations) override;
	void OnCreated() override;

private:
	Skill FindPassive(std::string_view skillId) const;
	void StartCharging();
	void UpdateCharging();
	void EndCharging();

	Skill initialChargingSkill;
	Skill endChargingSkill;
	bool battleStarted = false;
	bool isCharging_ = false;
	float timer = 0;         // since the last charge ended
	float chargingTimer = 0; // until the attack
	float hpToReach = 0;
};

} // namespace critters
