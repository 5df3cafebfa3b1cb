#include "game/campaign/screens/defeat/ImprovementOpportunities.h"

#include "game/critters/OfferingXpHelper.h"
#include "game/critters/UpgradeOffering.h"
#include "game/data/Economy.h"
#include "game/equipment/EquipmentHandler.h"
#include "game/roster/IPartyProvider.h"
#include "game/rules/Defines.h"
#include "game/training/screens/tabs/BaseUpgradeViewController.h"

#include <algorithm>
#include <limits>

namespace critters {

namespace {

using Target = ImprovementOpportunities::Target;
using PartyMembers = std::vector<ImprovementTarget>;

PartyMembers MembersOf(const IPartyProvider::Party& party) {
	PartyMembers members;
	for (std::int32_t i = 0; i < std::ssize(party); ++i) {
		if (party[i]) members.push_back({i, party[i]});
	}
	return members;
}

Target FirstToEvolve(const PartyMembers& members, std::int64_t coins, const Economy& economy) {
	for (const auto& member : members) {
		NewCharacterHandler& critter = *member.critter;
		const bool canEvolve = critter.upgradeHints().canUpgradeRankBinder().value();
		if (canEvolve && economy.RankUpCost(critter.rank()) <= coins) return member;
	}
	return {};
}

// Of those who gain a level by this much experience.
Target HighestToLevelUp(const PartyMembers& members, std::int64_t xp, const Economy& economy) {
	Target best;
	for (const auto& member : members) {
		const NewCharacterHandler& critter = *member.critter;
		const std::uint8_t level = critter.level();
		const bool grows = level < critter.maxLevel() &&
			xp >= economy.XpRequiredForLevel(critter.rank(), level) - critter.currentXp().value();
		if (grows && (!best || level > best->critter->level())) best = member;
	}
	return best;
}

Target FirstSlotToFill(const PartyMembers& members, const IEquipmentsReader& inventory) {
	for (const auto& member : members) {
		for (const auto& [slot, piece] : member.critter->equipment()) {
			if (slot != EquipmentType::Undefined && !piece && inventory.HasEquipmentsForSlot(slot))
				return ImprovementTarget{member.partyIndex, member.critter, slot};
		}
	}
	return {};
}

// Of the worn items that are below the highest level and whose upgrade costs no more than these coins.
Target LowestItemToUpgrade(const PartyMembers& members, std::int64_t coins, const Economy& economy) {
	Target best;
	std::uint8_t lowest = Defines::MaxEquipmentLevel;
	for (const auto& member : members) {
		for (const auto& [slot, piece] : member.critter->equipment()) {
			if (slot == EquipmentType::Undefined || !piece) continue;
			const ICharacterEquipmentInstance& item = *piece->equipmentInstance();
			if (item.level() >= lowest || economy.EquipmentUpgradePrice(item.rank()) > coins) continue;
			lowest = item.level();
			best = {member.partyIndex, member.critter, slot};
		}
	}
	return best;
}

// What one upgrade in Training can give: the most valuable friends and berries that the player can pay for.
std::int64_t AffordableXp(const IRosterReader& roster, const IWalletReader& wallet, const Economy& economy) {
	struct Offering {
		std::int64_t xp;
		std::int64_t cost;
	};
	std::vector<Offering> offerings;
	for (const auto& critter : roster.GetNonPartyRosterMembers(nullptr)) {
		if (critter->locked()) continue;
		offerings.push_back({OfferingXpHelper::CalculateOfferingXp(economy, {UpgradeOffering(Guid::New(), critter)}),
			economy.LevelUpCost({critter->instance()}, {})});
	}
	constexpr std::size_t slots = std::tuple_size_v<UpgradeOfferings>;
	for (const auto& [item, amount] : wallet.walletBinders()) {
		if (!IsXpConsumable(item)) continue;
		const auto units = std::min<std::int64_t>(amount->value(), slots);
		offerings.insert(offerings.end(), static_cast<std::size_t>(units),
			{economy.ConsumableXpGain(item), economy.LevelUpCost({}, {{item, 1}})});
	}
	std::ranges::sort(offerings, std::greater(), &Offering::xp);

	std::int64_t coins = wallet.softCurrencyBinder().value();
	std::int64_t xp = 0;
	std::size_t placed = 0;
	for (const Offering& offering : offerings) {
		if (placed == slots) break;
		if (offering.cost > coins) continue;
		++placed;
		coins -= offering.cost;
		xp += offering.xp;
	}
	return xp;
}

} // namespace

ImprovementOpportunities ImprovementOpportunities::Find(
	IRosterReader& roster, const IWalletReader& wallet, const IEquipmentsReader& inventory, const Economy& economy) {
	const PartyMembers members = MembersOf(roster.GetParty());
	const bool hasReserves = std::ssize(members) < roster.rosterSize();
	const std::int32_t openSlots = Defines::MaxPartySlots - roster.lockedPartySlotsChangedBinder().value();

	ImprovementOpportunities found;
	found.party = hasReserves && std::ssize(members) < openSlots;
	const std::int64_t coins = wallet.softCurrencyBinder().value();
	found.evolution = FirstToEvolve(members, coins, economy);
	const std::int64_t xp = AffordableXp(roster, wallet, economy);
	found.levelUp = HighestToLevelUp(members, xp, economy);
	found.equipment = FirstSlotToFill(members, inventory);
	found.equipmentImprovement = LowestItemToUpgrade(members, coins, economy);
	// A late level takes many upgrades, which are worth advising only when nothing else is left.
	const bool hasNoOtherAdvice = !found.party && !found.evolution && !found.equipment && !found.equipmentImprovement;
	if (hasNoOtherAdvice && !found.levelUp && xp > 0)
		found.levelUp = HighestToLevelUp(members, std::numeric_limits<std::int64_t>::max(), economy);
	return found;
}

} // namespace critters
