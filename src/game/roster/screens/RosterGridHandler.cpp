/*
 * Feeds a virtual grid with the roster's cards and tracks the selected critter. The grid knows
 * entries only by their index in data, so sorting or adding entries has to be followed by a
 * refresh. As cells appear, update or disappear, the grid calls back, and cards are taken from the
 * recycler, filled from the entry at that index or returned. Initialize comes first, as it fills
 * data and connects the events.
 */
#include "game/roster/screens/RosterGridHandler.h"

#include "game/critters/OptimizedCharacterSorter.h"
#include "game/critters/screens/cards/CharacterCardRecycler.h"
#include "game/events/SoundEvents.h"
#include "game/roster/IRosterReader.h"
#include "game/roster/RosterService.h"
#include "game/ui/lists/VirtualVerticalGridScrollV2.h"

namespace critters {

namespace {

using CellMotion = VirtualGridCellContainer::Motion;

constexpr Vector2 CellSize{175, 175};
constexpr Vector2 Spacing{30, 30};
constexpr Vector2 MinPadding{35, 35};
constexpr int PresentationDelay = 1; // frames

} // namespace

RosterGridHandler::RosterGridHandler(VirtualVerticalGridScrollV2& grid, ViewControllerFactory& viewControllerFactory,
	RosterService& rosterService, IRosterReader& rosterCache)
	: grid(&grid),
	  rosterService(rosterService),
	  rosterCache(rosterCache),
	  cards(Make<CharacterCardRecycler>(viewControllerFactory)) {}

void RosterGridHandler::Initialize(Critter selected) {
	selectedCharacter = std::move(selected);
	data.reserve(rosterCache.rosterSize());
	for (const auto& [uniqueId, critter] : rosterCache.roster()) Append(critter);
	SortData();
	disposables.Add({
		cards,
		grid->onCellTapped().Bind(this, &RosterGridHandler::OnCellSelected),
		rosterCache.characterAddedBinder().Bind(this, &RosterGridHandler::AddCharacter),
	});
	// Comes last, since the grid's callbacks read the sorted data. SharedFrom requires this
	// handler to be owned by a shared pointer.
	grid->Initialize(SharedFrom(this), static_cast<int>(data.size()), CellSize, Spacing, MinPadding, PresentationDelay,
		CellMotion::Bounce);
}

void RosterGridHandler::Dispose() {
	disposables.Dispose();
	// With no entries left, a late OnCellBecameVisible fails its index check and draws nothing.
	data.clear();
}

void RosterGridHandler::Append(const Critter& critter) {
	data.emplace_back(critter, rosterCache.CharacterPartyIndex(critter->uniqueId()));
}

void RosterGridHandler::AddCharacter(const std::string& uniqueId) {
	Append(rosterCache.GetCharacterHandler(uniqueId));
	grid->UpdateCellCount(static_cast<int>(data.size()));
	UpdateSorting(currentOrderingMode);
}

void RosterGridHandler::UpdateSorting(OrderingMode mode) {
	currentOrderingMode = mode;
	SortData();
	grid->RefreshVisibleCells(UpdateType::Immediate);
}

void RosterGridHandler::SortData() {
	// A tap changes selectedCharacter without updating the entries, so their marks are renewed
	// before each sort.
	for (RosterGridData& entry : data) entry.SetSelected(entry.character() == selectedCharacter);
	OptimizedCharacterSorter::Sort(data, currentOrderingMode);
}

void RosterGridHandler::OnCellBecameVisible(int index, VirtualGridCellContainer& container) {
	// The grid may outlive this handler by a frame.
	if (index < std::ssize(data)) ShowEntry(cards->Fill(container), data[index]);
}

void RosterGridHandler::OnCellBecameInvisible(int, VirtualGridCellContainer& container) { cards->Recycle(container); }

// A container without a card is treated as newly visible. Otherwise the cell bounces only if a
// different critter has moved into it, which must be checked before ShowEntry replaces the card's
// critter.
void RosterGridHandler::OnCellUpdate(int index, VirtualGridCellContainer& container) {
	CharacterCardViewController* card = cards->CardIn(container);
	if (!card) return OnCellBecameVisible(index, container);
	if (card->characterHandler() != data[index].character()) container.DoMotion(CellMotion::Bounce);
	ShowEntry(*card, data[index]);
}

// Sets the critter, layout and selection every time, because a recycled card may still show those
// of another critter.
void RosterGridHandler::ShowEntry(CharacterCardViewController& card, const RosterGridData& entry) const {
	card.SetCharacter(entry.character());
	const CardLayout layout = WithFlag(CardLayout::PartyRooster, CardLayout::Battle, entry.isInParty());
	card.SetLayout(WithFlag(layout, CardLayout::NewBadge, entry.isNewCharacter()));
	card.SetSelected(entry.character() == selectedCharacter);
}

void RosterGridHandler::OnCellSelected(int index) {
	PlayUISoundEvent::Trigger(UiSound::Click);
	// Found before the selection is overwritten, so the old card can be redrawn without its mark.
	// A negative index means there is no such card.
	const int previous = OptimizedCharacterSorter::FindCharacterIndex(data, selectedCharacter.get());
	selectedCharacter = data[index].character();
	if (selectedCharacter->isNew()) rosterService.MarkCrittersNewBadgeSeen(selectedCharacter->uniqueId());
	if (previous >= 0) grid->RefreshCell(previous);
	grid->RefreshCell(index);
	onCharacterSelected.Set(selectedCharacter);
}

// Gives all active cells or none: a single cell without a card makes the result empty. Sorting by
// index puts the cards in grid order.
RosterGridHandler::PresentedCards RosterGridHandler::GetPresentedCards() const {
	PresentedCards presented;
	for (const auto& cell : grid->GetActiveCells()) {
		const auto* card = cards->CardIn(*cell);
		if (!card) return {};
		presented.emplace_back(card->characterHandler(), cell);
	}
	std::ranges::sort(presented, {}, [](const auto& entry) { return entry.second->index; });
	return presented;
}

} // namespace critters
