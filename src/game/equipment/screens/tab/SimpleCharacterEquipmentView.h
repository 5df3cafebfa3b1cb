/*
 * Declares the view behind the compact equipment tab. The public widgets are there for the
 * controller to bind and fill, while the private ones change only through the view's own methods.
 */
#pragma once

#include "game/critters/screens/information/CharacterInfoBaseView.h"

namespace velmora {
class Label;
}

namespace critters {

class BaseStatsView;
class DynamicStatsView;
class EquipmentSlotsView;
class IEquipmentsReader;
class NewCharacterHandler;
class UiButton;

// The equipment of a critter without an inventory. A button switches to its current battle stats.
class SimpleCharacterEquipmentView final : public CharacterInfoBaseView {
public:
	Ref<EquipmentSlotsView> slotsView;
	Ref<BaseStatsView> stats;
	Ref<UiButton> lockButton;
	Ref<UiButton> switchViewButton;

	void PresentCharacter(const std::shared_ptr<NewCharacterHandler>& critter, const IEquipmentsReader& inventory);
	void SetLockState(bool isLocked);
	void UpdatePower(std::int32_t powerScore);
	// True shows the equipment, false the battle stats. To toggle, pass the negation of
	// isEquipmentView().
	void SwitchViewMode(bool isEquipmentView);
	bool isEquipmentView() const { return isEquipmentView_; }

	void List(Members& m) override;
	void OnCreated() override;

private:
	Ref<Label> title;
	Ref<Label> powerValueLabel;
	Ref<DynamicStatsView> dynamicStatsView;
	Ref<Object> lockedLayout;
	Ref<Object> unlockedLayout;
	Ref<Group> equipmentViewModeGroup;
	Ref<Group> dynamicStatsViewModeGroup;
	// The button's layout in each mode.
	std::vector<Ref<Object>> equipmentModeLayout;
	std::vector<Ref<Object>> dynamicStatsModeLayout;

	// Written only by SwitchViewMode, since a change made elsewhere would leave the flag out of
	// step with the visible groups.
	bool isEquipmentView_ = true;
};

} // namespace critters
