/*
 * Keeps the dex state in two storages, one for species and one for badges, with a running score
 * and three reward flags. SetCache and SetBadgeCache load the storages by cloning; afterwards, a
 * capture, a badge score or a collected reward changes an entry in place and then recomputes the
 * flag of its side and the combined flag. The score is summed in full on loading and raised by the
 * difference on a new capture.
 */
#include "game/dex/DexCache.h"

#include "game/badges/BadgeDexEntry.h"
#include "game/badges/BadgeRepository.h"
#include "game/critters/CharacterInformation.h"
#include "game/critters/CharacterRepository.h"
#include "game/data/Economy.h"
#include "game/dex/CritterDexEntry.h"
#include "game/save/storages/BadgeDexStorage.h"
#include "game/save/storages/CritterDexStorage.h"
#include "velmora/base/Exception.h"
#include "velmora/base/text/Format.h"

namespace critters {

namespace {

// Two separate tests, because a defined value may still be neither baby nor adult. Callers run
// this first, so a bad age throws before an entry is created or changed.
void CheckAge(CharacterAge age) {
	if (!IsDefined(age)) throw ArgumentException("Age cannot be undefined");
	if (!IsBaby(age) && !IsAdult(age)) throw ArgumentException(Format("age: {0} is out of range", age));
}

} // namespace

DexCache::DexCache(const BadgeRepository& badgeRepository)
	: badgeRepository(badgeRepository),
	  critters(std::make_shared<CritterDexStorage>()),
	  badges(std::make_shared<BadgeDexStorage>()) {
	DisposeWithCache(score_, anyRewardWaits, critterRewardWaits, badgeRewardWaits);
}

void DexCache::SetCache(
	const Economy& economy, const CharacterRepository& characterRepository, const CritterDexStorage& dexStorage) {
	// The previous storage is released here, so a reference obtained from cacheData() must not be
	// kept across this call.
	critters = dexStorage.Clone();
	std::int64_t total = 0;
	for (const auto& [id, entry] : critters->entries) {
		if (!entry) critters->GetEntry(id);
		if (const auto* species = characterRepository.characters.Find(id)) {
			// The flags add up as 0 or 1. With a dex score of 10, baby and adult give 20, baby
			// alone 10. An id without a species in the repository adds nothing.
			total += (entry->babyCaptured + entry->adultCaptured) * economy.GetDexScore((*species)->rarity);
		}
	}
	EvaluateCritterRewards();
	score_.Set(total);
}

const DexCache::CritterEntries& DexCache::cacheData() const { return critters->entries; }

bool DexCache::IsCaught(const std::string& id, CharacterAge age) const {
	CheckAge(age);
	return critters->Captured(id, age);
}

bool DexCache::IsRewardCollected(const std::string& id, CharacterAge age) const {
	CheckAge(age);
	const auto entry = critters->GetEntry(id);
	return IsBaby(age) ? entry->babyRewardCollected : entry->adultRewardCollected;
}

bool DexCache::IsDiscovered(const std::string& id) const { return critters->GetEntry(id)->discovered; }

void DexCache::Discover(const std::string& id) { critters->GetEntry(id)->discovered = true; }

bool DexCache::AddCritter(const std::string& id, CharacterAge age, Rarity characterRarity, const Economy& economy) {
	CheckAge(age);
	Discover(id);
	const auto entry = critters->GetEntry(id);
	// The exchange sets the flag and yields its old value, so a second capture at the same age
	// returns false and leaves the score alone. The ages are separate: catching the adult after
	// the baby is new and scores again.
	const bool isNew = !std::exchange(IsBaby(age) ? entry->babyCaptured : entry->adultCaptured, true);
	if (isNew) score_.Set(score_.value() + economy.GetDexScore(characterRarity));
	EvaluateCritterRewards();
	return isNew;
}

void DexCache::AddCritters(const std::vector<std::string>& ids, CharacterAge age, const CharacterRepository& repository,
	const Economy& economy) {
	for (const std::string& id : ids) {
		if (const auto* species = repository.characters.Find(id)) AddCritter(id, age, (*species)->rarity, economy);
	}
}

void DexCache::CollectReward(const std::string& id, CharacterAge age) {
	CheckAge(age);
	const auto entry = critters->GetEntry(id);
	(IsBaby(age) ? entry->babyRewardCollected : entry->adultRewardCollected) = true;
	EvaluateCritterRewards();
}

void DexCache::EvaluateCritterRewards() {
	critterRewardWaits.Set(critters->HasAnyRewardToCollect());
	// The critter flag must be set first, because the combined flag reads it. With no critter
	// reward left but a badge reward waiting, the result stays true.
	anyRewardWaits.Set(critterRewardWaits.value() || badgeRewardWaits.value());
}

void DexCache::SetBadgeCache(const BadgeDexStorage& badgeDexStorage) {
	badges = badgeDexStorage.Clone();
	for (const auto& [id, entry] : badges->entries) {
		if (!entry) badges->GetEntry(id);
	}
	EvaluateBadgeRewards();
}

const DexCache::BadgeEntries& DexCache::badgeCacheData() const { return badges->entries; }

std::shared_ptr<BadgeDexEntry> DexCache::GetBadgeEntry(const std::string& badgeId) const {
	return badges->GetEntry(badgeId);
}

bool DexCache::IsBadgeUnlocked(const std::string& badgeId) const {
	const auto badge = badgeRepository.Find(badgeId);
	// A negative index means that no tier is reached yet; index 0 is the first tier. An unknown
	// badge counts as locked.
	return badge && GetBadgeEntry(badgeId)->GetCurrentTierIndex(badge.get()) >= 0;
}

bool DexCache::IsBadgeRewardCollected(const std::string& badgeId) const {
	const auto badge = badgeRepository.Find(badgeId);
	return badge && GetBadgeEntry(badgeId)->AreAllTierRewardsCollected(badge.get());
}

void DexCache::AddBadgeScore(const std::string& badgeId, std::int32_t scoreToAdd) {
	SetBadgeScore(badgeId, GetBadgeEntry(badgeId)->currentScore + scoreToAdd);
}

void DexCache::SetBadgeScore(const std::string& badgeId, std::int32_t score) {
	GetBadgeEntry(badgeId)->currentScore = score;
	EvaluateBadgeRewards();
}

void DexCache::CollectBadgeReward(const std::string& badgeId, std::int32_t tierIndex) {
	GetBadgeEntry(badgeId)->CollectTierReward(tierIndex);
	EvaluateBadgeRewards();
}

void DexCache::CollectBadgeReward(const std::string& badgeId) {
	const auto badge = badgeRepository.Find(badgeId);
	if (!badge) return;
	const std::int32_t tier = GetBadgeEntry(badgeId)->GetNextUncollectedTier(badge.get());
	// A negative tier means that nothing is left to collect, so no reward is marked.
	if (tier >= 0) CollectBadgeReward(badgeId, tier);
}

void DexCache::EvaluateBadgeRewards() {
	badgeRewardWaits.Set(badges->HasAnyRewardToCollect(&badgeRepository));
	anyRewardWaits.Set(critterRewardWaits.value() || badgeRewardWaits.value());
}

void DexCache::SetCharacterFoundInArea(const std::string& characterId, std::shared_ptr<const AreaData> areaData) {
	// TryAdd keeps the area stored first, so the order in which areas are registered decides which
	// one is reported.
	characterToAreaDataMap.TryAdd(characterId, std::move(areaData));
}

std::shared_ptr<const AreaData> DexCache::GetCharacterFoundArea(const std::string& critterId) const {
	return characterToAreaDataMap.ValueOr(critterId, defaultAreaData);
}

} // namespace critters
