#pragma once

#include "game/equipment/EquipmentType.h"
#include "game/roster/screens/RosterPopupView.h"
#include "game/shell/menu/MenuPopups.h"
#include "game/ui/popups/AnimatedPopupViewController.h"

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

// The screen of all critters. The player picks one from the grid, reads its skills, locks it or dresses it; dressing is
// the work of the embedded equipment tab, which follows this screen's selection.
class RosterPopupViewController final : public AnimatedPopupViewController<RosterPopupView>, public IRosterPopup {
public:
	using Critter = std::shared_ptr<NewCharacterHandler>;

	// The critter may be null.
	RosterPopupViewController(Critter critter, std::shared_ptr<IRewarder> rewarder, ViewControllerContext& context);

	// Also works once it has loaded.
	void PresentEquipmentOnLoad() override;
	Critter selectedCharacter() const;

	// For lessons, once it has loaded. What is not in view is null.
	// The card of a slot that holds something, else its button.
	Ref<IClickable> GetSlotOfType(EquipmentType type) const;
	Ref<IClickable> GetWeaponSlot() const;
	Ref<IClickable> GetFirstRelic() const { return GetFirstRelicAndCard().second; }
	std::pair<std::shared_ptr<ICharacterEquipmentInstance>, Ref<IClickable>> GetFirstRelicAndCard() const;
	Ref<IClickable> GetInventoryEquipButton() const;
	Ref<IClickable> GetInventoryUpgradeButton() const;
	Ref<IClickable> GetEquippedUpgradeButton() const;
	// Of the highest rank, then the highest level.
	std::pair<Critter, Ref<IClickable>> GetBestCritter() const;
	Ref<IClickable> GetCardByIndex(std::size_t index) const;
	Ref<IClickable> GetCardByCharacter(const Critter& critter) const;

private:
	static constexpr int NoSkill = -1;

	Task<> OnLoadComplete(CancellationToken cancellation) override;
	Task<> OnClose(CancellationToken cancellation) override;
	Set currenciesToPresent() const override { return SoftCurrencyOnly; }

	void BindButtons();
	void ShowCharacter(const Critter& critter);
	// Asking for the skill that is shown closes it.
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
