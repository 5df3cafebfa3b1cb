#include "game/pacing/Tamer.h"

#include "game/afk/AfkService.h"
#include "game/afk/IAfkRewardsReader.h"
#include "game/badges/BadgeRepository.h"
#include "game/breeding/BreedingService.h"
#include "game/campaign/gameplay/IGameplayReader.h"
#include "game/critters/CharacterInstance.h"
#include "game/critters/UpgradeOffering.h"
#include "game/data/Economy.h"
#include "game/dex/DexService.h"
#include "game/dex/IDexReader.h"
#include "game/equipment/EquipmentHandler.h"
#include "game/equipment/EquipmentService.h"
#include "game/equipment/IEquipmentsReader.h"
#include "game/features/FeaturesUnlockService.h"
#include "game/quests/DailyQuestsService.h"
#include "game/rewards/RewardPack.h"
#include "game/rewards/RewarderService.h"
#include "game/roster/CharacterService.h"
#include "game/roster/IRosterReader.h"
#include "game/roster/RosterService.h"
#include "game/rules/Defines.h"
#include "game/tutorials/ITutorialReader.h"

#include <algorithm>

// What the tamer does between battles.

namespace {

using enum ItemType;
constexpr ItemType Treats[] = {XpConsumable1, XpConsumable2, XpConsumable3, XpConsumable4, XpConsumable5};
constexpr ItemType RankBadges[] = {RankUpConsumable3, RankUpConsumable4, RankUpConsumable5};
// The nest opens with the boss of this stage.
constexpr AreaIndex FirstEggStage{0, 0, 3};

// A rank is worth more than any level or outfit, since those follow soon.
bool IsStronger(const Tamer::Critter& left, const Tamer::Critter& right) {
	const auto worth = [](const Tamer::Critter& critter) {
		return std::tuple(critter->rank(), critter->level(), critter->powerScore().value());
	};
	return worth(left) > worth(right);
}

auto WorthOf(const ICharacterEquipmentInstance& relic) { return std::pair(relic.rank(), relic.rarity()); }

} // namespace

void Tamer::CareForParty() {
	CollectRewards();
	MakeRoom();
	Breed();
	ArrangeParty();
	Train();
	UnlockSkills();
	Dress();
	UpgradeRelics();
}

void Tamer::CollectRewards() {
	FeaturesUnlockService& features = Get<FeaturesUnlockService>();
	for (const FeatureType feature : features.GetUnlockedFeatures()) {
		if (features.CanCollectReward(feature)) Apply(features.CollectFeatureReward(feature));
	}

	DexService& dex = Get<DexService>();
	for (const auto& [id, critter] : Get<IRosterReader>().roster()) {
		if (!Get<IDexReader>().IsRewardCollected(critter->id(), critter->age()))
			Apply(dex.TryCollectReward(critter->id(), critter->age()));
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
		areAllCollected &= progress->isCollected;
	}
	if (areAllCollected && !quests.finalQuestRewardCollected()) Apply(quests.TryCollectFinalQuest());
}

void Tamer::CollectTimeAway() {
	Get<AfkService>().CheckAfkRewards();
	if (Get<IAfkRewardsReader>().hasAfkRewards().value()) Apply(Get<AfkService>().GetAfkRewardPack({}));
}

void Tamer::MakeRoom() {
	if (HasRoom()) return;
	const Economy& economy = Get<Economy>();
	const int bought = Get<IRosterReader>().rosterExpansionsBinder().value();
	if (bought < economy.MaxRosterExpansions() && HasCoins(2 * economy.RosterExpansionCost(bought)))
		Get<RosterService>().PurchaseRosterIncrease();
	else
		Apply(Get<RosterService>().SellCritters({Bench().back()->uniqueId()}));
}

// The rarest couple that has rested, up to three times a visit.
void Tamer::Breed() {
	const bool isFree = !Get<ITutorialReader>().freeBreeded();
	if (highestStage() < FirstEggStage || !HasRoom() || !(isFree || HasCoins(2 * Get<Economy>().BreedCost()))) return;
	Team rested, all = Members();
	std::ranges::copy(Bench(), std::back_inserter(all));
	std::ranges::copy_if(
		all, std::back_inserter(rested), [](auto& each) { return each->BreedingTimer() == TimeSpan::Zero; });
	constexpr std::size_t EggsOfVisit = 3;
	if (all.size() - rested.size() >= EggsOfVisit) return;
	std::ranges::stable_sort(rested, std::greater(), [](const Critter& each) { return each->rarity(); });
	for (const Critter& first : rested) {
		const auto mate = std::ranges::find_if(rested,
			[&](const Critter& other) { return other->gender() != first->gender() && other->id() != first->id(); });
		if (mate == rested.end()) continue;
		Get<BreedingService>().Breed(first, *mate, {}).result();
		if (!minutesToFirstEgg) minutesToFirstEgg = secondsPlayed / 60;
		return;
	}
}

void Tamer::ArrangeParty() {
	const IRosterReader& roster = Get<IRosterReader>();
	RosterService& service = Get<RosterService>();
	if (Get<IGameplayReader>().partyLockedBinder().value()) return;
	if (roster.lockedPartySlotsChangedBinder().value() > 0 && Amount(HardCurrency) >= service.GetPartySlotCost())
		service.TryPurchasePartySlot();

	const std::size_t places = Defines::MaxPartySlots - roster.lockedPartySlotsChangedBinder().value();
	const Team before = Members();
	Team members = before;
	for (const Critter& candidate : Bench()) {
		std::ranges::stable_sort(members, IsStronger);
		if (members.size() < places)
			members.push_back(candidate);
		else if (candidate->rank() > members.back()->rank())
			members.back() = candidate;
	}
	if (std::ranges::is_permutation(members, before)) return;
	std::vector<std::string> ids;
	for (const Critter& member : members) ids.push_back(member->uniqueId());
	service.SetParty(ids);
}

void Tamer::UnlockSkills() {
	for (const Critter& member : Members()) {
		for (int slot = 0; slot < std::ssize(member->skills()); ++slot) {
			const auto& skill = member->skills()[static_cast<std::size_t>(slot)];
			if (!skill || !skill->availableForPurchase() || !HasCoins(Get<Economy>().SkillUnlockCost(slot))) continue;
			if (const auto reveal = Get<CharacterService>().UnlockSkill(member->uniqueId(), slot)) reveal();
		}
	}
}

// Evolves whoever is due. Treats are kept for the friends that this takes, apart from those that the weakest member
// can use up.
void Tamer::Train() {
	Team members = Members();
	std::ranges::stable_sort(members, IsStronger);
	std::ranges::reverse(members);
	bool isSomebodyDue = false;
	for (const Critter& member : members) {
		if (member->rank() >= Defines::MaxCritterRank || member->level() < member->maxLevel()) continue;
		isSomebodyDue |= !TryEvolve(member, {});
	}
	const Critter& weakest = members.front();
	for (const ItemType treat : Treats) {
		if (isSomebodyDue || weakest->level() >= weakest->maxLevel()) return;
		const bool isAffordable = HasCoins(4 * Get<Economy>().LevelUpCost({}, {{treat, 1}}));
		if (Amount(treat) > 0 && isAffordable) Feed(weakest, treat);
	}
}

// Offerings are rank badges, friends of the same rank, and friends who are evolved to it for the purpose.
bool Tamer::TryEvolve(const Critter& critter, const Team& reserved) {
	const int rank = critter->rank();
	const auto wanted = static_cast<std::size_t>(rank + 1);
	std::vector<UpgradeOffering> offerings;
	Team taken = reserved;
	taken.push_back(critter);
	const auto nextFriend = [&](int friendRank) -> Critter {
		for (const Critter& each : Bench())
			if (each->rank() == friendRank && !each->locked() && std::ranges::count(taken, each) == 0) return each;
		return nullptr;
	};
	const auto offer = [&](const Critter& offered) {
		offerings.emplace_back(Guid::New(), offered);
		taken.push_back(offered);
	};

	while (offerings.size() < wanted && nextFriend(rank)) offer(nextFriend(rank));
	for (const ItemType badge : RankBadges) {
		for (auto left = Amount(badge); left > 0 && GetRank(badge) == rank && offerings.size() < wanted; --left)
			offerings.emplace_back(Guid::New(), badge);
	}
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

void Tamer::Feed(const Critter& critter, ItemType treat) {
	const Economy& economy = Get<Economy>();
	const auto preview = critter->CloneInstance();
	preview->AddXp(economy.ConsumableXpGain(treat), economy, Get<IRosterReader>().levelCap());
	Get<RosterService>().UpgradeCharacterLevel(preview->level(), critter, {}, {{treat, 1}});
}

// Each relic goes to the first member who wears a lesser one, or is sold. Sets are not looked at.
void Tamer::Dress() {
	auto relics = Get<IEquipmentsReader>().GetAllEquipments();
	std::ranges::stable_sort(relics, std::greater(), [](const auto& relic) { return WorthOf(*relic); });
	const Team members = Members();
	for (const auto& relic : relics) {
		const auto wearer = std::ranges::find_if(members, [&](const Critter& member) {
			const auto worn = member->equipment().At(relic->equipmentType());
			return !worn || worn->equipmentInstance()->rank() < relic->rank();
		});
		if (wearer != members.end())
			Get<CharacterService>().EquipCharacterEquipment(*(*wearer)->instance(), *relic);
		else
			Apply(Get<EquipmentService>().Sell(relic->uniqueId()));
	}
}

// The cheapest gain first, while enough stays for eggs and for an evolution that is near.
void Tamer::UpgradeRelics() {
	const Economy& economy = Get<Economy>();
	const Team members = Members();
	std::int64_t savings = 2 * economy.BreedCost();
	for (const Critter& member : members) {
		if (member->rank() < Defines::MaxCritterRank && member->level() + 2 >= member->maxLevel())
			savings = std::max<std::int64_t>(savings, economy.RankUpCost(member->rank()));
	}
	for (int level = 0; level < Defines::MaxEquipmentLevel; ++level) {
		for (const Critter& member : members) {
			for (const EquipmentType slot : ValuesOf<EquipmentType>()) {
				const auto worn = slot == EquipmentType::Undefined ? nullptr : member->equipment().At(slot);
				while (worn && worn->equipmentInstance()->level() == level) {
					if (!HasCoins(savings + economy.EquipmentUpgradePrice(worn->equipmentInstance()->rank()))) return;
					Get<EquipmentService>().TryUpgradingItem(worn, member, {}, true).result();
				}
			}
		}
	}
}

// As the screens do with a pack that a service hands back.
void Tamer::Apply(const std::shared_ptr<RewardPack>& pack) {
	if (!pack) return;
	const auto capped = pack->WithoutExceedingEquipment(Get<Economy>(),
		[&](EquipmentSet::SetEffect set) { return Get<IEquipmentsReader>().GetCountBinder(set).value(); });
	Get<IRewarderService>().ApplyRewardPack(capped.get(), RewardSource::Cheats);
}

Tamer::Team Tamer::Members() {
	Team members;
	for (const Critter& member : Get<IRosterReader>().GetParty())
		if (member) members.push_back(member);
	return members;
}

Tamer::Team Tamer::Bench() {
	Team bench = Get<IRosterReader>().GetNonPartyRosterMembers(nullptr);
	std::ranges::stable_sort(bench, IsStronger);
	return bench;
}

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
