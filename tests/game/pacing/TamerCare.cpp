/*
 * Does the chores around the battles: collects rewards, makes room, breeds, and answers what the
 * party, the bench and the purse look like. CareForParty runs the chores in order of priority, and
 * those that cost coins go through Spend, which books them by purpose. Packs that services hand
 * back go through Apply. The helpers ask the services anew at each call, so one chore sees what
 * the chore before it changed; just the breeding odds are remembered.
 */
#include "game/pacing/Tamer.h"

#include "game/afk/AfkService.h"
#include "game/afk/IAfkRewardsReader.h"
#include "game/badges/BadgeRepository.h"
#include "game/breeding/BreedingService.h"
#include "game/critters/CharacterInformation.h"
#include "game/critters/CharacterRepository.h"
#include "game/data/Economy.h"
#include "game/dex/DexService.h"
#include "game/dex/IDexReader.h"
#include "game/equipment/IEquipmentsReader.h"
#include "game/features/FeaturesUnlockService.h"
#include "game/quests/DailyQuestsService.h"
#include "game/rewards/RewardPack.h"
#include "game/rewards/RewarderService.h"
#include "game/roster/IRosterReader.h"
#include "game/roster/RosterService.h"
#include "game/rules/Defines.h"
#include "game/tutorials/ITutorialReader.h"

#include <algorithm>

// What the tamer does between battles.

namespace {

// The nest opens with the boss of this stage.
constexpr AreaIndex FirstEggStage{0, 0, 3};
// Beside a friend of the party's rank.
constexpr double WorthOfTwin = 0.8;
// Two for each egg, so the couples of the latest three eggs.
constexpr std::size_t KeptParents = 6;
constexpr int MostRosterExpansions = 6;

} // namespace

double Maturity(const Tamer::Critter& critter) {
	// The cast keeps the share from being cut to 0. A critter of rank 2 with all its levels done
	// gives 3.0, the same as a fresh one of rank 3.
	return critter->rank() + static_cast<double>(critter->level()) / critter->maxLevel();
}

// Coins go to what comes first.
void Tamer::CareForParty() {
	// Rewards come first because they may bring coins for the rest, and room comes before eggs
	// because Breed gives up when the roster is full.
	CollectRewards();
	Spend("room", &Tamer::MakeRoom);
	if (neglected != Habit::Breeding) Spend("eggs", &Tamer::Breed);
	Spend("relics", &Tamer::ArrangeParty);
	Spend("evolving", &Tamer::Evolve);
	Spend("skills", &Tamer::ImproveSkills);
	Spend("store", &Tamer::Shop);
	Spend("treats", &Tamer::FeedTreats);
	if (neglected == Habit::Relics) return;
	// Dress chooses nextRelic, which UpgradeRelics may work on, so it has to run first.
	Dress();
	Spend("relics", &Tamer::UpgradeRelics);
}

void Tamer::Spend(const std::string& purpose, void (Tamer::*activity)()) {
	const std::int64_t before = Amount(ItemType::SoftCurrency);
	(this->*activity)();
	// Books the net cost: 500 paid and 300 earned in one activity count as 200. An activity that
	// earns more than it pays counts as 0, not as a negative sum.
	coinsSpent[purpose] += std::max<std::int64_t>(before - Amount(ItemType::SoftCurrency), 0);
}

void Tamer::CollectRewards() {
	FeaturesUnlockService& features = Get<FeaturesUnlockService>();
	for (const FeatureType feature : features.GetUnlockedFeatures()) {
		if (features.CanCollectReward(feature)) Apply(features.CollectFeatureReward(feature));
	}

	DexService& dex = Get<DexService>();
	for (const auto& [id, critter] : Get<IRosterReader>().roster()) {
		// Rewards go by species and age, so a second critter of the same kind is passed over once
		// the first has been collected for.
		if (Get<IDexReader>().IsRewardCollected(critter->id(), critter->age())) continue;
		Apply(dex.TryCollectReward(critter->id(), critter->age()));
		novelties.push_back(secondsPlayed / 60);
	}
	for (const auto& badge : Get<BadgeRepository>().badgeInformationList) {
		for (int tier = 0; Get<IDexReader>().IsBadgeUnlocked(badge->id) && tier < badge->tierCount(); ++tier) {
			if (dex.CanCollectBadgeTier(badge->id, tier)) Apply(dex.TryCollectBadgeTierReward(badge->id, tier));
		}
	}

	if (!features.IsFeatureUnlocked(FeatureType::DailyQuests)) return;
	DailyQuestsService& quests = Get<DailyQuestsService>();
	bool areAllCollected = true;
	for (const auto& [quest, progress] : quests.GetOnGoingQuests()) {
		if (quests.IsQuestClaimable(quest.id())) Apply(quests.TryCollectQuest(quest.id()));
		// Read after the attempt to collect, so the final reward can follow in the same call as
		// the last quest.
		areAllCollected &= progress->isCollected;
	}
	if (areAllCollected && !quests.finalQuestRewardCollected()) Apply(quests.TryCollectFinalQuest());
}

void Tamer::CollectTimeAway() {
	// The check has to run before the question whether there are rewards.
	Get<AfkService>().CheckAfkRewards();
	if (Get<IAfkRewardsReader>().hasAfkRewards().value()) Apply(Get<AfkService>().GetAfkRewardPack({}));
}

void Tamer::MakeRoom() {
	if (HasRoom()) return;
	const Economy& economy = Get<Economy>();
	const int bought = Get<IRosterReader>().rosterExpansionsBinder().value();
	// A place is bought with at most half of the coins: at a price of 100 it takes 200. Otherwise
	// one spare critter is sold.
	if (bought < MostRosterExpansions && HasCoins(2 * economy.RosterExpansionCost(bought)))
		return Get<RosterService>().PurchaseRosterIncrease();
	Team bench = Bench();
	std::erase_if(bench, [this](const Critter& each) { return !IsSpare(each); });
	// The lowest rank goes first, unless another is there in far greater numbers than evolving needs.
	const RankCounts counts = CountBench();
	const Critter sold = std::ranges::min(bench, {}, [&](const Critter& each) {
		// False sorts before true. So a rank with more than 24 on the bench goes first, then
		// species that improve no member's skill, then the least mature. With 25 of rank 2, one of
		// those is sold before a lone critter of rank 0.
		return std::tuple(counts[each->rank()] <= 2 * EnoughOfferings, PupilOf(each->id()) != nullptr, Maturity(each));
	});
	Apply(Get<RosterService>().SellCritters({sold->uniqueId()}));
}

// The rested couple whose odds promise most.
void Tamer::Breed() {
	const bool isFree = !Get<ITutorialReader>().freeBreeded();
	if (eggsLeft == 0 || highestStage() < FirstEggStage || !HasRoom()) return;
	const std::int64_t cost = Get<Economy>().BreedCost();
	// A full eggsLeft means the first egg of the visit, which needs twice its cost in the purse.
	// Later ones must also leave the savings for a near evolution untouched.
	if (!isFree && !(eggsLeft == EggsOfVisit ? HasCoins(2 * cost) : HasSpareCoins(0))) return;
	const Team rested = Suitors();
	const RankCounts bench = CountBench();
	Critter mother, father;
	double best = 0;
	for (const Critter& first : rested) {
		for (const Critter& second : rested) {
			if (first->gender() != Gender::Female || second->gender() != Gender::Male) continue;
			if (const double worth = WorthOfEgg(first, second, bench); worth > best)
				std::tie(mother, father, best) = std::tuple(first, second, worth);
		}
	}
	if (!mother) return;
	Get<BreedingService>().Breed(mother, father, {}).result();
	--eggsLeft;
	parentIds.insert(parentIds.begin(), {mother->uniqueId(), father->uniqueId()});
	// The newest couple stands in front, so the oldest ids drop off the end. Before the third egg
	// the rest is filled with empty ids.
	parentIds.resize(KeptParents);
	if (!minutesToFirstEgg) minutesToFirstEgg = secondsPlayed / 60;
}

// One rested critter of each species and gender.
Tamer::Team Tamer::Suitors() {
	std::map<std::pair<std::string, Gender>, Critter> kinds;
	for (const Team& group : {Members(), Bench()}) {
		for (const Critter& each : group) {
			// The first of a kind stays. Members are looked at before the bench, and the bench
			// runs from the strongest down, so a member or else the strongest stands for its kind.
			if (each->BreedingTimer() == TimeSpan::Zero) kinds.try_emplace({each->id(), each->gender()}, each);
		}
	}
	Team suitors;
	for (const auto& [kind, critter] : kinds) suitors.push_back(critter);
	return suitors;
}

// Each rank is worth three of the one below, but little once the party is past it or has enough of it for evolving. A
// member's twin improves a skill.
double Tamer::WorthOfEgg(const Critter& first, const Critter& second, const RankCounts& bench) {
	const int partyRank = LowestRank();
	const auto worthOf = [&](const CharacterInformation& species) {
		const int rank = StartingRank(species.rarity);
		const bool isNeeded = rank >= partyRank && bench[rank] < EnoughOfferings;
		// For a party of rank 2, a needed egg of rank 3 is worth 3, or 0.3 once 12 of that rank
		// wait on the bench. One of rank 1 is worth a tenth of a third.
		return std::pow(3, rank - partyRank) * (isNeeded ? 1 : 0.1) + (PupilOf(species.id) ? WorthOfTwin : 0);
	};
	// Worked out once for each pair of species, mother first, and looked up after that.
	std::vector<BreedingOutcome>& odds = knownOdds[{first->id(), second->id()}];
	if (odds.empty()) {
		odds = GetBreedingOutcomes(
			first->information(), second->information(), Get<CharacterRepository>(), Get<Economy>());
	}
	double worth = 0, weights = 0;
	for (const auto& [species, weight] : odds) {
		worth += weight * worthOf(*species);
		weights += weight;
	}
	// The weights need not add up to 1: worths of 1 and 3 with weights 3 and 1 give 6 / 4 = 1.5.
	return worth / weights;
}

// As the screens do with a pack that a service hands back.
void Tamer::Apply(const std::shared_ptr<RewardPack>& pack) {
	// Callers pass on what a service returns without a check, so no pack means nothing to do.
	if (!pack) return;
	const auto capped = pack->WithoutExceedingEquipment(Get<Economy>(),
		[&](EquipmentSet::SetEffect set) { return Get<IEquipmentsReader>().GetCountBinder(set).value(); });
	Get<IRewarderService>().ApplyRewardPack(capped.get(), RewardSource::Cheats);
}

Tamer::Team Tamer::Members() {
	Team members;
	// Empty places of the party are left out, so the positions here need not match the party's
	// places.
	for (const Critter& member : Get<IRosterReader>().GetParty())
		if (member) members.push_back(member);
	return members;
}

Tamer::Team Tamer::Bench() {
	Team bench = Get<IRosterReader>().GetNonPartyRosterMembers(nullptr);
	// The sort is stable, so equals keep the order in which they came.
	std::ranges::stable_sort(bench, std::greater(), Maturity);
	return bench;
}

Tamer::RankCounts Tamer::CountBench() {
	RankCounts counts{};
	for (const Critter& each : Bench()) ++counts.at(each->rank());
	return counts;
}

int Tamer::LowestRank() { return std::ranges::min(Members(), {}, Maturity)->rank(); }

std::vector<std::string> Tamer::MemberIds() {
	const auto ids = Get<IRosterReader>().partyMembers();
	return {ids.begin(), ids.end()};
}

bool Tamer::HasRoom() {
	const Economy& economy = Get<Economy>();
	const int expansions = Get<IRosterReader>().rosterExpansionsBinder().value();
	return Get<IRosterReader>().rosterSize() <
		economy.InitialRosterSlots() + expansions * economy.RosterSlotsPerExpansion();
}

bool Tamer::HasSpareCoins(std::int64_t amount) {
	const Economy& economy = Get<Economy>();
	std::int64_t savings = 2 * economy.BreedCost();
	for (const Critter& member : Members()) {
		// Near means at most two levels short: with 10 levels, from level 8 on. The dearest such
		// evolution replaces the egg money when it is higher; the two are not added. With eggs at
		// 100 and an evolution at 500, spending 50 takes 550 coins.
		if (member->rank() < Defines::MaxCritterRank && member->level() + 2 >= member->maxLevel())
			savings = std::max<std::int64_t>(savings, economy.RankUpCost(member->rank()));
	}
	return HasCoins(savings + amount);
}
