/*
 * Applies a player's change to the cached wallet, roster and inventory first, then sends the
 * matching request to the client together with the value the caches assumed, such as the price
 * paid. Payment comes before any other change, so a refused payment leaves the critter as it was.
 * Equipping reuses the removal code for a worn piece, and unlocking a skill is split into paying
 * now and revealing later.
 */
#include "game/roster/CharacterService.h"

#include "game/critters/CharacterInstance.h"
#include "game/critters/NewCharacterHandler.h"
#include "game/data/Economy.h"
#include "game/equipment/EquipmentService.h"
#include "game/requests/IBrokerWriter.h"
#include "game/requests/RequestException.h"
#include "game/roster/ICharacterClient.h"
#include "game/roster/IRosterWriter.h"
#include "game/roster/RosterService.h"
#include "game/skills/NewSkillHandler.h"
#include "game/tutorials/ITutorialWriter.h"

namespace critters {

bool CharacterService::EquipCharacterEquipment(
	const ICharacterInstance& character, const ICharacterEquipmentInstance& equipment) {
	const std::string equipmentId = equipment.uniqueId();
	std::int64_t cost = 0;
	const auto worn = character.characterEquipment().ValueOr(equipment.equipmentType(), nullptr);
	// The false flag keeps the removal from sending its own request, because the equip request
	// already makes the backend remove and charge for the worn piece. If the slot is free, cost
	// stays 0, and that is the amount expected below.
	if (worn && !UnEquipCharacterEquipment(character.uniqueId(), *worn, false, cost)) return false;

	const auto relic = equipmentService.Withdraw(equipmentId);
	if (!relic) {
		RestartGame(RequestException(AnswerCode::NotFound));
		return false;
	}
	ExpectKeepingCode(client.EquipCharacterEquipment(character.uniqueId(), equipmentId, disposeToken()), cost);
	rosterService.AddEquipmentToCharacter(character, relic, true);
	return true;
}

bool CharacterService::UnEquipCharacterEquipment(std::string characterUniqueId,
	const ICharacterEquipmentInstance& equipment, bool triggerCharacterUpdate, std::int64_t& cost) {
	const EquipmentType slot = equipment.equipmentType();
	cost = economy.EquipmentRemovePrice(equipment.rank());
	if (!broker.TryConsume(ItemType::SoftCurrency, cost, ConsumeSource::EquipmentRemove)) return false;

	const auto removed = rosterService.RemoveCharacterEquipment(characterUniqueId, slot, triggerCharacterUpdate);
	if (triggerCharacterUpdate) {
		ExpectKeepingCode(client.UnEquipCharacterEquipment(characterUniqueId, slot, disposeToken()), cost);
	}
	// The relic moves from the critter to the inventory cache, where a later Withdraw can find it.
	if (removed) equipmentService.Add(removed, false);
	return true;
}

void CharacterService::DestroyCharacterEquipment(
	std::string characterUniqueId, const ICharacterEquipmentInstance& equipment) {
	const EquipmentType slot = equipment.equipmentType();
	// The removed relic is not added to the inventory, unlike when unequipping, and no price is
	// charged.
	rosterService.RemoveCharacterEquipment(characterUniqueId, slot, true);
	ExpectKeepingCode(client.DestroyEquipment(characterUniqueId, slot, disposeToken()), true);
}

std::function<void()> CharacterService::UnlockSkill(std::string characterUniqueId, std::int32_t skillIndex) {
	// Must be read before SetFreeSkillPurchased below; otherwise the free first unlock would be
	// charged.
	const std::int64_t cost = tutorial.freeSkillPurchased() ? economy.SkillUnlockCost(skillIndex) : 0;
	if (!broker.TryConsume(ItemType::SoftCurrency, cost, ConsumeSource::CharacterSkillUnlock)) {
		RestartGame(RequestException(AnswerCode::Mismatch));
		return nullptr;
	}
	tutorial.SetFreeSkillPurchased();
	Expect(client.UnlockCharacterSkill(characterUniqueId, skillIndex, disposeToken()), cost);
	// The caller may run this function after the service is gone, so it holds only a weak
	// reference and then does nothing.
	return [weak = WeakFrom(this), characterUniqueId, skillIndex] {
		if (const auto self = weak.lock()) self->RevealSkill(characterUniqueId, static_cast<std::size_t>(skillIndex));
	};
}

void CharacterService::RevealSkill(const std::string& characterUniqueId, std::size_t slot) {
	const auto record = roster.GetMemberInstance(characterUniqueId);
	// The critter may have left the roster since the skill was paid for. A negative index became a
	// huge unsigned number in the cast and is rejected here too.
	if (!record || slot >= record->skills().size()) return;
	// The skill is activated before the notifications, so that listeners that read it find the new
	// state.
	record->skills()[slot]->Activate();
	const auto critter = roster.GetCharacterHandler(characterUniqueId);
	if (const auto skill = critter->skills().at(slot)) skill->TriggerSkillChanged();
	critter->TriggerCharacterInstanceChanged();
	roster.TriggerRosterChanged();
}

void CharacterService::SetCharacterLocked(std::string characterUniqueId, bool isLocked) {
	roster.SetCharacterLocked(characterUniqueId, isLocked);
	ExpectKeepingCode(client.SetCharacterLocked(characterUniqueId, isLocked, disposeToken()), isLocked);
}

} // namespace critters
