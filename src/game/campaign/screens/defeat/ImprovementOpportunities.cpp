#include "game/campaign/screens/defeat/ImprovementOpportunities.h"

#include "game/equipment/EquipmentHandler.h"
#include "game/roster/IPartyProvider.h"
#include "game/rules/Defines.h"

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

Target FirstToEvolve(const PartyMembers& members) {
	for (const auto& member : members) {
		if (member.critter->upgradeHints().canUpgradeRankBinder().value()) return member;
	}
	return {};
}

Target HighestBelowItsCap(const PartyMembers& members) {
	Target best;
	for (const auto& member : members) {
		const std::uint8_t level = member.critter->level();
		if (level < member.critter->maxLevel() && (!best || level > best->critter->level())) best = member;
	}
	return best;
}

// test gets a slot and the item in it, or null.
Target FirstSlot(const PartyMembers& members, const std::function<bool(EquipmentType, const EquipmentHandler*)>& test) {
	for (const auto& member : members) {
		for (const auto& [slot, piece] : member.critter->equipment()) {
			if (slot != EquipmentType::Undefined && test(slot, piece.get()))
				return ImprovementTarget{member.partyIndex, member.critter, slot};
		}
	}
	return {};
}

bool HasTreats(const IWalletReader& wallet) {
	for (const auto& [item, amount] : wallet.walletBinders()) {
		if (IsXpConsumable(item) && amount->value() > 0) return true;
	}
	return false;
}

// Whether Training has anything to offer: somebody on the bench who may leave, or a berry.
bool HasOfferings(const IRosterReader& roster, const IWalletReader& wallet) {
	const auto bench = roster.GetNonPartyRosterMembers(nullptr);
	return HasTreats(wallet) || std::ranges::any_of(bench, [](const auto& critter) { return !critter->locked(); });
}

} // namespace

ImprovementOpportunities ImprovementOpportunities::Find(
	IRosterReader& roster, const IWalletReader& wallet, const IEquipmentsReader& inventory) {
	const PartyMembers members = MembersOf(roster.GetParty());
	const bool hasReserves = std::ssize(members) < roster.rosterSize();
	const std::int32_t openSlots = Defines::MaxPartySlots - roster.lockedPartySlotsChangedBinder().value();

	ImprovementOpportunities found;
	found.party = hasReserves && std::ssize(members) < openSlots;
	found.evolution = FirstToEvolve(members);
	if (HasOfferings(roster, wallet)) found.levelUp = HighestBelowItsCap(members);
	found.equipment = FirstSlot(members, [&](EquipmentType slot, const EquipmentHandler* piece) {
		return !piece && inventory.HasEquipmentsForSlot(slot);
	});
	found.equipmentImprovement = FirstSlot(members,
		[](EquipmentType, const EquipmentHandler* piece) { return piece && piece->equipmentInstance()->level() == 0; });
	return found;
}

} // namespace critters
