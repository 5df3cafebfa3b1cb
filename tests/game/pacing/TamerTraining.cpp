/*
 * Spends badges, treats, coins and spare friends to raise critters in rank, level and skill.
 * Evolve passes members at their level limit to TryEvolve, which may call itself to bring bench
 * friends up to the rank that it needs as offerings. FeedTreats stands back while a member is due,
 * so that the treats remain for those friends. IsSpare guards whoever may be given away, for
 * evolutions and for skills alike. Stocks change with each step, so amounts and coins are asked
 * for again as the loops go on.
 */
#include "game/pacing/Tamer.h"

#include "game/critters/CharacterInstance.h"
#include "game/critters/UpgradeOffering.h"
#include "game/data/Economy.h"
#include "game/roster/CharacterService.h"
#include "game/roster/IRosterReader.h"
#include "game/roster/RosterService.h"
#include "game/rules/Defines.h"

#include <algorithm>

// Levels, ranks and skills.

namespace {

using enum ItemType;
// Treats are spent in this order, so XpConsumable1 goes first and a later kind is touched only
// when the loop is done with the one before.
constexpr ItemType Treats[] = {XpConsumable1, XpConsumable2, XpConsumable3, XpConsumable4, XpConsumable5};
constexpr ItemType RankBadges[] = {RankUpConsumable3, RankUpConsumable4, RankUpConsumable5};

// The rank limit matters to FeedTreats too: a critter at its last rank and full level would
// otherwise count as waiting forever and stop all feeding.
bool IsDue(const Tamer::Critter& critter) {
	return critter->rank() < Defines::MaxCritterRank && critter->level() >= critter->maxLevel();
}

} // namespace

void Tamer::Evolve() {
	for (const Critter& member : Members()) {
		if (IsDue(member)) TryEvolve(member, {});
	}
}

// Offerings are rank badges, friends of the same rank, and friends who are evolved to it for the purpose.
bool Tamer::TryEvolve(const Critter& critter, const Team& reserved) {
	// The price grows with the rank: a critter of rank 2 needs 3 offerings.
	const int rank = critter->rank();
	const auto wanted = static_cast<std::size_t>(rank + 1);
	std::vector<UpgradeOffering> offerings;
	Team taken = reserved;
	taken.push_back(critter);
	// The bench is searched anew on each call, because evolutions further down use up friends and
	// change ranks. Those in taken are passed over, so nobody is offered twice or consumed by a
	// nested call.
	const auto nextFriend = [&](int friendRank) -> Critter {
		for (const Critter& each : Bench())
			if (each->rank() == friendRank && IsSpare(each) && std::ranges::count(taken, each) == 0) return each;
		return nullptr;
	};
	const auto offer = [&](const Critter& offered) {
		offerings.emplace_back(Guid::New(), offered);
		taken.push_back(offered);
	};

	for (const ItemType badge : RankBadges) {
		// Listing a badge does not spend it, so left counts down in place of the stock.
		for (auto left = Amount(badge); left > 0 && GetRank(badge) == rank && offerings.size() < wanted; --left)
			offerings.emplace_back(Guid::New(), badge);
	}
	while (offerings.size() < wanted && nextFriend(rank)) offer(nextFriend(rank));
	// An evolved pupil may still be below the rank needed. For rank 3, a friend who goes from 1 to
	// 2 sends the search back to 2, where it can be found and raised again. Only a failure moves
	// the search lower. What friends gained stays, even if this evolution fails in the end.
	for (int lower = rank - 1; lower >= 0 && offerings.size() < wanted;) {
		const Critter pupil = nextFriend(lower);
		if (!pupil || !TryEvolve(pupil, taken))
			--lower;
		else if (pupil->rank() == rank)
			offer(pupil);
		else
			lower = rank - 1;
	}

	const std::int64_t cost = Get<Economy>().RankUpCost(rank);
	// Offerings and coins come first, so that no treats go to a critter that cannot evolve anyway.
	// Feeding costs coins, hence the second look at them.
	if (offerings.size() < wanted || !HasCoins(cost) || !TryReachMaxLevel(critter) || !HasCoins(cost)) return false;
	bool isNewEvolution = false;
	Get<RosterService>().UpgradeCharacterRank(critter, offerings, isNewEvolution);
	return critter->rank() > rank;
}

bool Tamer::TryReachMaxLevel(const Critter& critter) {
	for (const ItemType treat : Treats) {
		const std::int64_t cost = Get<Economy>().LevelUpCost({}, {{treat, 1}});
		while (critter->level() < critter->maxLevel() && Amount(treat) > 0 && HasCoins(cost)) Feed(critter, treat);
	}
	return critter->level() >= critter->maxLevel();
}

// To whoever is furthest behind. While somebody waits to evolve, treats are kept for the friends that this takes.
void Tamer::FeedTreats() {
	const Team members = Members();
	if (std::ranges::any_of(members, IsDue)) return;
	for (const ItemType treat : Treats) {
		// Four times the price must be at hand, while TryReachMaxLevel is content with the price
		// itself.
		while (Amount(treat) > 0 && HasCoins(4 * Get<Economy>().LevelUpCost({}, {{treat, 1}}))) {
			const Critter weakest = std::ranges::min(members, {}, Maturity);
			if (weakest->level() >= weakest->maxLevel()) return;
			Feed(weakest, treat);
		}
	}
}

void Tamer::Feed(const Critter& critter, ItemType treat) {
	const Economy& economy = Get<Economy>();
	// A clone takes the experience first, to learn which level the treat leads to; the service is
	// then given that level.
	const auto preview = critter->CloneInstance();
	preview->AddXp(economy.ConsumableXpGain(treat), economy, Get<IRosterReader>().levelCap());
	Get<RosterService>().UpgradeCharacterLevel(preview->level(), critter, {}, {{treat, 1}});
}

// Buys the skills that have opened, and gives members their twins, unless an evolution to come needs those.
void Tamer::ImproveSkills() {
	const Economy& economy = Get<Economy>();
	for (const Critter& member : Members()) {
		for (int slot = 0; slot < std::ssize(member->skills()); ++slot) {
			const auto& skill = member->skills()[static_cast<std::size_t>(slot)];
			if (!skill || !skill->availableForPurchase() || !HasCoins(economy.SkillUnlockCost(slot))) continue;
			if (const auto reveal = Get<CharacterService>().UnlockSkill(member->uniqueId(), slot)) reveal();
		}
	}
	for (const Critter& twin : Bench()) {
		const Critter pupil = PupilOf(twin->id());
		if (!pupil || !IsSpare(twin) || !HasSpareCoins(economy.SkillUpCost(pupil->rarity()))) continue;
		// The bench is counted again for each twin, since every one given away leaves fewer
		// offerings of its rank.
		if (twin->rank() < LowestRank() || CountBench()[twin->rank()] > EnoughOfferings / 2)
			Get<RosterService>().UpgradeCharacterSkills(pupil, {{Guid::New(), twin}}, {}).result();
	}
}

bool Tamer::IsSpare(const Critter& critter) const {
	return !critter->locked() && std::ranges::count(parentIds, critter->uniqueId()) == 0;
}

Tamer::Critter Tamer::PupilOf(const std::string& species) {
	const auto canImprove = [](const auto& skill) {
		return skill && skill->isPurchased() && skill->skillRank() < Defines::MaxSkillRank;
	};
	// Places in the party can be empty. One purchased skill below the highest rank is enough to
	// make a member a pupil.
	for (const Critter& member : Get<IRosterReader>().GetParty()) {
		if (member && member->id() == species && std::ranges::any_of(member->skills(), canImprove)) return member;
	}
	return nullptr;
}
