#pragma once

#include "game/equipment/screens/inventory/IEquipmentInventoryViewController.h"

namespace critters {

class EquipmentGridHandler;
class IconCacheProvider;
class RosterEquipmentInventoryView;

// Connects the roster's inventory to the equipment tab. The grid is filled when it is first shown, so that a large
// inventory does not slow down opening the roster.
class RosterEquipmentViewController final : public IEquipmentInventoryViewController {
public:
	explicit RosterEquipmentViewController(std::shared_ptr<EquipmentGridHandler> gridHandler)
		: gridHandler(std::move(gridHandler)) {}

	void Setup(RosterEquipmentInventoryView& view, std::shared_ptr<IconCacheProvider> icons);

	// Only the first call fills the grid. Later calls keep collapsed groups as they are.
	void Present(EquipmentType equipmentType) override;
	void ResetView() override {}
	void ResetScrollPosition() override;
	void StopScrolling() override;
	void Select(EquipmentCard& card) override;
	void Deselect() override;
	void ShowFirst(EquipmentType type) override;
	void Dispose() override;

private:
	const std::shared_ptr<EquipmentGridHandler> gridHandler;
	Ref<RosterEquipmentInventoryView> view;
	std::shared_ptr<IconCacheProvider> iconCacheProvider;
	bool presented = false;
};

} // namespace critters
