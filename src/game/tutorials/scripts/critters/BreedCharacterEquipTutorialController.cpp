/*
 * Guides a bred critter into the party through the party management popup, then points at the boss
 * button if the boss is ready. Script lets the player tap the targets chosen by GetPartyTargets; a
 * newcomer already in the party completes the tutorial at once.
 */
#include "game/tutorials/scripts/critters/BreedCharacterEquipTutorialController.h"

#include "game/critters/NewCharacterHandler.h"
#include "game/party/screens/management/PartyManagementPopupView.h"
#include "game/roster/IRosterReader.h"
#include "game/tutorials/scripts/SharedLessons.h"
#include "game/tutorials/scripts/TutorialDirector.h"

namespace critters {

Task<> BreedCharacterEquipTutorialController::Script(std::int8_t) {
	if (NewcomerInParty()) co_return Complete();
	const auto view = co_await SharedLessons::OpenPartyManagement(*director);
	co_await SharedLessons::ChooseAndConfirm(*director, view, GetPartyTargets(*view));
	if (IsBossReady()) co_await director->PointAt({director->BossButton()}, {.delay = 0.3});
	Complete();
}

std::vector<TutorialDirector::Target> BreedCharacterEquipTutorialController::GetPartyTargets(
	const PartyManagementPopupView& view) const {
	const auto party = rosterCache.GetParty();
	// Locked slots are cut from the end, but at least one slot stays: of 5 slots with 2 locked,
	// the first 3 are open.
	const auto open = std::span(party).first(
		party.size() - std::min<std::size_t>(rosterCache.lockedPartySlotsChangedBinder().value(), party.size() - 1));
	const auto empty = std::ranges::count(open, nullptr);
	if (empty > 0) {
		// A selected card leaves the grid, and the next one takes its position.
		const auto taps = std::min<std::ptrdiff_t>(empty, rosterCache.rosterSize() - rosterCache.GetActivePartySize());
		// With 2 empty slots and 3 critters outside the party, this gives 2 taps on cell 0.
		return std::vector(static_cast<std::size_t>(taps), SharedLessons::CritterCell(view.scrollerParent(), 0));
	}
	// No open slot is empty here, so each can be dereferenced. Level only decides between members
	// of equal rarity.
	const auto weakest = std::ranges::min_element(
		open, {}, [](const Critter& each) { return std::pair(each->rarity(), each->level()); });
	// The removed party member becomes the first card in the grid.
	return {SharedLessons::Fixed(view.GetPartySlotButton(static_cast<int>(weakest - open.begin()))),
		SharedLessons::CritterCell(view.scrollerParent(), 1)};
}

} // namespace critters
