/*
 * Lists the equipment of one set at a time and keeps that list in step with the inventory. Setup
 * makes a button for each set, and a tap on one runs PresentSet, which collects, sorts and shows
 * the items. presentedSetEffect records which page is open: the header text and the inventory
 * handlers depend on it. Changes to the inventory go through RefreshList, which rebuilds the list
 * at the same scroll position. Setup must run before the other methods, since they use the view it
 * stores.
 */
#include "game/equipment/screens/inventory/pages/DefaultEquipmentInventoryViewController.h"

#include "game/critters/ICharacterInstance.h"
#include "game/equipment/EquipmentInfoManager.h"
#include "game/equipment/IEquipmentsReader.h"
#include "game/equipment/screens/cards/MakeEquipmentHandler.h"
#include "game/equipment/screens/details/EquipmentDetailsTooltip.h"
#include "game/equipment/screens/inventory/StoredEquipment.h"
#include "game/equipment/screens/inventory/pages/EquipmentCardRow.h"
#include "game/equipment/screens/inventory/pages/EquipmentInventoryView.h"
#include "game/equipment/screens/inventory/pages/SetButton.h"
#include "game/ui/controllers/IconCacheProvider.h"
#include "game/ui/lists/RecyclingGridDelegate.h"
#include "game/ui/widgets/UiButton.h"
#include "velmora/base/text/Format.h"
#include "velmora/engine/text/Label.h"
#include "velmora/platform/localization/Localizer.h"

namespace critters {

class EquipmentScrollDelegate final
	: public RecyclingGridDelegate<std::shared_ptr<EquipmentHandler>, EquipmentCardRow, EquipmentCard> {
public:
	float RowHeight(Scroller&, int) override { return EquipmentInventoryView::CellSize; }
};

namespace {

using Self = DefaultEquipmentInventoryViewController;

// Appears in the header text. Nothing here limits the list to this number.
constexpr int ShownSetCapacity = 30;

} // namespace

Self::DefaultEquipmentInventoryViewController(
	IEquipmentsReader& equipmentsCache, const EquipmentInfoManager& equipmentInfoManager)
	: equipmentsCache(equipmentsCache),
	  equipmentInfoManager(equipmentInfoManager),
	  equipmentScrollDelegate(Make<EquipmentScrollDelegate>()) {}

void DefaultEquipmentInventoryViewController::Setup(
	EquipmentInventoryView& inventoryView, std::shared_ptr<IconCacheProvider> icons) {
	using enum EquipmentTooltipOptions;
	view = &inventoryView;
	iconCacheProvider = std::move(icons);
	view->equipmentDetailsTooltip->WithOptions(Upgrade | Sell | Equip);
	// The delegate gets its row template before the scroller gets the delegate as its source.
	equipmentScrollDelegate->SetRowTemplate(*view->equipmentRowPrefab);
	view->equipmentsScroll->SetSource(equipmentScrollDelegate);
	for (const EquipmentSet& set : equipmentInfoManager.GetAllSets()) AddSet(set);
	UpdateHeader();

	// Changes to other sets leave the open list as it is, which keeps its highlight and scroll
	// position.
	const auto isListed = [this](
							  const IEquipmentsReader::Equipment& item) { return item->set() == presentedSetEffect; };
	const auto onChange = [this, isListed](const IEquipmentsReader::Equipment& item) {
		if (isListed(item)) RefreshList();
	};
	disposables.Add({
		equipmentsCache.equipmentsAddedBinder().Bind(this, onChange),
		equipmentsCache.equipmentsRemovedBinder().Bind(this, onChange),
		equipmentsCache.manyEquipmentsRemovedBinder().Bind(this,
			[this, isListed](const IEquipmentsReader::Equipments& items) {
				// However many items of the set were removed together, the list is rebuilt once.
				if (std::ranges::any_of(items, isListed)) RefreshList();
			}),
		equipmentScrollDelegate->onViewSelected().Bind(
			this, [this](const Ref<EquipmentCard>& card) { onSelectEquipment.Set(card); }),
		view->equipmentsScroll->dragBegan().Bind(this, [this] { forceDeSelect.Trigger(); }),
		view->returnButton->clicked().Bind(this, &Self::ResetView),
	});
}

void DefaultEquipmentInventoryViewController::AddSet(const EquipmentSet& set) {
	// The click handler outlives this call, so it captures this copy of the effect and not the
	// set.
	const EquipmentSet::SetEffect effect = set.setEffect;
	SetButton& button = view->AddSetButton();
	button.Set(iconCacheProvider->GetSetIcon(effect), set.setColor);
	setButtons[effect] = &button;
	// BindAndInvoke also calls the handler at once, so the button starts with the current count
	// and badge. The header's handler is only bound, because Setup updates the header after adding
	// the sets.
	disposables.Add({
		button.button->clicked().Bind(this, [this, effect] { PresentSet(effect); }),
		equipmentsCache.GetCountBinder(effect).Bind(this, &Self::UpdateHeader),
		equipmentsCache.GetCountBinder(effect).BindAndInvoke(&button, &SetButton::OnItemCountChange),
		equipmentsCache.GetNewItemsBinder(effect).BindAndInvoke(
			&button, [&button](std::int32_t count) { button.OnNewItemsChange(count > 0); }),
	});
}

void DefaultEquipmentInventoryViewController::PresentSet(EquipmentSet::SetEffect setEffect) {
	IEquipmentsReader::Equipments items;
	equipmentsCache.AggregateEquipmentsOfSet(setEffect, items);
	// Items that rank equal keep the order in which the cache delivered them.
	std::ranges::stable_sort(items, StoredEquipment::ComesBefore, [](const auto& item) -> auto& { return *item; });

	// The columns depend on the width of the list, so they are measured again each time and set
	// before the data is added.
	const auto columns = view->GetMaxColumnsAndPadding();
	equipmentScrollDelegate->SetMaxColumnsAndPadding(columns.count, columns.padding);
	equipmentScrollDelegate->ClearData();
	for (const auto& item : items)
		equipmentScrollDelegate->AddData(MakeEquipmentHandler(item, equipmentInfoManager, *iconCacheProvider));
	view->PresentEquipments();
	// UpdateHeader reads this field, so it is assigned first.
	presentedSetEffect = setEffect;
	UpdateHeader();
}

void DefaultEquipmentInventoryViewController::RefreshList() {
	// The items move to other cards, so the highlight would be on the wrong one.
	forceDeSelect.Trigger();
	// The position is read first, because presenting the set starts the list at its first row.
	const float position = view->equipmentsScroll->scrollPosition();
	PresentSet(presentedSetEffect);
	view->equipmentsScroll->SetScrollPosition(position);
}

void DefaultEquipmentInventoryViewController::UpdateHeader() {
	if (presentedSetEffect == EquipmentSet::SetEffect::Undefined)
		return Localizer::ApplyLocalization(view->header, "equipment_sets_label");
	// A set with 7 items gives its localized name followed by [7/30].
	view->header->SetText(Format("{0} [{1}/{2}]", Localizer::Localize(ToLocalizationNameKey(presentedSetEffect)).text(),
		equipmentsCache.GetCountBinder(presentedSetEffect).value(), ShownSetCapacity));
}

void DefaultEquipmentInventoryViewController::ResetView() {
	// The highlight is dropped while the list is still open. Clearing the set afterwards returns
	// the header to its general label.
	forceDeSelect.Trigger();
	presentedSetEffect = EquipmentSet::SetEffect::Undefined;
	UpdateHeader();
	view->PresentSets();
}

// This resets the page of sets, whereas StopScrolling acts on the list of equipment.
void DefaultEquipmentInventoryViewController::ResetScrollPosition() { view->ResetSetsScroll(); }

void DefaultEquipmentInventoryViewController::StopScrolling() { view->equipmentsScroll->Stop(); }

void DefaultEquipmentInventoryViewController::Select(EquipmentCard& card) {
	// The previous card loses its highlight first, so at most one card is selected.
	Deselect();
	selectedCard = &card;
	card.SetSelected(true);
}

void DefaultEquipmentInventoryViewController::Deselect() {
	// The field is cleared in the same step, so a second call does nothing.
	if (const auto card = std::exchange(selectedCard, nullptr)) card->SetSelected(false);
}

Ref<IClickable> DefaultEquipmentInventoryViewController::GetSetButton(EquipmentSet::SetEffect setEffect) const {
	// Throws std::out_of_range for a set that has no button.
	return setButtons.at(setEffect)->button;
}

Ref<IClickable> DefaultEquipmentInventoryViewController::GetEquipmentCard(int index) {
	return view->GetEquipmentCard(index);
}

} // namespace critters
