#pragma once

#include "base/events/BindableEvent.h"
#include "engine/picture/Sprite.h"
#include "game/training/screens/offerings/UpgradeSlot.h"
#include "game/ui/widgets/UiButton.h"

// The panel of one tab of the training popup: a line of text above the slots, and a preview below. Slots and button are
// the popup's, and belong to the panel that was set up last.
class BaseUpgradeView : public Component {
public:
	using Critter = std::shared_ptr<NewCharacterHandler>;

	Sprite bgSprite; // behind the critter while this tab is chosen
	Ref<UpgradeSlots> slots;

	IEventBinder<>& onUpgradePressed() { return upgradeButton->clicked(); }

	// The button starts disabled.
	virtual void Setup(Critter critter, std::int64_t initialCost, const std::string& upgradeLabel);
	// The normal text, or the auxiliary one if that was asked for last.
	void ShowText() { SetAuxState(auxState); }
	void SetUpgradeButtonState(bool isInteractable);
	// A cost of 0 is not shown and disables the button.
	void SetButtonCost(std::int64_t cost);
	void SetAvailableCritters(std::int32_t availableOfferingsCount);

	void SetCharacterOffering(std::size_t slot, Critter critter) {
		slots->slots.at(slot)->ShowCritter(std::move(critter));
	}
	void SetConsumableOffering(std::size_t slot, const AdvancedImageCellData& consumable) {
		slots->slots.at(slot)->ShowConsumable(consumable);
	}
	void RemoveOffering(std::size_t slot) { slots->slots.at(slot)->Clean(); }

	void List(Members& m) override;

protected:
	void SetAuxState(bool showsAuxText);

	Ref<Label> auxText;
	Ref<UiButton> upgradeButton;
	Critter selectedCharacter;

private:
	Ref<Object> textContainer;
	Ref<Object> auxTextContainer;
	std::string upgradeLabel_;
	bool auxState = false;
};
