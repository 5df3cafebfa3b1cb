#pragma once

#include "game/equipment/EquipmentType.h"
#include "game/roster/screens/RosterPopupView.h"
#include "game/shell/menu/MenuPopups.h"
#include "game/ui/popups/AnimatedPopupViewController.h"

namespace critters {

class CharacterEquipmentViewController;
class CharacterService;
class ICharacterEquipmentInstance;
class IClickable;
class IRewarder;
class IRosterReader;
class IToastFactory;
class RosterGridHandler;
class RosterSelection;
class RosterService;

// Runs the roster screen. The player selects a critter from the grid, reads its skills, locks it, or changes its
// equipment. Equipment is handled by the embedded equipment tab, which follows the selection.
class RosterPopupViewController final : public AnimatedPopupViewController<RosterPopupView>, public IRosterPopup {
public:
	NAMED(RosterPopupViewController);
	using Critter = std::shared_ptr<NewCharacterHandler>;

	// The selected critter may be null.
	RosterPopupViewController(Critter critter, std::shared_ptr<IRewarder> rewarder, ViewControllerContext& context);

	// Can also be called after the popup has loaded.
	void PresentEquipmentOnLoad() override;
	Critter selectedCharacter() const;

	// The elements that tutorials highlight; null while they are not visible. Call them after the popup has loaded.
	// A slot is represented by the card of its item, or by its button when it is empty.
	Ref<IClickable> GetSlotOfType(EquipmentType type) const;
	Ref<IClickable> GetWeaponSlot() const;
	// The first one of this type in the inventory. ShowFirstRelic scrolls to it, and is false while there is none.
	bool ShowFirstRelic(EquipmentType type);
	Ref<IClickable> GetFirstRelic(EquipmentType type) const { return GetFirstRelicAndCard(type).second; }
	std::pair<std::shared_ptr<ICharacterEquipmentInstance>, Ref<IClickable>> GetFirstRelicAndCard(
		EquipmentType type) const;
	Ref<IClickable> GetInventoryEquipButton() const;
	Ref<IClickable> GetInventoryUpgradeButton() const;
	Ref<IClickable> GetEquippedUpgradeButton() const;
	// The critter with the highest rank and, among those, the highest level.
	std::pair<Critter, Ref<IClickable>> GetBestCritter() const;
	Ref<IClickable> GetCardByIndex(std::size_t index) const;
	Ref<IClickable> GetCardByCharacter(const Critter& critter) const;

private:
	static constexpr int NoSkill = -1;

	Task<> OnLoadComplete(CancellationToken cancellation) override;
	Task<> OnClose(CancellationToken cancellation) override;
	void OnCloseDenied() override;
	Set currenciesToPresent() const override { return SoftCurrencyOnly; }

	void BindButtons();
	void ShowCharacter(const Critter& critter);
	// Selecting the skill that is shown closes its tooltip.
	void SetSelectedSkill(int index);
	void EnterCritterMode();
	void EnterSkillsMode();
	void DeselectEverything();
	void NextOrdering();
	void OpenSellPopup();

	RosterService& rosterService = Inject();
	IRosterReader& rosterCache = Inject();
	CharacterService& characterService = Inject();
	IToastFactory& toastFactory = Inject();
	const std::shared_ptr<RosterSelection> selection;
	const std::shared_ptr<CharacterEquipmentViewController> characterEquipmentViewController;

	std::shared_ptr<RosterGridHandler> rosterGridHandler;
	Disposables characterBindings;
	OrderingMode orderingMode = OrderingMode::Rank;
	int presentedSkillIndex = NoSkill;
	bool presentEquipmentOnLoad = false;
	bool isReady = false;
};

} // namespace critters
