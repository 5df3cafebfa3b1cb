/*
 * Connects the store's screens to the rest of the game: it registers their view types and
 * implements the store's part of the popup and view controller factories. Callers ask for a popup
 * by purpose, and the code here picks the controller and view from a feature flag, the layout of
 * an offer or the rewards in a product. Offers are built in two steps, first the controller of the
 * offer and then the popup around it. Confirmations likewise combine a popup with the details of a
 * single reward.
 */
#include "game/critters/screens/details/CharacterDetailsPopupViewController.h"
#include "game/data/FeatureFlags.h"
#include "game/data/IRemoteConfig.h"
#include "game/equipment/screens/cards/EquipmentDetailsPopupViewController.h"
#include "game/logging/AppLogger.h"
#include "game/rewards/RewardPack.h"
#include "game/store/screens/list/StoreCellMultipleItemsView.h"
#include "game/store/screens/list/StoreCellSingleItemView.h"
#include "game/store/screens/list/StorePopupViewController.h"
#include "game/store/screens/offers/CharacterPackOfferViewController.h"
#include "game/store/screens/offers/OfferPopupViewController.h"
#include "game/store/screens/offers/SimpleOfferViewController.h"
#include "game/store/screens/purchase/PurchaseConfirmationPopupViewController.h"
#include "game/store/screens/purchase/PurchaseContentPopupViewController.h"
#include "game/store/screens/purchase/PurchaseSuccessPopupViewController.h"
#include "game/store/screens/shortage/OutOfResourcesPopupViewController.h"
#include "game/store/screens/shortage/SmartGemsPopupViewController.h"
#include "game/store/screens/shortage/SmartOORPopupViewController.h"
#include "game/store/screens/tabbed/StorePopupViewControllerV2.h"
#include "game/store/screens/tabbed/StoreSectionV2ViewController.h"
#include "game/ui/controllers/ViewControllerFactory.h"
#include "game/ui/popups/PopupFactory.h"
#include "game/wallet/screens/ItemDetailsPopupViewController.h"
#include "velmora/engine/scene/ComponentTypes.h"

namespace critters {

namespace {

// Used for the tabbed store only, which has fewer targets than there are sections to ask for.
// Coins and gems share a tab, charms are found among the consumables, and any other target opens
// the home tab.
StoreTabType TabOf(TargetSection targetSection) {
	switch (targetSection) {
	case TargetSection::Coins:
	case TargetSection::Gems: return StoreTabType::Currencies;
	case TargetSection::Charms: return StoreTabType::Consumables;
	default: return StoreTabType::Home;
	}
}

// TDetailsController builds the details of the reward, and TView selects the popup that surrounds
// them. The product must hold at least one reward, because the first is read unchecked;
// CreatePurchaseConfirmation calls this for exactly one.
template<class TDetailsController, class TView>
PopupFactory::Popup PushConfirmation(
	PopupFactory& popups, ViewControllerFactory& controllers, const PopupFactory::Product& product) {
	using Confirmation = PurchaseConfirmationPopupViewController<TView>;
	const typename Confirmation::Content details = TDetailsController::ForReward(
		controllers, *product->content()->list().front(), product->GetRewardSource(AppDateTime::UtcNow()));
	return popups.Push<Confirmation>(PopupFactory::DetailPresentation, product, details);
}

// TView is named by the caller, while the type of the offer's controller is deduced from the
// pointer. The popup takes over that pointer.
template<class TView, class TOfferController>
PopupFactory::Popup EnqueueOffer(PopupFactory& popups, std::shared_ptr<TOfferController> offer) {
	return popups.PushOrEnqueue<OfferPopupViewController<TOfferController, TView>>(
		true, PopupFactory::DetailPresentation, std::move(offer));
}

} // namespace

// Registers the views of both store versions, because the flag that chooses between them is read
// only when a store popup is created. The name given as text must stay in step with what refers to
// the view by that name.
void RegisterStoreScreens() {
	ComponentTypes::Add<StorePopupViewV2>("StorePopupViewV2");
	ComponentTypes::Add<StoreV2TabView>("StoreV2TabView");
	ComponentTypes::Add<StoreSectionViewV2>("StoreSectionViewV2");
	ComponentTypes::Add<StoreProductCellV2>("StoreProductCellV2");

	ComponentTypes::Add<StoreView>("StoreView");
	ComponentTypes::Add<StoreSectionView>("StoreSectionView");
	ComponentTypes::Add<StoreCellSingleItemView>("StoreCellSingleItemView");
	ComponentTypes::Add<StoreCellMultipleItemsView>("StoreCellMultipleItemsView");
	ComponentTypes::Add<StoreCellRewardView>("StoreCellRewardView");
	ComponentTypes::Add<StoreConfirmationAttachment>("StoreConfirmationAttachment");

	ComponentTypes::Add<BaseOfferView>("BaseOfferView");
	ComponentTypes::Add<SimpleOfferView>("SimpleOfferView");
	ComponentTypes::Add<CharacterPackOfferView>("CharacterPackOfferView");
	ComponentTypes::Add<SimpleOfferPopupView>("SimpleOfferPopupView");
	ComponentTypes::Add<CharacterPackOfferPopupView>("CharacterPackOfferPopupView");

	ComponentTypes::Add<CharacterPurchaseConfirmationPopupView>("CharacterPurchaseConfirmationPopupView");
	ComponentTypes::Add<EquipmentPurchaseConfirmationPopupView>("EquipmentPurchaseConfirmationPopupView");
	ComponentTypes::Add<ItemPurchaseConfirmationPopupView>("ItemPurchaseConfirmationPopupView");
	ComponentTypes::Add<PurchaseContentPopupView>("PurchaseContentPopupView");
	ComponentTypes::Add<PurchaseSuccessPopupView>("PurchaseSuccessPopupView");
}

PopupFactory::Popup PopupFactory::CreateStorePopup(
	const PopupPresentationArgs& presentation, TargetSection targetSection) {
	// Read at each call, so a changed flag takes effect the next time the store opens. The older
	// store takes the target section as it is, without a translation to a tab.
	if (remoteConfig.featureFlags().storeV2Enabled)
		return Push<StorePopupViewControllerV2>(presentation, TabOf(targetSection));
	return Push<StorePopupViewController>(presentation, targetSection);
}

std::shared_ptr<StoreSectionV2ViewController> ViewControllerFactory::CreateStoreSectionV2(
	StoreSection section, const OrderedSet<std::string>& productIds) {
	return Create<StoreSectionV2ViewController>(section, productIds);
}

// Makes only the offer itself; CreateOfferPopup puts it into a popup.
std::shared_ptr<SimpleOfferViewController> ViewControllerFactory::CreateSimpleOffer(Product product) {
	return Create<SimpleOfferViewController>(std::move(product));
}

std::shared_ptr<CharacterPackOfferViewController> ViewControllerFactory::CreateCharacterPackOffer(Product product) {
	return Create<CharacterPackOfferViewController>(std::move(product));
}

// The layout decides on a matching pair of controller and view, so a new layout needs a case here
// with both.
PopupFactory::Popup PopupFactory::CreateOfferPopup(Product product) {
	switch (product->productData().layout) {
	case OfferLayout::Simple:
		return EnqueueOffer<SimpleOfferPopupView>(*this, viewControllerFactory.CreateSimpleOffer(product));
	case OfferLayout::CharacterPack:
		return EnqueueOffer<CharacterPackOfferPopupView>(
			*this, viewControllerFactory.CreateCharacterPackOffer(product));
	// An unknown layout is logged and yields null instead of an exception, so callers have to
	// expect a null popup.
	default: AppLogger::Exception(ArgumentException("Offer layout is undefined")); return nullptr;
	}
}

// Has two results. If the product costs nothing now, autoClaim is true and the popup is null, and
// the caller is to claim it without asking. Otherwise autoClaim is false and the popup is
// returned. The flag is written before anything else, so its earlier value does not matter.
PopupFactory::Popup PopupFactory::CreatePurchaseConfirmation(Product product, bool& autoClaim) {
	autoClaim = product->CostsNothing(AppDateTime::UtcNow());
	if (autoClaim) return nullptr;
	const RewardPack::Rewards& rewards = product->content()->list();
	// Details exist for a single reward only. A pack of a character and some coins has two, so it
	// gets the popup that lists the contents.
	if (rewards.size() > 1) return CreatePurchaseConfirmationPopup(product);

	// An empty pack counts as Undefined, which avoids reading a first reward that does not exist
	// and ends in the exception below.
	switch (const RewardType type = rewards.empty() ? RewardType::Undefined : rewards.front()->rewardType) {
	case RewardType::Character:
		return PushConfirmation<CharacterDetailsPopupViewController, CharacterPurchaseConfirmationPopupView>(
			*this, viewControllerFactory, product);
	case RewardType::Equipment:
		return PushConfirmation<EquipmentDetailsPopupViewController, EquipmentPurchaseConfirmationPopupView>(
			*this, viewControllerFactory, product);
	case RewardType::Item:
		return PushConfirmation<ItemDetailsPopupViewController, ItemPurchaseConfirmationPopupView>(
			*this, viewControllerFactory, product);
	default: throw ArgumentException("rewardType: " + NameOf(type) + " is out of range");
	}
}

// Does not look at the price or the number of rewards, so a direct caller gets the popup even for
// a product that costs nothing.
PopupFactory::Popup PopupFactory::CreatePurchaseConfirmationPopup(Product product) {
	return Push<PurchaseContentPopupViewController>(DetailPresentation, std::move(product));
}

PopupFactory::Popup PopupFactory::CreatePurchaseSuccess(Product product) {
	return Push<PurchaseSuccessPopupViewController>(DetailPresentation, std::move(product));
}

// The presentation comes from the caller, which lets OORPopupHelper choose the show behaviour. The
// two shortage popups below always use DetailPresentation.
PopupFactory::Popup PopupFactory::CreateOutOfResources(ItemType itemType, const PopupPresentationArgs& presentation) {
	return Push<OutOfResourcesPopupViewController>(presentation, itemType);
}

// Returns the concrete controller and not the general Popup, so the caller can use what is
// specific to it.
std::shared_ptr<SmartOORPopupViewController> PopupFactory::CreateSmartOORPopup(
	ItemType itemType, std::int64_t requiredAmount) {
	return Push<SmartOORPopupViewController>(DetailPresentation, itemType, requiredAmount);
}

PopupFactory::Popup PopupFactory::CreateSmartGemsPurchase(std::int64_t requiredHardCurrency) {
	return Push<SmartGemsPopupViewController>(DetailPresentation, requiredHardCurrency);
}

} // namespace critters
