#pragma once

#include "game/campaign/gameplay/IGameplayService.h"
#include "game/critters/CharacterInstance.h"
#include "game/critters/NewCharacterHandler.h"
#include "game/critters/screens/cards/CharacterCardView.h"
#include "game/roster/IRosterReader.h"
#include "game/save/storages/RosterStorage.h"
#include "game/ui/lists/VirtualVerticalGridScrollV2.h"
#include "game/ui/popups/PopupFactory.h"
#include "game/ui/popups/stack/PopupStackViewController.h"
#include "kit/SaveBuilder.h"
#include "kit/TestPlayer.h"

// For plays of the screens that pick critters from a grid.

// A starter who has come far and has all five party slots for itself.
inline void StartAlone(SaveBuilder& save) {
	save.FinishLessons();
	save.ReachStage({0, 7, 2});
	save.SetAmount(ItemType::SoftCurrency, 50'000);
	save.Load<RosterStorage>().lockedPartySlots = 0;
}

// Outside the party. Its unique id is the name by which the test knows it.
inline CharacterInstance& AddReserve(
	SaveBuilder& save, const std::string& id, const std::string& species, int level = 0, int rank = 0) {
	RosterStorage& roster = save.Load<RosterStorage>();
	const auto party = roster.partyMembers;
	CharacterInstance& critter = save.AddCritter(species, level, rank);
	roster.partyMembers = party;
	const auto record = roster.characters.At(critter.uniqueId());
	roster.characters.Remove(critter.uniqueId());
	critter.SetUniqueId(id);
	roster.characters.Set(id, record);
	return critter;
}

// Battles bring neither rewards nor defeats any more, and nothing covers the campaign.
inline void StopBattles(TestPlayer& player) {
	player.Get<IGameplayService>().DisposeDefaultGameFlowController();
	player.Wait(1);
	player.Get<PopupFactory>().popupStack()->CloseAllPopups();
	player.WaitUntilGone("PopupContainerView");
}

// Null when it has left the roster.
inline std::shared_ptr<NewCharacterHandler> CritterOf(TestPlayer& player, const std::string& id) {
	return player.Get<IRosterReader>().GetCharacterHandler(id);
}

// Null while the grid does not show it.
inline CharacterCardView* CardOf(TestPlayer& player, const std::string& id) {
	for (CharacterCardView* card : player.WaitFor("Roster/Grid").FindAllInChildren<CharacterCardView>()) {
		if (card->characterHandler() && card->characterHandler()->uniqueId() == id) return card;
	}
	return nullptr;
}

inline void TapCard(TestPlayer& player, const std::string& id) {
	player.Wait(0.5);
	player.WaitUntil("the card of " + id, [&] { return CardOf(player, id) != nullptr; });
	player.Tap(CardOf(player, id)->object().FindInParents<VirtualGridCellContainer>()->object());
}
