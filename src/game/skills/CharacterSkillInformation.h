#pragma once

#include "game/critters/CharacterRange.h"
#include "game/critters/CharacterRole.h"
#include "game/critters/CharacterStat.h"
#include "game/critters/Traits.h"
#include "game/rules/Rarity.h"
#include "game/skills/CharacterConditionToApplyStat.h"
#include "game/skills/CharacterSkillFlags.h"
#include "game/skills/LocalizedSkillString.h"
#include "game/skills/StatsOrigin.h"
#include "game/skills/TargetType.h"
#include "velmora/base/collections/Array.h"
#include "velmora/engine/assets/AssetKey.h"
#include "velmora/engine/math/Geometry.h"

#include <string>
#include <vector>

namespace critters {

// The orientation of a visual effect.
ENUM(SkillRotatingMode, Undefined, None, LookAt, RotateYTowards);

// Where a visual effect starts.
ENUM(VFXAnchor, Undefined, CasterAttackPosition, CasterCenter, CasterFeet, TargetCenter, TargetFeet, Zero);

// The data of one skill: who can learn it, what it does, and its visual and sound effects. Lists with values per rank
// start at rank 0.
struct CharacterSkillInformation {
	std::string id;
	bool enabled = false;
	bool canBeLearned = false;
	float damagePercentageOverMaxHp = 0;
	std::uint8_t executionCount = 0;
	float aoeLifetime = 0;
	float aoeTick = 0;
	float blastRadius = 1;
	float enemyDamageMultiplier = 0;
	float bossDamageMultiplier = 0;
	float enemyCooldownMultiplier = 0;
	float bossCooldownMultiplier = 0;
	Rarity rarity{};
	std::vector<CharacterSkillFlags> skillFlags;
	CharacterRange rangeAvailability{};
	CharacterRole roleAvailability{};
	Traits traits{};
	StatsOrigin getStatsFrom{};
	CharacterStat statsMask{};
	TargetType target{};
	float range = 0;
	Array<std::int32_t> positionalTargets;
	CharacterStat bonusStats{};
	Array<float> cooldownPerRank;
	Array<float> baseValuePerRank;
	Array<float> aoeValuePerRank;
	Array<float> statusAccuracyPercentagePerRank;
	Array<float> statusProcChancePerRank;
	Array<float> passiveProcChancePerRank;
	Array<float> bonusStatsPerRank;

	// The temporary stats that a hit applies: a first and an optional second one.
	CharacterConditionToApplyStat conditionToApplyTemporaryStat{};
	CharacterStat temporaryStat{};
	Array<float> temporaryStatValuePerRank;
	CharacterStat getStatUsedToApplyTemporary{};
	CharacterConditionToApplyStat conditionToApplyAdditionalTemporaryStat{};
	CharacterStat additionalTemporaryStat{};
	Array<float> additionalTemporaryStatValuePerRank;
	CharacterStat getStatUsedToApplyAdditionalTemporary{};

	float pushDistanceOnHit = 0;
	bool applyToSelf = false;
	float projectileSpeed = 0;

	AtlasSprite icon;
	AssetKey hitSound;
	AssetKey anticipationSound;
	std::string anticipationAnimation;
	float anticipationTime = 0.45f;
	float castOffset = 0;
	AssetKey castVFXPrefab;
	SkillRotatingMode vfxRotatingMode = SkillRotatingMode::None;
	VFXAnchor castVFXAnchor = VFXAnchor::CasterAttackPosition;
	Vector3 castVFXOffset;
	AssetKey projectilePrefab;
	VFXAnchor projectileAnchor = VFXAnchor::CasterAttackPosition;
	Vector3 projectileOffset;
	AssetKey fieldEffectPrefab;
	VFXAnchor fieldEffectAnchor = VFXAnchor::TargetFeet;
	Vector3 fieldEffectOffset;
	AssetKey hitVFXPrefab;
	AssetKey hitEnemyVFXPrefab;
	VFXAnchor hitVFXAnchor = VFXAnchor::TargetCenter;
	Vector3 hitVFXOffset;
	SkillRotatingMode hitVFXRotatingMode = SkillRotatingMode::None;

	LocalizedSkillString localizedSkillName;
	LocalizedSkillString localizedSkillDescription;

	// Localization keys.
	std::string Name() const { return "skill_" + id + "_name"; }
	std::string Description() const { return "skill_" + id + "_description"; }
	std::string DescriptionKey() const { return id + "_description"; }
	// The description in the player's language.
	std::string LocalizedDescriptionString() const;
	// "-" for a passive skill, which needs no target in reach.
	std::string LocalizedRange() const;
	const std::string& ToText() const { return id; }

	bool Has(CharacterSkillFlags flag) const;
	bool isHeal() const { return Has(CharacterSkillFlags::IsHeal); }
	bool isPassive() const { return Has(CharacterSkillFlags::IsPassive); }
	bool isBuff() const { return Has(CharacterSkillFlags::IsBuff); }
	bool silentTrigger() const { return Has(CharacterSkillFlags::SilentTrigger); }
	bool appliesPersistentStatus() const { return Has(CharacterSkillFlags::AppliesPersistentStatus); }
	bool projectileHasParabolicTravel() const { return Has(CharacterSkillFlags::ParabolicTravel); }
	bool startCharged() const { return Has(CharacterSkillFlags::StartCharged); }

	// The offset is mirrored for enemies.
	Vector3 ProjectileOffsetPosition(bool ally) const;
	// The positions in a formation that the skill reaches, from 0 to 8. Position 4 is the middle.
	std::vector<std::int32_t> GetTargetPositions() const;

	void List(Members& m);
};

// The trigger for a change of a temporary stat, either for the fighter who applies it or for the one who receives it.
// Only positive values count as applied.
CharacterSkillFlags GetTriggerFromStat(CharacterStat stat, bool applying, bool positiveValue);
bool IsTriggerOncePerBattle(CharacterSkillFlags flag);

} // namespace critters
