/*
 * Binds a skill's data to its named columns and answers questions about it, such as its flags, the
 * positions it reaches and its texts. List ties each field to a column name and, where needed, to
 * a converter; the other methods only read the fields. The free functions work on the same flags:
 * one maps a change of a stat to the trigger it raises, which can then be looked up with Has, and
 * the other singles out a few triggers.
 */
#include "game/skills/CharacterSkillInformation.h"

#include "game/tables/SheetConverters.h"
#include "velmora/base/records/Members.h"
#include "velmora/platform/localization/Localizer.h"

#include <algorithm>

namespace critters {

bool CharacterSkillInformation::Has(CharacterSkillFlags flag) const {
	// The flags are a list, so this searches it instead of testing bits. An empty list gives
	// false, so a skill without flags is neither passive nor a heal.
	return std::ranges::find(skillFlags, flag) != skillFlags.end();
}

Vector3 CharacterSkillInformation::ProjectileOffsetPosition(bool ally) const {
	// Only x changes its sign: an offset of (2, 1, 0) becomes (-2, 1, 0) for an enemy.
	return ally ? projectileOffset : Vector3(-projectileOffset.x, projectileOffset.y, projectileOffset.z);
}

std::vector<std::int32_t> CharacterSkillInformation::GetTargetPositions() const {
	std::vector<std::int32_t> positions;
	for (std::int32_t position = 0; position <= 8; ++position) {
		// The data gives positions relative to the middle, from -4 to 4, so an entry of -1 yields
		// position 3. Looping over the positions instead of the entries makes the result ascending
		// and free of duplicates, and leaves out entries beyond the range, such as 5.
		if (std::ranges::find(positionalTargets, position - 4) != positionalTargets.end()) {
			positions.push_back(position);
		}
	}
	return positions;
}

CharacterSkillFlags GetTriggerFromStat(CharacterStat stat, bool applying, bool positiveValue) {
	using enum CharacterSkillFlags;
	// Applying a negative value takes the same branch as receiving one: Burn with applying true
	// and positiveValue false gives TriggerOnReceiveBurn.
	const bool isApplied = applying && positiveValue;
	switch (stat) {
	case CharacterStat::Burn: return isApplied ? TriggerOnApplyBurn : TriggerOnReceiveBurn;
	// Regeneration has a trigger only on the receiving side and Doom only on the applying side;
	// the other side gets None.
	case CharacterStat::Regeneration: return isApplied ? None : TriggerOnReceiveRegen;
	case CharacterStat::Poison: return isApplied ? TriggerOnApplyPoison : TriggerOnReceivePoison;
	case CharacterStat::Doom: return isApplied ? TriggerOnApplyDoom : None;
	default: return None;
	}
}

bool IsTriggerOncePerBattle(CharacterSkillFlags flag) {
	using enum CharacterSkillFlags;
	// Health thresholds and the last enemy standing are the whole set. Other triggers give false,
	// even TriggerOnBattleStarted.
	return flag == TriggerOn50Hp || flag == TriggerOn75Hp || flag == TriggerOn25Hp ||
		flag == TriggerOnLastEnemyStanding;
}

std::string CharacterSkillInformation::LocalizedDescriptionString() const {
	return Localizer::Localize(Description()).text();
}

std::string CharacterSkillInformation::LocalizedRange() const {
	// The passive check comes first, so the rangeAvailability of a passive skill is not translated
	// at all.
	return isPassive() ? "-" : Localizer::Localize(ToLocalizationKey(rangeAvailability)).text();
}

void CharacterSkillInformation::List(Members& m) {
	// A chained call such as Through belongs to the column named just before it, so it has to stay
	// directly behind that column. The strings are the names in the data: a field can be renamed
	// freely, a string only together with the data.
	m("Id", id)("Enabled", enabled).Through(Enabled)("CanBeLearned", canBeLearned).Through(Enabled);
	m("DamagePercentageOverMaxHp", damagePercentageOverMaxHp).Through(StringToFloat);
	m("ExecutionCount", executionCount).Through(StringToByte);
	m("AOELifetime", aoeLifetime).Through(StringToFloat)("AOETick", aoeTick).Through(StringToFloat);
	m("BlastRadius", blastRadius).Through(StringToFloat);
	m("EnemyDamageMultiplier", enemyDamageMultiplier).Through(StringToFloat);
	m("BossDamageMultiplier", bossDamageMultiplier).Through(StringToFloat);
	m("EnemyCooldownMultiplier", enemyCooldownMultiplier).Through(StringToFloat);
	m("BossCooldownMultiplier", bossCooldownMultiplier).Through(StringToFloat);
	// skillFlags is a vector and not a mask, so it needs StringFlagsList, while the masks below
	// are bound with StringFlags.
	m("Rarity", rarity).SafeStringEnum()("SkillFlags", skillFlags).StringFlagsList();
	m("RangeAvailability", rangeAvailability).StringFlags()("RoleAvailability", roleAvailability).StringFlags();
	m("Traits", traits).StringFlags()("GetStatsFrom", getStatsFrom).SafeStringEnum();
	// statsMask is the stat that the skill's hit scales with, see ScalingStatOf. The two
	// GetStatUsed columns below have the same role for the temporary stats.
	m("StatsMask", statsMask).StringFlags()("Target", target).StringFlags()("Range", range).Through(StringToFloat);
	m("PositionalTargets", positionalTargets).Through(StringToIntArray)("BonusStats", bonusStats).StringFlags();
	m("CooldownPerRank", cooldownPerRank).Through(StringToFloatArray);
	m("BaseValuePerRank", baseValuePerRank).Through(StringToFloatArray);
	m("AOEValuePerRank", aoeValuePerRank).Through(StringToFloatArray);
	m("StatusAccuracyPercentagePerRank", statusAccuracyPercentagePerRank).Through(StringToFloatArray);
	m("StatusProcChancePerRank", statusProcChancePerRank).Through(StringToFloatArray);
	m("PassiveProcChancePerRank", passiveProcChancePerRank).Through(StringToFloatArray);
	m("BonusStatsPerRank", bonusStatsPerRank).Through(StringToFloatArray);

	m("ConditionToApplyTemporaryStat", conditionToApplyTemporaryStat).SafeStringEnum();
	m("TemporaryStat", temporaryStat).StringFlags();
	// If the temporary stat is no percentage and scales with another stat, these values are shares
	// of that stat: 0.5 means half of it.
	m("TemporaryStatValuePerRank", temporaryStatValuePerRank).Through(StringToFloatArray);
	m("GetStatUsedToApplyTemporary", getStatUsedToApplyTemporary).StringFlags();
	m("ConditionToApplyAdditionalTemporaryStat", conditionToApplyAdditionalTemporaryStat).SafeStringEnum();
	m("AdditionalTemporaryStat", additionalTemporaryStat).StringFlags();
	m("AdditionalTemporaryStatValuePerRank", additionalTemporaryStatValuePerRank).Through(StringToFloatArray);
	m("GetStatUsedToApplyAdditionalTemporary", getStatUsedToApplyAdditionalTemporary).StringFlags();
	m("PushDistanceOnHit", pushDistanceOnHit).Through(StringToFloat);
	m("ApplyToSelf", applyToSelf)("ProjectileSpeed", projectileSpeed);

	m("Icon", icon)("HitSound", hitSound)("AnticipationSound", anticipationSound);
	m("AnticipationAnimation", anticipationAnimation)("AnticipationTime", anticipationTime)("CastOffset", castOffset);
	m("CastVFXPrefab", castVFXPrefab)("VFXRotatingMode", vfxRotatingMode)("CastVFXAnchor", castVFXAnchor);
	m("CastVFXOffset", castVFXOffset)("ProjectilePrefab", projectilePrefab);
	m("ProjectileAnchor", projectileAnchor)("ProjectileOffset", projectileOffset);
	m("FieldEffectPrefab", fieldEffectPrefab)("FieldEffectAnchor", fieldEffectAnchor);
	m("FieldEffectOffset", fieldEffectOffset);
	m("HitVFXPrefab", hitVFXPrefab)("HitEnemyVFXPrefab", hitEnemyVFXPrefab)("HitVFXAnchor", hitVFXAnchor);
	m("HitVFXOffset", hitVFXOffset)("HitVFXRotatingMode", hitVFXRotatingMode);
	// These texts are stored with the skill itself, whereas LocalizedDescriptionString looks its
	// text up by key.
	m("LocalizedName", localizedSkillName)("LocalizedDescription", localizedSkillDescription);
}

} // namespace critters
