/*
 * Makes the idle rewards' cells and popups known to the component registry and defines the popup
 * factory's methods that open the two popups.
 */
#include "game/afk/screens/AFKCurrencyCell.h"
#include "game/afk/screens/AfkDetailsPopupViewController.h"
#include "game/afk/screens/AfkEquipmentCell.h"
#include "game/afk/screens/AfkRewardsPopupViewController.h"
#include "game/ui/popups/PopupFactory.h"
#include "velmora/engine/scene/ComponentTypes.h"

namespace critters {

// The names are plain text, so renaming a class does not change them.
void RegisterAfkScreens() {
	ComponentTypes::Add<AFKCurrencyCell>("AFKCurrencyCell");
	ComponentTypes::Add<AfkDetailsPopupView>("AfkDetailsPopupView");
	ComponentTypes::Add<AfkEquipmentCell>("AfkEquipmentCell");
	ComponentTypes::Add<AfkPartySlotView>("AfkPartySlotView");
	ComponentTypes::Add<AfkRewardsPopupView>("AfkRewardsPopupView");
}

PopupFactory::Popup PopupFactory::CreateAfkRewards(std::shared_ptr<IRewarder> gameplayRewarder) {
	// The rewarder is moved on to the controller's constructor, which keeps it for presenting the
	// collected pack.
	return Push<AfkRewardsPopupViewController>(
		{.showBehavior = PopupShowBehavior::None, .backgroundType = PopupBackgroundType::Dark},
		std::move(gameplayRewarder));
}

PopupFactory::Popup PopupFactory::CreateAfkDetails() { return Push<AfkDetailsPopupViewController>(DetailPresentation); }

} // namespace critters
