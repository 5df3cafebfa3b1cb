/*
 * Joins a critter's saved skill with the shared data of that skill, and holds the assets and the
 * cooldown of this one live skill. The constructor finds the data by the saved id and starts to
 * load the assets at once. Each handle is also registered with disposables, so Dispose releases
 * them together. The rank is read from the saved skill at each call, so a new rank changes the
 * values without a new handler.
 */
#include "game/skills/NewSkillHandler.h"

#include "game/logging/AppLogger.h"
#include "game/skills/CharacterSkillRepository.h"
#include "game/tables/SafeValue.h"
#include "velmora/engine/scene/Templates.h"

#include <algorithm>

namespace critters {

// The lookup needs this->, because the parameter of the same name has already been moved from. It
// also relies on skillInstance being declared before information_, as members are initialized in
// the order of declaration.
NewSkillHandler::NewSkillHandler(
	std::shared_ptr<ICharacterSkillInstance> skillInstance, const CharacterSkillRepository& skillRepository)
	: skillInstance(std::move(skillInstance)), information_(skillRepository.skills.At(this->skillInstance->skillId())) {
	disposables.AddPart(changed);
	LoadResources(skillRepository);
}

void NewSkillHandler::LoadResources(const CharacterSkillRepository& skillRepository) {
	const CharacterSkillInformation& skill = *information_;
	// A missing icon is logged with the skill's id but is not fatal: icon stays null, and
	// WaitUntilIconIsLoaded then completes without waiting.
	if (skill.icon.sprite.empty()) {
		AppLogger::Error(skill.id);
	} else {
		icon = Make<SpriteAddressableHandler>(skill.icon);
		disposables.Add(icon);
	}
	Load(hitSoundHandle, skill.hitSound);
	Load(anticipationSoundHandle, skill.anticipationSound);
	Load(castHandle, skill.castVFXPrefab);
	Load(projectileHandle, skill.projectilePrefab);
	Load(areaHandle, skill.fieldEffectPrefab);
	Load(hitHandle, skill.hitVFXPrefab);
	Load(hitEnemyHandle, skill.hitEnemyVFXPrefab);
	// The key is the skill's exact combination of traits: a precast for Fire is not found for a
	// skill with Fire and Water.
	const std::shared_ptr<SkillPrecast>* precast = skillRepository.precastMap.Find(skill.traits);
	if (precast) Load(precastHandle, (*precast)->precastPrefab);
}

template<class T>
void NewSkillHandler::Load(Handle<T>& handle, const AssetKey& address) {
	// An empty address means that the skill has no such asset. The handle stays null, and AssetOf
	// passes that on as a null asset.
	if (address.empty()) return;
	handle = AssetHandle<T>::Load(address);
	disposables.Add(handle);
}

// The cooldown from the data, before SetOnCooldown applies its multipliers and minimum.
float NewSkillHandler::cooldown() const { return GetSafeValue(information_->cooldownPerRank, skillRank()); }
float NewSkillHandler::baseValue() const { return GetSafeValue(information_->baseValuePerRank, skillRank()); }
float NewSkillHandler::baseAOEValue() const { return GetSafeValue(information_->aoeValuePerRank, skillRank()); }

float NewSkillHandler::skillAccuracy() const {
	return GetSafeValue(information_->statusAccuracyPercentagePerRank, skillRank());
}

float NewSkillHandler::skillProcChance() const {
	return GetSafeValue(information_->statusProcChancePerRank, skillRank());
}

// The value as stored, without the conversion to hundredths that SkillDescriptionHelper makes for
// its texts.
float NewSkillHandler::temporaryStatValue() const {
	return GetSafeValue(information_->temporaryStatValuePerRank, skillRank());
}

float NewSkillHandler::aditionalTemporaryStatValue() const {
	return GetSafeValue(information_->additionalTemporaryStatValuePerRank, skillRank());
}

float NewSkillHandler::GetSkillAttributeValue(CharacterStat stat, const ICharacterStatsProvider* critter) {
	return SkillDescriptionHelper::GetSkillAttributeValue(stat, critter);
}

std::string NewSkillHandler::GetSkillValue(
	SkillDescriptionGetFrom getFrom, const ICharacterStatsProvider* caster, bool isAdditionalTempStat) const {
	return SkillDescriptionHelper::GetSkillValue(*information_, skillRank(), getFrom, caster, isAdditionalTempStat);
}

std::string NewSkillHandler::GetSkillDescription(SkillDescriptionGetFrom getFrom, bool isAdditionalTempStat) const {
	return SkillDescriptionHelper::GetSkillDescription(*information_, skillRank(), getFrom, isAdditionalTempStat);
}

void NewSkillHandler::SetOnCooldown(float multiplier, float speedMultiplier, float minimumCooldown) {
	if (!isPurchased()) return;
	// Both fields start equal, so the timer divided by the total is the share that remains. The
	// minimum applies after the multipliers: a cooldown of 8 with 0.5 and 0.5 gives 2, which a
	// minimum of 3 raises to 3.
	cooldownTimer = totalCooldown = std::max(minimumCooldown, cooldown() * multiplier * speedMultiplier);
}

Task<> NewSkillHandler::WaitUntilIconIsLoaded(CancellationToken token) {
	if (icon) co_await icon->UntilIsLoadedOrThrow(token);
}

void NewSkillHandler::Dispose() { disposables.Dispose(); }

} // namespace critters
