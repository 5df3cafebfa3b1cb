#include "game/store/screens/shortage/OutOfResourcesPopupViewController.h"
#include "game/store/screens/shortage/SmartGemsPopupViewController.h"
#include "game/store/screens/shortage/SmartOORPopupViewController.h"
#include "game/ui/popups/PopupFactory.h"

void RegisterStoreScreens() {}

PopupFactory::Popup PopupFactory::CreateOutOfResources(ItemType itemType, const PopupPresentationArgs& presentation) {
	return Push<OutOfResourcesPopupViewController>(presentation, itemType);
}

std::shared_ptr<SmartOORPopupViewController> PopupFactory::CreateSmartOORPopup(
	ItemType itemType, std::int64_t requiredAmount) {
	return Push<SmartOORPopupViewController>(DetailPresentation, itemType, requiredAmount);
}

PopupFactory::Popup PopupFactory::CreateSmartGemsPurchase(std::int64_t requiredHardCurrency) {
	return Push<SmartGemsPopupViewController>(DetailPresentation, requiredHardCurrency);
}
