/*
 * Turns sacrificed critters, items and soft currency into levels, ranks, skill ranks and skill
 * unlocks. Each request runs in a lambda passed to Answer and goes the same way: find the critter,
 * check the limits, take the payment through backendBroker, apply the change, save, and call
 * Succeed with the cost. Leaving the lambda before Succeed means a refusal. Payment is taken piece
 * by piece, so a refusal can come when some offerings are already gone, and for that reason saving
 * must stay behind the last check. The three requests that can sacrifice critters save through
 * CompactPartyAndSave, while the unlock removes none and calls Save directly.
 */
#include "game/roster/OfflineRosterClient.h"

#include "game/critters/CharacterInformation.h"
#include "game/critters/CharacterInstance.h"
#include "game/critters/CharacterRepository.h"
#include "game/critters/OfferingXpHelper.h"
#include "game/data/Economy.h"
#include "game/dex/CritterDexEntry.h"
#include "game/requests/Answer.h"
#include "game/requests/BackendBroker.h"
#include "game/requests/Refusal.h"
#include "game/rules/CharacterAge.h"
#include "game/rules/Defines.h"
#include "game/save/DataPersistenceService.h"
#include "game/save/storages/CritterDexStorage.h"
#include "game/save/storages/RosterStorage.h"
#include "game/save/storages/TutorialStorage.h"
#include "velmora/base/random/RandomChoice.h"
#include "velmora/base/text/Format.h"
#include "velmora/base/text/Text.h"

#include <algorithm>

namespace critters {

// The part of OfflineRosterClient that upgrades critters: level, rank, skill ranks and skill unlocks.

using AmountResponse = ICharacterClient::AmountResponse;

namespace {

constexpr const char* SelfSacrifice = "Cannot sacrifice character to itself: ";

// The number of ranks that the skill can still gain; 0 unless it is unlocked.
std::int32_t RanksLeft(const std::shared_ptr<CharacterSkillInstance>& skill) {
	// An empty slot and a locked skill both count as 0, so callers can pass any entry of the skill
	// list.
	if (!skill || skill->state() != SkillInstanceState::Available) return 0;
	// The lower bound keeps a rank above the maximum from reducing the sum in SkillRanksLeft.
	return std::max(Defines::MaxSkillRank - skill->skillRank(), 0);
}

std::int32_t SkillRanksLeft(const CharacterInstance& critter) {
	std::int32_t ranks = 0;
	for (const auto& skill : critter.skills()) ranks += RanksLeft(skill);
	return ranks;
}

// Needs at least one skill with ranks left, which UpgradeCharacterSkill makes sure of before its
// first call. The list of slots is built anew each time, because the previous raise may have
// brought a skill to its maximum. A skill is listed once, however many ranks it can still gain.
void RaiseRandomSkill(CharacterInstance& critter, UpgradeCharacterSkillResponse& answer) {
	std::vector<std::size_t> slots;
	for (std::size_t slot = 0; slot < critter.skills().size(); ++slot) {
		if (RanksLeft(critter.skills()[slot]) > 0) slots.push_back(slot);
	}
	const std::size_t slot = Choose(slots);
	CharacterSkillInstance& skill = *critter.skills()[slot];
	skill.SetSkillRank(static_cast<std::uint8_t>(skill.skillRank() + 1));
	// Both counters add up over the calls for one answer. If three raises hit slot 0 twice and
	// slot 2 once, the slots read 0: 2 and 2: 1.
	++answer.skillUpgrades[skill.uniqueId()];
	++answer.skillUpgradesBySlot[static_cast<std::int32_t>(slot)];
}

} // namespace

OfflineRosterClient::Critter OfflineRosterClient::FindUpgradeTarget(
	const std::string& uniqueId, const char* whenMissing, const Refusal& refuse) const {
	if (IsBlank(uniqueId)) {
		refuse("Character unique ID is null or empty: " + uniqueId);
		return nullptr;
	}
	const Critter target = Find(uniqueId);
	// whenMissing is the start of the message, so that each request keeps its own wording.
	if (!target) refuse(whenMissing + uniqueId);
	return target;
}

std::shared_ptr<ICharacterInstance> OfflineRosterClient::Sacrifice(
	const CharacterInstance& target, const std::string& uniqueId, ConsumeSource source, const Refusal& refuse) {
	// Must come before the removal, or the target itself would leave the roster and be upgraded
	// outside it.
	if (uniqueId == target.uniqueId()) {
		refuse(SelfSacrifice + uniqueId);
		return nullptr;
	}
	std::shared_ptr<ICharacterInstance> removed;
	if (backendBroker.TryRemoveCharacter(uniqueId, source, removed)) return removed;
	refuse("Invalid sacrifice: " + uniqueId);
	return nullptr;
}

Task<AmountResponse> OfflineRosterClient::UpgradeCharacterLevel(const std::string& characterUniqueId,
	const Ids& charactersToSacrifice, const Items& itemsToConsume, CancellationToken) {
	constexpr ConsumeSource source = ConsumeSource::CharacterLevelUpgrade;
	const Refusal refuse;
	return Answer<AmountResponse>([&](auto& answer) {
		const Critter target = FindUpgradeTarget(characterUniqueId, "Target character not found: ", refuse);
		if (!target) return;
		// Items are taken one type at a time. The first shortage ends the request, with the
		// earlier types already consumed.
		for (const auto& [type, amount] : itemsToConsume) {
			if (backendBroker.TryConsume(type, amount, source)) continue;
			return refuse(Format("Not enough items for level upgrade: {0}, required {1}, available {2}", type, amount,
				backendBroker.Get(type)));
		}
		// Stands before the sacrifices, so a critter that cannot gain a level costs no other
		// critter.
		if (!CanLevelUp(*target, refuse)) return;
		std::vector<std::shared_ptr<ICharacterInstance>> sacrificed;
		for (const std::string& id : charactersToSacrifice) {
			sacrificed.push_back(Sacrifice(*target, id, source, refuse));
			if (!sacrificed.back()) return;
		}
		// The cost depends on the sacrificed critters themselves, so it can be known only once
		// they have all been removed and returned.
		const std::int64_t cost = economy.LevelUpCost(sacrificed, itemsToConsume);
		if (!backendBroker.TryConsume(ItemType::SoftCurrency, cost, source)) {
			return refuse(Format("Not enough soft currency for level upgrade: cost {0}", cost));
		}

		const std::int64_t xp = OfferingXpHelper::CalculateOfferingXp(economy, sacrificed, itemsToConsume);
		// CanLevelUp saw just the level before this XP, so the level cap is passed along here as
		// well.
		target->AddXp(xp, economy, rosterStorage->levelCap);
		CompactPartyAndSave();
		answer.Succeed(cost);
	});
}

// Reaching a limit is enough to be refused. With a rank maximum of 20 and a level cap of 15, a
// critter at level 15 is stopped by the cap, while one at level 14 may go on.
bool OfflineRosterClient::CanLevelUp(const CharacterInstance& target, const Refusal& refuse) const {
	const std::uint8_t maxLevel = economy.MaxLevelPerRank(target.rank());
	if (target.level() >= maxLevel) {
		refuse(Format("Character already at max level for rank: {0}, current level: {1}, max level for rank {2}: {3}",
			target.uniqueId(), target.level(), target.rank(), maxLevel));
		return false;
	}
	if (target.level() >= rosterStorage->levelCap) {
		refuse(Format("Character already at level cap: {0}, current level: {1}, level cap: {2}", target.uniqueId(),
			target.level(), rosterStorage->levelCap));
		return false;
	}
	return true;
}

Task<AmountResponse> OfflineRosterClient::UpgradeCharacterRank(const std::string& characterUniqueId,
	const Ids& charactersToSacrifice, const Items& itemsToConsume, CancellationToken) {
	const Refusal refuse;
	return Answer<AmountResponse>([&](auto& answer) {
		const Critter target = FindUpgradeTarget(characterUniqueId, "Character not found in roster: ", refuse);
		if (!target) return;
		// Checked before anything is taken, as is the self-sacrifice below.
		if (target->rank() >= Defines::MaxCritterRank) {
			return refuse(Format("Character already at max rank: {0}, current rank: {1}, max rank: {2}",
				characterUniqueId, target->rank(), Defines::MaxCritterRank));
		}
		// TakeRankUpSacrifice does not compare ids with the target, unlike Sacrifice, so the whole
		// list is checked here.
		if (std::ranges::count(charactersToSacrifice, characterUniqueId) > 0) {
			return refuse(SelfSacrifice + characterUniqueId);
		}
		if (!TakeRankUpOfferings(*target, charactersToSacrifice, itemsToConsume, refuse)) return;
		// The price is that of the rank being left, so it has to be read before UpgradeRank.
		const std::int64_t cost = economy.RankUpCost(target->rank());
		if (!backendBroker.TryConsume(ItemType::SoftCurrency, cost, ConsumeSource::CharacterRankUpgrade)) {
			return refuse(Format("Not enough soft currency for rank upgrade: Cost {0}", cost));
		}

		target->UpgradeRank();
		const CharacterInformation& species = characterRepository.Item(target->informationId());
		// The age is worked out from the rank after the upgrade. The flag in the dex is only ever
		// set here, so a rank that is not yet adult leaves an earlier true in place.
		if (IsAdult(AgeByRank(species.rarity, target->rank()))) {
			critterDexStorage->GetEntry(species.id)->adultCaptured = true;
		}
		CompactPartyAndSave();
		answer.Succeed(cost);
	});
}

// Each consumable and each critter counts as one. Their sum must match what the next rank requires.
bool OfflineRosterClient::TakeRankUpOfferings(
	const CharacterInstance& target, const Ids& sacrifices, const Items& items, const Refusal& refuse) {
	// The target's rank stays the same throughout this method, because the upgrade follows only
	// after all offerings are accepted.
	const std::int32_t rank = target.rank();
	// Grows with each offering, so a refusal shows everything up to and including the one that
	// failed.
	std::string description = Format("character: {0} -> {1} | ", target.informationId(), rank);
	// Starts with one point per critter. It is 64 bits wide because the item amounts added to it
	// are.
	auto score = static_cast<std::int64_t>(sacrifices.size());
	for (const auto& [type, amount] : items) {
		description += Format("{0}:{1}, ", type, amount);
		if (!TakeRankUpItem(rank, type, amount, description, refuse)) return false;
		score += amount;
	}
	description += Format("characters: {0}", sacrifices.size());
	// A critter of rank 2 needs a score of 3, for example one critter and two tickets: 1 + 2 = 3.
	// Too many offerings are refused just like too few. At this point the items are consumed, but
	// no critter has been removed yet.
	if (score != rank + 1) {
		refuse(Format("Invalid rank up score: expected {0}, got {1} : {2}", rank + 1, score, description));
		return false;
	}
	// all_of stops at the first refused critter, so those after it stay in the roster and only one
	// refusal is made.
	return std::ranges::all_of(
		sacrifices, [&](const std::string& id) { return TakeRankUpSacrifice(rank, id, description, refuse); });
}

// A consumable can be used for critters up to its own rank.
bool OfflineRosterClient::TakeRankUpItem(
	std::int32_t rank, ItemType type, std::int64_t amount, const std::string& description, const Refusal& refuse) {
	// Comes first because the rank below has a meaning only for rank-up consumables.
	if (!IsRankUpConsumable(type)) {
		refuse(Format("Invalid item for rank upgrade: {0} : {1}", type, description));
		return false;
	}
	// A ticket of rank 3 serves a critter of rank 2 or 3, but not one of rank 4.
	if (GetRank(type) < rank) {
		refuse(Format("Rank up ticket rank too low: {0} for character rank {1} : {2}", type, rank, description));
		return false;
	}
	if (backendBroker.TryConsume(type, amount, ConsumeSource::CharacterRankUpgrade)) return true;
	refuse(Format("Not enough items for rank upgrade: {0}, required {1}, available {2} : {3}", type, amount,
		backendBroker.Get(type), description));
	return false;
}

// A critter can be sacrificed only for one of the same rank.
bool OfflineRosterClient::TakeRankUpSacrifice(
	std::int32_t rank, const std::string& uniqueId, const std::string& description, const Refusal& refuse) {
	std::shared_ptr<ICharacterInstance> removed;
	if (!backendBroker.TryRemoveCharacter(uniqueId, ConsumeSource::CharacterRankUpgrade, removed)) {
		refuse(Format("Invalid sacrifice character: {0} : {1}", uniqueId, description));
		return false;
	}
	// The rank is read from the critter that was just removed, so one that does not match has
	// already left the roster when the request is refused.
	if (removed->rank() == rank) return true;
	refuse(Format("Sacrifice character rank mismatch: {0} has rank {1}, expected {2} : {3}", uniqueId, removed->rank(),
		rank, description));
	return false;
}

// One sacrifice buys one skill rank, at a price set by the rarity of the species. At a price of
// 100, three sacrifices cost 300 and raise three ranks, which may all fall on the same skill if it
// has the room.
Task<UpgradeCharacterSkillResponse> OfflineRosterClient::UpgradeCharacterSkill(
	const std::string& characterUniqueId, const Ids& charactersToSacrifice, CancellationToken) {
	constexpr ConsumeSource source = ConsumeSource::CharacterSkillUpgrade;
	const Refusal refuse;
	return Answer<UpgradeCharacterSkillResponse>([&](auto& answer) {
		const Critter target = FindUpgradeTarget(characterUniqueId, "Target character not found: ", refuse);
		if (!target) return;
		// This reference points into the target, which the shared pointer above keeps alive for
		// the whole request.
		const std::string& species = target->informationId();
		for (const std::string& id : charactersToSacrifice) {
			const auto removed = Sacrifice(*target, id, source, refuse);
			if (!removed) return;
			if (removed->informationId() == species) continue;
			return refuse(Format("Sacrifice character type mismatch: {0} ({1}) != target {2} ({3})", id,
				removed->informationId(), characterUniqueId, species));
		}
		const std::int64_t count = std::ssize(charactersToSacrifice);
		const std::int64_t cost = count * economy.SkillUpCost(characterRepository.Item(species).rarity);
		if (!backendBroker.TryConsume(ItemType::SoftCurrency, cost, source)) {
			return refuse(Format("Not enough soft currency for skill upgrade: cost {0}", cost));
		}
		// Counts the room over all unlocked skills. With 1 and 2 ranks left the room is 3, so a
		// fourth sacrifice is refused. Without this check RaiseRandomSkill could be left with no
		// slot to choose from.
		if (const std::int32_t room = SkillRanksLeft(*target); room < count) {
			return refuse(Format("Not enough upgradeable skills: need {0}, available {1}", count, room));
		}

		for (std::int64_t raised = 0; raised < count; ++raised) RaiseRandomSkill(*target, answer);
		CompactPartyAndSave();
		answer.characterUniqueId = characterUniqueId;
		answer.Succeed(cost);
	});
}

Task<AmountResponse> OfflineRosterClient::UnlockCharacterSkill(
	const std::string& characterUniqueId, std::int32_t skillIndex, CancellationToken) {
	const Refusal refuse;
	return Answer<AmountResponse>([&](auto& answer) {
		// The negative index must be refused before the cast below, which would turn it into a
		// huge slot number.
		if (skillIndex < 0 || IsBlank(characterUniqueId)) {
			return refuse(Format("Invalid character UID or skill index: {0}, {1}", characterUniqueId, skillIndex));
		}
		const Critter critter = Find(characterUniqueId);
		if (!critter) return refuse("Character not found: " + characterUniqueId);
		const auto slot = static_cast<std::size_t>(skillIndex);
		// An index past the end and an empty slot both give null, so one check below covers them.
		const auto skill = slot < critter->skills().size() ? critter->skills()[slot] : nullptr;
		if (!skill || skill->state() == SkillInstanceState::Available) {
			return refuse(Format("Invalid skill index or skill already available: {0}", skillIndex));
		}
		// The first unlock is free: the flag is false, so the cost is 0. Every later one, for any
		// critter, pays the price of its skill index, as the flag belongs to the save and not to
		// the critter.
		const std::int64_t cost = tutorialStorage->freeSkillPurchased ? economy.SkillUnlockCost(skillIndex) : 0;
		// Filled by the broker for the refusal text.
		std::int64_t held = 0;
		if (!backendBroker.TryConsume(ItemType::SoftCurrency, cost, ConsumeSource::CharacterSkillUnlock, held)) {
			return refuse(Format(
				"Not enough soft currency to unlock skill: {0}, cost: {1}, available: {2}", skillIndex, cost, held));
		}

		// The pointer is shared with the critter's skill list, so this changes the critter itself.
		skill->Activate();
		// Set together with the unlock and before the save, so that the free unlock and its use
		// are stored at once.
		tutorialStorage->freeSkillPurchased = true;
		dataService.Save();
		answer.Succeed(cost);
	});
}

} // namespace critters
