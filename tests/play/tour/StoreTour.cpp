#include "game/store/screens/OORPopupHelper.h"
#include "play/store/StoreVisit.h"
#include "play/tour/Tour.h"

using namespace StoreVisit;

namespace {

TourStop::Action OpenTab(std::string tab) {
	return [tab](TestPlayer& player) {
		player.Tap("StoreV2TabView/" + tab);
		player.Wait(1);
	};
}

TourStop::Action ScrollList(float notches) {
	return [notches](TestPlayer& player) {
		player.Wait(1.5);
		player.Wheel("StoreView/List", -notches);
	};
}

TourStop::Action Confirm(std::string id) {
	return [id](TestPlayer& player) {
		bool autoClaim = false;
		player.Get<PopupFactory>().CreatePurchaseConfirmation(ProductOf(player, id), autoClaim);
	};
}

TourStop::Action Propose(std::string id) {
	return [id](TestPlayer& player) { player.Get<PopupFactory>().CreateOfferPopup(ProductOf(player, id)); };
}

void Celebrate(TestPlayer& player) { player.Get<PopupFactory>().CreatePurchaseSuccess(ProductOf(player, "critter_1")); }
void LackCharms(TestPlayer& player) {
	OORPopupHelper::Show(player.Get<PopupFactory>(), ItemType::TamingCharm, PopupShowBehavior::None);
}
void LackCoins(TestPlayer& player) { player.Get<PopupFactory>().CreateSmartOORPopup(ItemType::SoftCurrency, 9000); }
void LackGems(TestPlayer& player) { player.Get<PopupFactory>().CreateSmartGemsPurchase(100); }

constexpr const char* Shop = "MenuTabView/Shop";

const TourStops store{
	{.name = "StoreOffers", .shows = "StorePopupViewV2", .tap = Shop, .pose = OpenTab("Home")},
	{.name = "StoreCritters", .shows = "StorePopupViewV2", .tap = Shop, .pose = OpenTab("Characters"), .isMain = true},
	{.name = "StoreCurrencies", .shows = "StorePopupViewV2", .tap = Shop, .pose = OpenTab("Currencies")},
	{.name = "StoreList", .shows = "StoreView", .open = UseListStore, .tap = Shop, .pose = ScrollList(3)},
	{.name = "StoreListEnd", .shows = "StoreView", .open = UseListStore, .tap = Shop, .pose = ScrollList(40)},
	{.name = "StoreBuyCritter", .shows = "CharacterPurchaseConfirmationPopupView", .open = Confirm("critter_1")},
	{.name = "StoreBuyRelic", .shows = "EquipmentPurchaseConfirmationPopupView", .open = Confirm("relic_1")},
	{.name = "StoreBuyItem", .shows = "ItemPurchaseConfirmationPopupView", .open = Confirm("charm_5")},
	{.name = "StoreBuyBundle", .shows = "PurchaseContentPopupView", .open = Confirm("offer_picnic")},
	{.name = "StoreSuccess", .shows = "PurchaseSuccessPopupView", .open = Celebrate},
	{.name = "StoreSimpleOffer", .shows = "SimpleOfferPopupView", .open = Propose("offer_feast")},
	{.name = "StoreCritterOffer", .shows = "CharacterPackOfferPopupView", .open = Propose("offer_octopus")},
	{.name = "StoreOutOfCharms", .shows = "OptionsPopupView", .open = LackCharms},
	{.name = "StoreOutOfCoins", .shows = "OptionsPopupView", .open = LackCoins},
	{.name = "StoreOutOfGems", .shows = "OptionsPopupView", .open = LackGems},
};

} // namespace
