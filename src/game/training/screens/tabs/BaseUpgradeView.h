#pragma once

#include "game/training/screens/offerings/UpgradeSlot.h"
#include "game/ui/widgets/UiButton.h"
#include "velmora/base/events/BindableEvent.h"
#include "velmora/engine/picture/Sprite.h"

namespace critters {

// The panel of a tab in the training popup, with a text above the slots and a preview below. The slots and the button
// belong to the popup. They are shared by all panels, and controlled by the one that was set up last.
class BaseUpgradeView : public Component {
public:
	using Critter = std::shared_ptr<NewCharacterHandler>;

	Sprite bgSprite; // the background of the critter while this tab is selected
	Ref<UpgradeSlots> slots;

	IEventBinder<>& onUpgradePressed() { return upgradeButton->clicked(); }

	// The button is disabled at first.
	virtual void Setup(Critter critter, std::int64_t initialCost, const std::string& upgradeLabel);
	// Shows the normal or the auxiliary text, whichever was set last.
	void ShowText() { SetAuxState(auxState); }
	void SetUpgradeButtonState(bool isInteractable);
	// A cost of 0 is hidden and disables the button.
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

} // namespace critters
