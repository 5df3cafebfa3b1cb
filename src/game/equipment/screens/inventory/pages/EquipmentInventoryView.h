#pragma once

#include "game/equipment/screens/inventory/BaseEquipmentInventoryView.h"
#include "velmora/engine/scene/TemplateRef.h"

namespace velmora {
class Group;
class Label;
class ScrollView;
class Scroller;
} // namespace velmora

namespace critters {

class EquipmentCardRow;
class SetButton;
class UiButton;

// An inventory with two pages: a button for each set, and the equipment of the selected set in rows of cards.
class EquipmentInventoryView final : public BaseEquipmentInventoryView {
public:
	static constexpr int CellSize = 144;

	struct Columns {
		int count = 0;
		int padding = 0; // on each side
	};
	static Columns ColumnsFor(float listWidth);

	Ref<UiButton> returnButton;
	Ref<Label> header;
	Ref<Scroller> equipmentsScroll;
	Ref<EquipmentCardRow> equipmentRowPrefab;

	SetButton& AddSetButton();
	void PresentSets();
	// Starts at the first row.
	void PresentEquipments();
	void ResetSetsScroll();

	Columns GetMaxColumnsAndPadding() const;
	// Scrolls to the card. Null when the index is out of range.
	Ref<EquipmentCard> GetEquipmentCard(int index);
	RelicAndCard GetFirstRelicAndCard(EquipmentType type) const override;

	void List(Members& m) override;
	void OnCreated() override { PresentSets(); }

private:
	void ShowPage(bool showsItems);
	Ref<EquipmentCard> CardAt(int row, int column) const;

	TemplateRef setButtonPrefab;
	Ref<Group> setCollectionCanvasGroup;
	Ref<Object> equipmentSetsParent;
	Ref<ScrollView> setsScrollRect;
	Ref<Group> equipmentCollectionCanvasGroup;
};

} // namespace critters
