/*
 * Runs a cycle of waiting and charging on top of the normal boss simulation. Simulate counts the
 * wait, starts a charge and then hands each tick to UpdateCharging, which ends it by interruption
 * or by the attack. Both endings, and the end of fighting, go through EndCharging, which restores
 * the animation and the health bar. CheckBattleStart has to find both passive skills first, or the
 * boss never charges.
 */
#include "game/battle/bosses/BossIceCavesWalk.h"

#include "game/battle/fighters/FighterAnimation.h"
#include "game/battle/simulation/GameplaySimulator.h"
#include "game/logging/AppLogger.h"
#include "game/skills/CharacterSkillInformation.h"
#include "game/skills/NewSkillHandler.h"
#include "velmora/engine/motion/Animator.h"
#include "velmora/engine/motion/ParticleSystem.h"

namespace critters {

namespace {

constexpr std::int32_t InterruptedStunSeconds = 2;

} // namespace

void BossIceCavesWalk::List(Members& m) {
	BossWalk::List(m);
	m("chargingVfx", chargingVfx);
}

void BossIceCavesWalk::ListOperations(Operations& operations) {
	BossWalk::ListOperations(operations);
	// These names let the two skills be triggered from outside by name, so they must match
	// whatever refers to them.
	operations("TriggerStartChargingSkill", this, &BossIceCavesWalk::TriggerStartChargingSkill);
	operations("TriggerEndChargingSkill", this, &BossIceCavesWalk::TriggerEndChargingSkill);
}

void BossIceCavesWalk::OnCreated() { chargingVfx->Stop(); }

// Looks a passive skill up by its id and gives null when the boss has none, which CheckBattleStart
// and the two triggers test for.
CharacterWalk::Skill BossIceCavesWalk::FindPassive(std::string_view skillId) const {
	const auto found = std::ranges::find(passiveSkills(), skillId, &NewSkillHandler::skillId);
	return found == passiveSkills().end() ? nullptr : *found;
}

void BossIceCavesWalk::CheckBattleStart() {
	BossWalk::CheckBattleStart();
	initialChargingSkill = FindPassive("db_ice_caves_initial_charging");
	endChargingSkill = FindPassive("db_ice_caves_end_charging");
	CleanHpThreshold(currentHp());
	battleStarted = initialChargingSkill && endChargingSkill;
	if (!battleStarted) AppLogger::Error("Initial charging skill or end charging skill not found");
}

void BossIceCavesWalk::Simulate() {
	BossWalk::Simulate();
	// The base simulation runs first and can change the boss's state, so its existence is checked
	// afterwards.
	if (!battleStarted || !exists()) return;
	if (!isFighting()) {
		if (isCharging_) EndCharging();
		return;
	}
	if (isCharging_) return UpdateCharging();
	// The timer stands still during a charge and outside a fight. A charge that runs its full 4
	// seconds is therefore followed by 5.1 seconds of waiting, about 9.1 seconds from one start to
	// the next.
	timer += GameplaySimulator::tickDeltaTime();
	if (timer < ChargingCooldown) return;
	timer = 0;
	StartCharging();
}

void BossIceCavesWalk::HandleCooldowns() {
	// The base cooldown handling is skipped for the whole charge.
	if (!isCharging_) BossWalk::HandleCooldowns();
}

void BossIceCavesWalk::TriggerStartChargingSkill() {
	if (initialChargingSkill) CustomPerformSkill(initialChargingSkill);
}

void BossIceCavesWalk::TriggerEndChargingSkill() {
	if (endChargingSkill) CustomPerformSkill(endChargingSkill);
}

void BossIceCavesWalk::StartCharging() {
	// The threshold is a share of the HP stat, not of the present health. With a stat of 1000 and
	// 700 health left, the party must take off 200, so hpToReach is 500.
	const float chargingHpThreshold = BattleStat(CharacterStat::HP) * ChargingHpPercentageValue;
	SetupeHpThreshold(currentHp(), chargingHpThreshold);
	chargingTimer = ChargingDuration;
	isCharging_ = true;
	hpToReach = currentHp() - chargingHpThreshold;
	TriggerStartChargingSkill();
	chargingVfx->Play();
	animator->SetBool(FighterAnimation::Charging, true);
}

void BossIceCavesWalk::UpdateCharging() {
	chargingTimer -= GameplaySimulator::tickDeltaTime();
	// Health is tested before the timer, so damage in the last tick still prevents the attack.
	// Landing exactly on hpToReach does not interrupt; the health must fall below it.
	if (currentHp() < hpToReach) {
		EndCharging();
		constexpr std::int32_t seconds = InterruptedStunSeconds;
		UpdateStat(CharacterStat::Stun, seconds, seconds, seconds, false, this);
	} else if (chargingTimer <= 0) {
		TriggerEndChargingSkill();
		EndCharging();
	}
}

// Shared by each way a charge can end. Clearing the flag lets cooldowns and the wait for the next
// charge run again.
void BossIceCavesWalk::EndCharging() {
	isCharging_ = false;
	chargingVfx->Stop();
	animator->SetBool(FighterAnimation::Charging, false);
	SetSkillsToCooldown(false);
	CleanHpThreshold(currentHp());
}

} // namespace critters
