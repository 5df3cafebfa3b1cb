#pragma once

#include "game/critters/screens/information/CharacterInfoBaseViewController.h"
#include "game/equipment/screens/tab/SimpleCharacterEquipmentView.h"

namespace critters {

class CharacterService;
class Economy;
class EquipmentBalanceManager;
class EquipmentInfoManager;
class EquipmentSlotView;
class IRosterPopup;
class IToastFactory;
class IUIStateReader;
class MenuTabViewController;

// The equipment tab below the battle. It shows the equipment of the selected critter, and only its lock can be changed.
// The tooltip of a slot leads to the roster, where equipment is changed.
class SimpleCharacterEquipmentViewController final
	: public CharacterInfoBaseViewController<SimpleCharacterEquipmentView> {
public:
	SimpleCharacterEquipmentViewController(std::shared_ptr<MenuTabViewController> menuBar,
		std::shared_ptr<ICharacterSelectionHandler> characterSelectionHandler, ViewControllerContext& context);

	void Enable() override;
	void Disable() override;

private:
	void SetupView() override;
	void OnCharacterSelected(const Critter& critter) override;
	void PresentStats();
	// Selecting the same slot again closes its tooltip.
	void SelectSlot(const Ref<EquipmentSlotView>& slot);
	void DeselectSlot();
	void SwitchViewMode();
	void SwitchManageState(bool rosterAvailable);
	void OpenRoster();
	// Null while the roster is closed.
	IRosterPopup* rosterPopup() const;

	const Economy& economy = Inject();
	IEquipmentsReader& equipmentsReader = Inject();
	const EquipmentInfoManager& equipmentInfoManager = Inject();
	const EquipmentBalanceManager& equipmentBalanceManager = Inject();
	CharacterService& characterService = Inject();
	IUIStateReader& uiStateCache = Inject();
	IToastFactory& toastFactory = Inject();
	const std::weak_ptr<MenuTabViewController> menuTabViewController;

	Disposables characterBindings;
	Ref<EquipmentSlotView> selectedSlotView;
};

} // namespace critters
