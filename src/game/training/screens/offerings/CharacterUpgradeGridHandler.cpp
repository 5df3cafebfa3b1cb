/*
 * Keeps a sorted list of offerings and draws it into the cells that the virtual grid reports as
 * visible. UpdateData rebuilds the list for the current tab, SortData orders it, and the grid is
 * then told the new count and refreshed. Taps go through SelectOffering, which either changes the
 * critter in training or asks the tab's selection handler. The list index is the cell index, so
 * list and cell count have to change together. Critter cards and consumable cells are pooled
 * separately and swapped inside the same containers.
 */
#include "game/training/screens/offerings/CharacterUpgradeGridHandler.h"

#include "game/critters/NewCharacterHandler.h"
#include "game/critters/OptimizedCharacterSorter.h"
#include "game/critters/screens/cards/CharacterCardRecycler.h"
#include "game/events/SoundEvents.h"
#include "game/requests/IBrokerReader.h"
#include "game/roster/IRosterReader.h"
#include "game/roster/RosterService.h"
#include "game/training/screens/offerings/IUpgradeSelectionHandler.h"
#include "game/training/screens/offerings/UpgradeSlot.h"
#include "game/training/screens/tabs/BaseUpgradeViewController.h"
#include "game/ui/cells/AdvancedImageCell.h"

#include <algorithm>

namespace critters {

namespace {

constexpr Vector2 CellSize{175, 175};
constexpr Vector2 Spacing{30, 30};
constexpr Vector2 MinPadding{35, 35};

// Null for an empty container and for one that holds a critter card, which is how the cell
// callbacks tell the two kinds of content apart.
ConsumableCell* ConsumableIn(const VirtualGridCellContainer& container) {
	return container.content() ? container.content()->Find<ConsumableCell>() : nullptr;
}

} // namespace

CharacterUpgradeGridHandler::CharacterUpgradeGridHandler(Ref<VirtualVerticalGridScrollV2> grid,
	ViewControllerFactory& viewControllerFactory, RosterService& rosterService, IRosterReader& rosterCache,
	IBrokerReader& brokerReader, IconCacheProvider& icons, TemplateRef consumableCellTemplate)
	: grid(grid),
	  rosterService(rosterService),
	  rosterCache(rosterCache),
	  brokerReader(brokerReader),
	  icons(icons),
	  consumableCellTemplate(std::move(consumableCellTemplate)),
	  cards(std::make_shared<CharacterCardRecycler>(viewControllerFactory)) {}

// Separate from the constructor, because shared_from_this needs an object that a shared_ptr
// already owns.
void CharacterUpgradeGridHandler::Initialize(Critter critter) {
	selectedCharacter = std::move(critter);
	disposables.Add({cards, grid->onCellTapped().Bind(this, &CharacterUpgradeGridHandler::OnCellTapped),
		rosterCache.characterAddedBinder().Bind(this, &CharacterUpgradeGridHandler::OnCharacterAdded)});
	UpdateData();
	SortData();
	// The pointer shares ownership with this object but points to its grid interface. The list is
	// filled and sorted first, since the grid takes its count here and asks for cells by index.
	grid->Initialize(std::shared_ptr<IVirtualGridHandler>(shared_from_this(), this), count(), CellSize, Spacing,
		MinPadding, 1, VirtualGrid::Motion::Bounce);
}

// With the list empty, OfferingAt returns null for each index, so a late cell callback does
// nothing. The handler is a plain pointer that this class does not own, so it is dropped too.
void CharacterUpgradeGridHandler::Dispose() {
	data.clear();
	selectionHandler = nullptr;
	disposables.Dispose();
}

// Rank and Skill need a selected critter, because Lists compares the others with it. Undefined
// leaves targetTab alone, so that picking still highlights critters for the last tab. The rebuilt
// list is unsorted until UpdateSorting runs at the end.
void CharacterUpgradeGridHandler::SetTab(UpgradeTab tab, IUpgradeSelectionHandler* handler) {
	selectionHandler = handler;
	currentTab = tab;
	if (tab != UpgradeTab::Undefined) targetTab = tab;
	UpdateData();
	grid->UpdateCellCount(count());
	grid->ResetViewport();
	UpdateSorting(currentOrderingMode);
}

void CharacterUpgradeGridHandler::SetTargetTab(UpgradeTab tab) {
	targetTab = tab;
	UpdateSorting(currentOrderingMode);
}

void CharacterUpgradeGridHandler::UpdateSorting(OrderingMode orderingMode) {
	currentOrderingMode = orderingMode;
	SortData();
	grid->RefreshVisibleCells(UpdateType::Immediate);
}

void CharacterUpgradeGridHandler::UpdateData() {
	data.clear();
	for (const auto& [id, critter] : rosterCache.roster()) AddIfListed(critter);
	for (const ItemType item : GetAllItemTypes()) {
		if (!Lists(item)) continue;
		// Caps the entries at the number of slots: with six slots, 20 owned units give six entries
		// and two units give two. Each unit has its own ID, so it can be selected on its own.
		const auto units = std::min<std::int64_t>(brokerReader.Get(item), std::tuple_size_v<UpgradeOfferings>);
		for (std::int64_t unit = 0; unit < units; ++unit) data.emplace_back(UpgradeOffering(Guid::New(), item));
	}
}

// The critter in training passes its own test on each tab and stays in the list, where a tap on it
// ends the training.
bool CharacterUpgradeGridHandler::Lists(const NewCharacterHandler& critter) const {
	if (currentTab == UpgradeTab::Rank) return critter.rank() == selectedCharacter->rank();
	if (currentTab == UpgradeTab::Skill) return critter.id() == selectedCharacter->id();
	return true;
}

bool CharacterUpgradeGridHandler::Lists(ItemType item) const {
	// For a critter of rank 3, badges of rank 3 and 4 are listed and one of rank 2 is not. Skill
	// and picking list no consumables.
	if (currentTab == UpgradeTab::Rank) return IsRankUpConsumable(item) && GetRank(item) >= selectedCharacter->rank();
	return currentTab == UpgradeTab::Level && IsXpConsumable(item);
}

void CharacterUpgradeGridHandler::AddIfListed(const Critter& critter) {
	if (!critter || !Lists(*critter)) return;
	const std::int32_t slot = rosterCache.CharacterPartyIndex(critter->uniqueId());
	data.emplace_back(UpgradeOffering(Guid::New(), critter, slot < 0 ? UpgradeOffering::UnknownPartyIndex : slot));
}

// Adds to the list instead of rebuilding it, since the offerings in the slots refer to its entries.
void CharacterUpgradeGridHandler::OnCharacterAdded(const std::string& uniqueId) {
	// A critter that the current tab does not accept adds nothing. A new entry lands at the end,
	// so the list is sorted again below.
	AddIfListed(rosterCache.GetCharacterHandler(uniqueId));
	grid->UpdateCellCount(count());
	UpdateSorting(currentOrderingMode);
}

void CharacterUpgradeGridHandler::SortData() {
	// Consumables have no critter, so without the null test they would count as selected whenever
	// no critter is.
	for (auto& entry : data) entry.selected = selectedCharacter && entry.character() == selectedCharacter;
	if (targetTab == UpgradeTab::Rank)
		OptimizedCharacterSorter::SortForEvolution(data, currentOrderingMode);
	else
		OptimizedCharacterSorter::Sort(data, currentOrderingMode);
	if (currentTab != UpgradeTab::Rank) return;
	// A badge of a higher rank does no more than one of the critter's own. Quick taps shall not waste it.
	const auto badges = std::ranges::find_if(data, &SortableUpgradeOffering::isConsumable);
	// Sorts the first unbroken run of consumables and leaves its place among the critters as it
	// is. Ranks 5, 3, 4, 3 become 3, 3, 4, 5, and without consumables the range is empty.
	const auto badgesEnd = std::find_if_not(badges, data.end(), [](const auto& entry) { return entry.isConsumable(); });
	std::ranges::stable_sort(badges, badgesEnd, {}, &SortableUpgradeOffering::rank);
}

void CharacterUpgradeGridHandler::OnCellTapped(int index) {
	PlayUISoundEvent::Trigger(UiSound::Click);
	if (const UpgradeOffering* offering = OfferingAt(index)) SelectOffering(*offering);
}

// Takes a copy, because the caller may pass a reference into the list or a slot, and the events
// raised below can lead to a rebuilt list and emptied slots.
void CharacterUpgradeGridHandler::SelectOffering(UpgradeOffering offering) {
	// Compares IDs rather than positions, as sorting moves the entries and a slot holds its own
	// offering.
	const auto entry = std::ranges::find(data, offering.id(), [](const auto& each) { return each.offering.id(); });
	if (entry == data.end()) return;
	const auto index = static_cast<int>(entry - data.begin());
	if (selectedCharacter && offering.character() == selectedCharacter) {
		UnselectCharacter();
		return targetCharacterSelected.Set(nullptr);
	}
	if (offering.isNewCharacter()) rosterService.RemoveCrittersNewBadge();
	// Without a handler the player is picking. The critter is stored before the event, since the
	// popup answers with SetTab, which filters the list by it.
	if (!selectionHandler) {
		selectedCharacter = offering.character();
		return targetCharacterSelected.Set(offering.character());
	}
	if (!selectionHandler->CanSelectOffering(offering)) return;
	selectionHandler->Select(offering);
	grid->RefreshCell(index);
}

// Gives all matches or none: if one listed cell in the range has no content yet, the result is
// empty, so callers never choose from half a screen. The end of the range is inclusive. The
// results refer to list entries and must be used before the list changes.
std::vector<CharacterUpgradeGridHandler::ShownCell> CharacterUpgradeGridHandler::FindCells(
	const std::function<bool(const UpgradeOffering&)>& test) const {
	std::vector<ShownCell> found;
	const GridMetrics::Range range = grid->GetVisibleRange();
	for (int index = range.start; index <= range.end; ++index) {
		VirtualGridCellContainer* cell = grid->GetCellContainer(index);
		const UpgradeOffering* offering = OfferingAt(index);
		if (!offering) continue;
		if (!cell || !cell->content()) return {};
		if (test(*offering)) found.push_back({*offering, *cell});
	}
	return found;
}

const UpgradeOffering* CharacterUpgradeGridHandler::OfferingAt(int index) const {
	return index >= 0 && index < count() ? &data[static_cast<std::size_t>(index)].offering : nullptr;
}

void CharacterUpgradeGridHandler::OnCellBecameVisible(int index, VirtualGridCellContainer& container) {
	const UpgradeOffering* offering = OfferingAt(index);
	if (!offering) return;
	// Empties the container first, because OnCellUpdate also comes here when the old content is of
	// the wrong kind.
	OnCellBecameInvisible(index, container);
	if (!offering->isConsumable()) return FillCard(cards->Fill(container), *offering);
	ConsumableCell& cell = TakeConsumableCell();
	container.SetContent(&cell.object(), VirtualGrid::Motion::BounceAndFade);
	FillConsumable(cell, *offering);
}

void CharacterUpgradeGridHandler::OnCellBecameInvisible(int, VirtualGridCellContainer& container) {
	if (ConsumableCell* cell = ConsumableIn(container)) {
		container.SetContent(nullptr);
		recycledConsumableCells.push_back(cell);
	}
	cards->Recycle(container);
}

// Reuses the content if its kind still fits and otherwise builds the cell anew. A card bounces
// only when it changes to another critter, not when its state is refreshed.
void CharacterUpgradeGridHandler::OnCellUpdate(int index, VirtualGridCellContainer& container) {
	const UpgradeOffering* offering = OfferingAt(index);
	if (!offering) return;
	if (ConsumableCell* cell = ConsumableIn(container); cell && offering->isConsumable())
		return FillConsumable(*cell, *offering);
	CharacterCardViewController* card = cards->CardIn(container);
	if (!card || offering->isConsumable()) return OnCellBecameVisible(index, container);
	if (card->characterHandler() != offering->character()) container.DoMotion(VirtualGrid::Motion::Bounce);
	FillCard(*card, *offering);
}

bool CharacterUpgradeGridHandler::IsOffered(const UpgradeOffering& offering) const {
	return selectionHandler && selectionHandler->IsSelected(offering);
}

// Requires an offering with a critter. While a tab is open, party members other than the one in
// training are locked. While picking, the card instead shows whether the critter can use the
// target tab.
CardLayout CharacterUpgradeGridHandler::LayoutFor(const UpgradeOffering& offering) const {
	using enum CardLayout;
	NewCharacterHandler& critter = *offering.character();
	const bool isTrained = &critter == selectedCharacter.get();
	const bool isInParty = rosterCache.CharacterIsInParty(critter.uniqueId());
	CardLayout layout = WithFlag(PartyRooster, NewBadge, critter.isNew());
	layout = WithFlag(layout, Battle, isInParty);
	layout = WithFlag(layout, Upgrade, isTrained);
	if (selectionHandler)
		return WithFlag(WithFlag(layout, Selected, IsOffered(offering)), Locked, isInParty && !isTrained);

	CharacterUpgradeHints& hints = critter.upgradeHints();
	layout = WithFlag(layout, Pips, targetTab == UpgradeTab::Skill && hints.canUpgradeSkillBinder().value());
	return WithFlag(layout, Evolution, targetTab == UpgradeTab::Rank && hints.canUpgradeRankBinder().value());
}

void CharacterUpgradeGridHandler::FillCard(CharacterCardViewController& card, const UpgradeOffering& offering) const {
	card.SetCharacter(offering.character());
	card.SetSelected(offering.character() == selectedCharacter);
	card.SetLayout(LayoutFor(offering));
	card.view->SetNotifications(true, offering.isNewCharacter());
}

void CharacterUpgradeGridHandler::FillConsumable(ConsumableCell& cell, const UpgradeOffering& offering) const {
	cell.Setup(ConsumableCellData(offering.consumable(), icons));
	cell.SetChecked(IsOffered(offering));
}

// Drops pooled references that have become null and creates a cell under the grid when none is
// left. OnCellBecameInvisible puts the cell back into the pool.
ConsumableCell& CharacterUpgradeGridHandler::TakeConsumableCell() {
	while (!recycledConsumableCells.empty()) {
		const Ref<ConsumableCell> cell = recycledConsumableCells.back();
		recycledConsumableCells.pop_back();
		if (cell) return *cell;
	}
	return *consumableCellTemplate.Instantiate(&grid->object()).Find<ConsumableCell>();
}

} // namespace critters
