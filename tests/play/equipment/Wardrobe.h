/*
 * Prepares stocks of relics in a save and gives the plays short ways to the leader and the roster.
 * The save helpers run before the game starts, the others act on a running player. OpenRoster
 * stops the battle first, so a test can compare coins from then on.
 */
#pragma once

#include "game/battle/simulation/GameplaySimulator.h"
#include "game/critters/CharacterInstance.h"
#include "game/critters/NewCharacterHandler.h"
#include "game/equipment/EquipmentFactory.h"
#include "game/roster/IRosterReader.h"
#include "game/roster/screens/RosterPopupViewController.h"
#include "game/save/storages/InventoryStorage.h"
#include "game/shell/menu/MenuTabViewController.h"
#include "game/ui/popups/PopupFactory.h"
#include "kit/SaveBuilder.h"
#include "kit/TestPlayer.h"

// What the plays and the tour of the equipment screens share.
namespace Wardrobe {

using SetEffect = EquipmentSet::SetEffect;

// Files the relic under its id and returns that same instance, so a caller can still change the
// level or the new mark after it is stored.
inline CharacterEquipmentInstance& Store(SaveBuilder& save, const std::string& id, SetEffect set, EquipmentType type,
	std::uint8_t rank = 0, Rarity rarity = Rarity::Rare) {
	const auto relic = std::make_shared<CharacterEquipmentInstance>(set, rank, rarity, type, RewardSource::Undefined);
	relic->SetUniqueId(id);
	relic->SetNew(false);
	save.Load<InventoryStorage>().equipments.Set(id, relic);
	return *relic;
}

// In the order of the grid. Two pieces of either set give a bonus.
inline void FourRelics(SaveBuilder& save) {
	// Drops what the prepared save held, so that counts start from exactly these four.
	save.Load<InventoryStorage>().equipments = {};
	Store(save, "strong-sword", SetEffect::LifePercentage, EquipmentType::Weapon, 3, Rarity::Legendary);
	Store(save, "weak-sword", SetEffect::LifePercentage, EquipmentType::Weapon, 1);
	Store(save, "hat", SetEffect::LifePercentage, EquipmentType::HeadWear, 2, Rarity::Epic);
	Store(save, "boots", SetEffect::AttackPercentage, EquipmentType::Boot).SetNew(true);
}

// Then nothing but the player changes wallet, critters and inventory.
inline void FreezeBattle() { GameplaySimulator::SetSpeed(0); }

inline std::shared_ptr<NewCharacterHandler> Leader(TestPlayer& player) {
	return player.Get<IRosterReader>().GetPartyMember(0);
}

inline std::shared_ptr<RosterPopupViewController> OpenRoster(TestPlayer& player) {
	FreezeBattle();
	player.Tap("MenuTabView/Roster");
	player.WaitFor<RosterPopupView>();
	// Lets the opening finish before the popup is handed out.
	player.Wait(0.7);
	return std::dynamic_pointer_cast<RosterPopupViewController>(
		player.Get<PopupFactory>().mainMenu()->presentedPopup());
}

} // namespace Wardrobe
