/*
 * Connects the roster to a recycling grid and turns taps into a choice of two parents. The list in
 * data gives each cell index its critter, so a change to its length or order must be followed by a
 * grid update. Taps go through OnCellSelected to SetParent, which stores the choice, raises the
 * event and refreshes the visible cards. The cell callbacks then work out selection and locks anew
 * from parents_, which is the single source for both.
 */
#include "game/breeding/screens/BreedingGridHandler.h"

#include "game/critters/OptimizedCharacterSorter.h"
#include "game/critters/screens/cards/CharacterCardRecycler.h"
#include "game/events/SoundEvents.h"
#include "game/roster/IRosterReader.h"

#include <algorithm>

namespace critters {

namespace {

constexpr Vector2 CellSize{175, 215};
constexpr Vector2 Spacing{30, 30};
constexpr Vector2 MinPadding{35, 35};

} // namespace

BreedingGridHandler::BreedingGridHandler(Ref<VirtualVerticalGridScrollV2> grid,
	ViewControllerFactory& viewControllerFactory, IRosterReader& rosterCache, OrderingMode orderingMode)
	: grid(grid),
	  rosterCache(rosterCache),
	  cards(std::make_shared<CharacterCardRecycler>(viewControllerFactory)),
	  currentOrderingMode(orderingMode) {}

void BreedingGridHandler::Initialize() {
	disposables.Add({cards, grid->onCellTapped().Bind(this, &BreedingGridHandler::OnCellSelected),
		rosterCache.characterAddedBinder().Bind(this, &BreedingGridHandler::AddCharacter)});
	for (const auto& [id, critter] : rosterCache.roster()) data.emplace_back(critter);
	// The list is filled and sorted before the grid starts, because the grid needs its size and
	// asks for critters by index.
	SortData();
	// The grid gets a pointer that shares ownership of this handler, so the handler must itself be
	// held by a shared pointer.
	grid->Initialize(std::shared_ptr<IVirtualGridHandler>(shared_from_this(), this), static_cast<int>(data.size()),
		CellSize, Spacing, MinPadding, 1, VirtualGrid::Motion::Bounce);
}

void BreedingGridHandler::Dispose() {
	data.clear();
	// The grid may outlive this handler and must not keep cells that have returned to the object pool.
	if (grid) grid->UpdateCellCount(0);
	// The card recycler is among these, so it is disposed only after the grid has let go of its
	// cells.
	disposables.Dispose();
}

void BreedingGridHandler::SortData() {
	// The sorter sees only the list entries, so the selection is copied into them first.
	for (CharacterGridData& entry : data) entry.SetSelected(IsParent(entry.character()));
	OptimizedCharacterSorter::Sort(data, currentOrderingMode);
}

void BreedingGridHandler::UpdateSorting(OrderingMode orderingMode) {
	currentOrderingMode = orderingMode;
	SortData();
	grid->RefreshVisibleCells(UpdateType::Immediate);
}

void BreedingGridHandler::AddCharacter(const std::string& uniqueId) {
	data.emplace_back(rosterCache.GetCharacterHandler(uniqueId));
	grid->UpdateCellCount(static_cast<int>(data.size()));
	UpdateSorting(currentOrderingMode);
}

void BreedingGridHandler::OnCellSelected(int index) {
	PlayUISoundEvent::Trigger(UiSound::Click);
	const Critter critter = CritterAt(index);
	// A null critter must stop here: SideOf would match it to an empty side, and IsParent would
	// take it for a selected parent.
	if (!critter) return;
	if (IsParent(critter)) return ResetSelection(SideOf(critter));
	const std::size_t freeSide = SideOf(nullptr);
	// Both sides are taken. The tap is ignored until one parent is deselected.
	if (freeSide == parents_.size()) return;
	if (SharesGenderWithParent(*critter)) return selectionError.Set(SelectionError::SameGender);
	if (critter->BreedingTimer() > TimeSpan()) return selectionError.Set(SelectionError::InCooldown);
	SetParent(freeSide, critter);
}

// The new parent is stored before the event, so listeners already see it in parents(). The list is
// not sorted again here, so a tapped card stays in its place until the next sort.
void BreedingGridHandler::SetParent(std::size_t side, Critter critter) {
	parents_.at(side) = std::move(critter);
	parentChanged.Set(side);
	grid->RefreshVisibleCells(UpdateType::Immediate);
}

// Compares pointers, not ids. With an empty left side and B on the right, null gives 0, B gives 1
// and another critter gives 2.
std::size_t BreedingGridHandler::SideOf(const Critter& critter) const {
	return static_cast<std::size_t>(std::ranges::find(parents_, critter) - parents_.begin());
}

bool BreedingGridHandler::SharesGenderWithParent(const NewCharacterHandler& critter) const {
	return std::ranges::any_of(
		parents_, [&](const Critter& parent) { return parent && parent->gender() == critter.gender(); });
}

BreedingGridHandler::Critter BreedingGridHandler::CritterAt(int index) const {
	return index >= 0 && index < std::ssize(data) ? data[static_cast<std::size_t>(index)].character() : nullptr;
}

void BreedingGridHandler::SetupCard(CharacterCardViewController& card, const Critter& critter) const {
	const bool bothChosen = parents_[0] && parents_[1];
	card.SetCharacter(critter);
	card.SetSelected(IsParent(critter));
	card.EnableBreedOverlay();
	card.SetLayout(CardLayout::BasicWithGender);
	// With one male chosen, the other males are locked; with both sides filled, all but the two
	// parents are. A cooldown does not lock a card, but is reported on a tap.
	card.SetLocked(!IsParent(critter) && (bothChosen || SharesGenderWithParent(*critter)));
}

void BreedingGridHandler::OnCellBecameVisible(int index, VirtualGridCellContainer& container) {
	if (const Critter critter = CritterAt(index)) SetupCard(cards->Fill(container), critter);
}

void BreedingGridHandler::OnCellBecameInvisible(int, VirtualGridCellContainer& container) { cards->Recycle(container); }

void BreedingGridHandler::OnCellUpdate(int index, VirtualGridCellContainer& container) {
	CharacterCardViewController* card = cards->CardIn(container);
	const Critter critter = CritterAt(index);
	// A cell without a card is filled as if it had just appeared. Without a critter, that call
	// leaves the cell as it is.
	if (!card || !critter) return OnCellBecameVisible(index, container);
	// Both old values must be read before SetupCard overwrites them. They limit the motion to
	// cards that show another critter or whose lock has changed.
	const bool isOther = card->characterHandler() != critter;
	const bool wasLocked = card->ViewLocked();
	SetupCard(*card, critter);
	if (isOther || wasLocked != card->ViewLocked()) container.DoMotion(VirtualGrid::Motion::BounceAndFade);
}

} // namespace critters
