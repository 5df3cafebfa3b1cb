#pragma once

#include "game/equipment/screens/inventory/IEquipmentInventoryViewController.h"
#include "velmora/base/events/Disposables.h"

#include <map>

namespace critters {

class EquipmentInfoManager;
class EquipmentInventoryView;
class EquipmentScrollDelegate;
class IconCacheProvider;
class IEquipmentsReader;
class SetButton;

// The inventory of the information panel: a page of sets, and a page with the equipment of the selected set.
class DefaultEquipmentInventoryViewController final : public IEquipmentInventoryViewController {
public:
	DefaultEquipmentInventoryViewController(
		IEquipmentsReader& equipmentsCache, const EquipmentInfoManager& equipmentInfoManager);

	void Setup(EquipmentInventoryView& view, std::shared_ptr<IconCacheProvider> icons);

	// The pages are organised by set, so a slot does not filter them.
	void Present(EquipmentType) override {}
	void ResetView() override;
	void ResetScrollPosition() override;
	void StopScrolling() override;
	void Select(EquipmentCard& card) override;
	void Deselect() override;
	Ref<IClickable> GetSetButton(EquipmentSet::SetEffect setEffect) const override;
	Ref<IClickable> GetEquipmentCard(int index) override;
	void Dispose() override { disposables.Dispose(); }

private:
	void AddSet(const EquipmentSet& set);
	void PresentSet(EquipmentSet::SetEffect setEffect);
	void RefreshList();
	void UpdateHeader();

	IEquipmentsReader& equipmentsCache;
	const EquipmentInfoManager& equipmentInfoManager;
	const std::shared_ptr<EquipmentScrollDelegate> equipmentScrollDelegate;

	Ref<EquipmentInventoryView> view;
	std::shared_ptr<IconCacheProvider> iconCacheProvider;
	std::map<EquipmentSet::SetEffect, Ref<SetButton>> setButtons;
	EquipmentSet::SetEffect presentedSetEffect{}; // Undefined on the page of sets
	Ref<EquipmentCard> selectedCard;
	Disposables disposables;
};

} // namespace critters
