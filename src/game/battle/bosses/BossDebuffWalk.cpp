/*
 * Gives the boss a stock of armor points that feed its regeneration. The battle start fills the
 * stock and adds the matching regeneration stat. Each harmful stat change then takes one point and
 * its share of that stat away, and events report both the setup and each loss.
 */
#include "game/battle/bosses/BossDebuffWalk.h"

#include "game/events/BossBattleEvents.h"
#include "velmora/base/text/Numbers.h"

namespace critters {

void BossDebuffWalk::List(Members& m) {
	BossWalk::List(m);
	m("armorPointVisualPrefab", armorPointVisualPrefab);
}

void BossDebuffWalk::CheckBattleStart() {
	BossWalk::CheckBattleStart();
	SetupBossArmorPoints();
}

void BossDebuffWalk::SetupBossArmorPoints() {
	armorPoints_ = BaseArmorPoints;
	// The share is fixed here from the HP stat at battle start, so each later removal subtracts
	// exactly what was added. With 8000 HP a point gives 100, and ten give 1000.
	regenerationPerArmorPoint = BattleStat(CharacterStat::HP) * StatPerArmorPointMultiplier;
	UpdateStat(CharacterStat::Regeneration, regenerationPerArmorPoint * BaseArmorPoints);
	BossBattleEvents::TriggerBossArmorPointsSetup(armorPointVisualPrefab.Get(), armorPoints_);
}

void BossDebuffWalk::OnStatReceived(CharacterStat stat, CharacterWalk* causer, float value) {
	BossWalk::OnStatReceived(stat, causer, value);
	// Buffs cost nothing, and at zero points further debuffs leave the regeneration alone.
	if (IsBuff(stat, value) || armorPoints_ <= 0) return;
	--armorPoints_;
	UpdateStat(CharacterStat::Regeneration, -regenerationPerArmorPoint);
	BossBattleEvents::TriggerBossArmorPointRemoved(1);
}

// The boss's regeneration does not wear off, unlike that of other fighters.
void BossDebuffWalk::ApplyRegeneration() {
	const std::int32_t regeneration = CutToWhole(BattleStat(CharacterStat::Regeneration));
	if (regeneration > 0) ChangeHealth(-regeneration, nullptr, this, DamageType::Regeneration, false);
}

} // namespace critters
