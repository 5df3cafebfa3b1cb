/*
 * Connects game events and player requests to the dex cache and its backend client. Event handlers
 * pick the badges whose condition fits and pass them to a score update, which changes the cache,
 * announces newly reached tiers and then sends the change to the client. Collecting is similar:
 * the cache is marked, the client is called, and a reward pack is returned without waiting for the
 * reply. Initialize must run before events are counted, and it also tells the cache where species
 * are found.
 */
#include "game/dex/DexService.h"

#include "game/badges/BadgeDexEntry.h"
#include "game/badges/BadgeRepository.h"
#include "game/badges/BadgeRules.h"
#include "game/campaign/AreaData.h"
#include "game/campaign/AreasManager.h"
#include "game/critters/CharacterInformation.h"
#include "game/critters/CharacterRepository.h"
#include "game/critters/ICharacterInstance.h"
#include "game/data/Economy.h"
#include "game/dex/IDexClient.h"
#include "game/dex/IDexWriter.h"
#include "game/events/QuestEvents.h"
#include "game/logging/AppLogger.h"
#include "game/rewards/RewardPackBuilder.h"
#include "velmora/base/text/Format.h"

namespace critters {

void DexService::Initialize() {
	disposables.Add({QuestEvents::onAreaCompleted.Bind(this, &DexService::CheckCampaignBadges),
		QuestEvents::onEnemyDefeated.Bind(this, &DexService::CheckMobKillBadges),
		QuestEvents::onDungeonVictory.Bind(this, &DexService::CheckDungeonVictoryBadges),
		QuestEvents::onCritterBreed.Bind(this, &DexService::CheckBreedBadges),
		QuestEvents::onCritterEvolved.Bind(this, &DexService::CheckCritterEvolvedBadges)});
	LoadFoundAreas();
}

void DexService::Dispose() {
	badgeAchieved.Dispose();
	BaseService::Dispose();
}

void DexService::LoadFoundAreas() {
	// Areas are compared by address below, since the cache needs the shared pointer while this
	// call returns only a reference.
	const AreaData& firstArea = areasManager.GetAreaData(AreaIndex{});
	for (const std::shared_ptr<AreaData>& area : areasManager.GetAllAreas()) {
		// A species found in several areas keeps the first one, so the result depends on the order
		// of GetAllAreas.
		for (const auto& wild : area->captureCritterPercentages) dexCache.SetCharacterFoundInArea(wild.critterId, area);
		if (area.get() == &firstArea) dexCache.SetDefaultArea(area);
	}
}

bool DexService::AddCritter(const std::string& id, CharacterAge age) {
	const auto* species = characterRepository.characters.Find(id);
	return species && dexCache.AddCritter(id, age, (*species)->rarity, economy);
}

bool DexService::AddCritter(const ICharacterInstance& critter) {
	const CharacterInformation& species = characterRepository.Item(critter.informationId());
	// The age depends on the species' rarity as well as on the critter's rank.
	return AddCritter(species.id, AgeByRank(species.rarity, critter.rank()));
}

bool DexService::Captured(const std::string& infoId, CharacterAge age) { return dexCache.Captured(infoId, age); }

std::shared_ptr<RewardPack> DexService::TryCollectReward(const std::string& critterId, CharacterAge age) {
	// The amount is read once, so the value passed along with the request and the returned pack
	// agree.
	const std::int64_t gems = economy.CritterDexReward();
	dexCache.CollectReward(critterId, age);
	ExpectKeepingCode(dexClient.CollectReward(critterId, IsBaby(age), disposeToken()), gems);
	return RewardPackBuilder().WithHardCurrency(gems).BuildPack();
}

void DexService::CheckCampaignBadges(const AreaIndex& stage) {
	for (const auto& badge : badgeRepository.GetBadgesForArea(stage)) CountOccurrence(*badge);
}

void DexService::CheckMobKillBadges() {
	// The event carries no details, so a defeated enemy counts for each badge of this type that
	// still has a tier to reach.
	for (const auto& badge : badgeRepository.GetBadgesByConditionType<MobKillCondition>()) CountOccurrence(*badge);
}

void DexService::CheckBreedBadges(const std::string& critterId) {
	const auto matches = [&](const CritterBreedCondition& condition) { return condition.Matches(critterId); };
	for (const auto& badge : badgeRepository.BadgesWhere<CritterBreedCondition>(matches)) CountOccurrence(*badge);
}

void DexService::CheckCritterEvolvedBadges(const CritterEvolution& evolution) {
	const auto matches = [&](const CritterEvolvedCondition& condition) {
		return condition.Matches(evolution.critterId, evolution.newRank);
	};
	for (const auto& badge : badgeRepository.BadgesWhere<CritterEvolvedCondition>(matches)) CountOccurrence(*badge);
}

// The score of a dungeon's badge is the highest level won there, counted from 1.
void DexService::CheckDungeonVictoryBadges(const DungeonVictory& victory) {
	const auto matches = [&](const DungeonCompletionCondition& condition) {
		return condition.Matches(victory.dungeonId);
	};
	for (const auto& badge : badgeRepository.BadgesWhere<DungeonCompletionCondition>(matches)) {
		// Levels count from 0. Winning level 4 with a score of 3 passes, as 3 <= 4, and sets 5;
		// winning it again does not, as 5 <= 4 is false. A win at a lower level therefore cannot
		// reduce the score.
		if (ScoreOf(badge->id) <= victory.level) SetBadgeScore(badge->id, victory.level + 1);
	}
}

void DexService::CountOccurrence(const BadgeInformation& badge) {
	// A badge without an entry passes too, so its first occurrence is counted.
	if (CanUnlockBadge(badge.id)) AddBadgeScore(badge.id, 1);
}

void DexService::AddBadgeScore(const std::string& badgeId, std::int32_t scoreToAdd) {
	const auto badge = badgeRepository.Find(badgeId);
	if (!badge) return;
	// Must be read before the cache changes, because AnnounceNewTiers needs the old score to tell
	// which tiers are new.
	const std::int32_t oldScore = ScoreOf(badgeId);
	dexCache.AddBadgeScore(badgeId, scoreToAdd);
	// Runs after the cache update, which creates a missing entry; AnnounceNewTiers dereferences
	// that entry without a check.
	AnnounceNewTiers(badge, oldScore);
	Expect(dexClient.AddBadgeScore(badgeId, scoreToAdd, disposeToken()));
}

void DexService::SetBadgeScore(const std::string& badgeId, std::int32_t score) {
	const auto badge = badgeRepository.Find(badgeId);
	if (!badge) return;
	const std::int32_t oldScore = ScoreOf(badgeId);
	dexCache.SetBadgeScore(badgeId, score);
	AnnounceNewTiers(badge, oldScore);
	// The client takes differences, not totals: going from 3 to 5 sends 2. An unchanged score
	// sends nothing.
	if (score != oldScore) Expect(dexClient.AddBadgeScore(badgeId, score - oldScore, disposeToken()));
}

void DexService::AnnounceNewTiers(const std::shared_ptr<BadgeInformation>& badge, std::int32_t oldScore) {
	// One increase can pass several tiers, and each tier returned here gets its own event.
	for (const std::int32_t tier : BadgeRules::RecordNewTiers(*badge, *FindEntry(badge->id), oldScore)) {
		badgeAchieved.Trigger({badge, tier});
	}
}

bool DexService::CanUnlockBadge(const std::string& badgeId) const {
	const auto badge = badgeRepository.Find(badgeId);
	const auto entry = FindEntry(badgeId);
	return badge && !(entry && entry->AreAllTiersAchieved(badge.get()));
}

bool DexService::CanCollectBadge(const std::string& badgeId) const {
	const auto entry = FindEntry(badgeId);
	return entry && entry->GetNextUncollectedTier(badgeRepository.Find(badgeId).get()) >= 0;
}

bool DexService::CanCollectBadgeTier(const std::string& badgeId, std::int32_t tierIndex) const {
	const auto entry = FindEntry(badgeId);
	return entry && entry->IsTierAchieved(tierIndex, badgeRepository.Find(badgeId).get()) &&
		!entry->IsTierRewardCollected(tierIndex);
}

std::shared_ptr<RewardPack> DexService::TryCollectBadgeTierReward(const std::string& badgeId, std::int32_t tierIndex) {
	const auto badge = badgeRepository.Find(badgeId);
	const BadgeTierInfo* tier = badge ? badge->GetTier(tierIndex) : nullptr;
	// A missing badge and a missing tier both end up as a null tier; the badge pointer then
	// selects the log message. Nothing is marked or sent.
	if (!tier) {
		AppLogger::Error(badge ? Format("Invalid tier index {0} for badge: {1}", tierIndex, badgeId)
							   : "Badge not found in repository: " + badgeId);
		return nullptr;
	}
	dexCache.CollectBadgeReward(badge->id, tierIndex);
	ExpectSuccess(dexClient.CollectBadgeReward(badge->id, tierIndex, disposeToken()));
	return BadgeRules::RewardOf(*tier, economy);
}

std::shared_ptr<RewardPack> DexService::TryCollectBadgeReward(const std::string& badgeId) {
	const auto badge = badgeRepository.Find(badgeId);
	const auto entry = FindEntry(badgeId);
	if (!badge || !entry) {
		AppLogger::Error((badge ? "Badge entry not found in cache: " : "Badge not found in repository: ") + badgeId);
		return nullptr;
	}
	const std::int32_t tierIndex = entry->GetNextUncollectedTier(badge.get());
	// The tier version marks the cache and calls the client, so this method must not do either
	// itself.
	if (tierIndex >= 0) return TryCollectBadgeTierReward(badgeId, tierIndex);
	AppLogger::Warn("No uncollected tiers for badge: " + badgeId);
	return nullptr;
}

std::shared_ptr<BadgeDexEntry> DexService::FindEntry(const std::string& badgeId) const {
	return dexCache.badgeCacheData().ValueOr(badgeId, nullptr);
}

std::int32_t DexService::ScoreOf(const std::string& badgeId) const {
	const auto entry = FindEntry(badgeId);
	// No entry reads as 0, which serves as the old score when a badge makes its first progress.
	return entry ? entry->currentScore : 0;
}

} // namespace critters
