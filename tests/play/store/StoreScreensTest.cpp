/*
 * Plays both shapes of the store, with tabs and as one list, and checks wallet, roster and product
 * notices after purchases. Start opens a prepared game, stops its battles and notes the coins.
 * OpenTab or OpenList then enters a store and sets the list that Press scrolls in, and Answer and
 * Thank close the popups that follow. Flags, the network and the daily offer are set before Start.
 * Two tests change a copy of a product where the catalogue has no fitting one, and TearDown
 * compares the caches with the save.
 */
#include "game/campaign/gameplay/IGameplayService.h"
#include "game/data/Economy.h"
#include "game/features/IUIStateReader.h"
#include "game/features/IUIStateWriter.h"
#include "game/requests/IBrokerReader.h"
#include "game/rewards/RewardPack.h"
#include "game/roster/IRosterReader.h"
#include "game/roster/screens/RosterSizeExpansionHandler.h"
#include "game/rules/AppDateTime.h"
#include "game/store/StoreRepository.h"
#include "game/store/StoreService.h"
#include "game/store/screens/OORPopupHelper.h"
#include "game/store/screens/list/StoreView.h"
#include "game/store/screens/offers/OfferFactory.h"
#include "game/store/screens/shortage/SmartOORPopupViewController.h"
#include "game/store/screens/tabbed/StoreTabState.h"
#include "kit/CacheComparison.h"
#include "kit/Replaced.h"
#include "kit/ScreenQuery.h"
#include "kit/TestClock.h"
#include "kit/TestDevice.h"
#include "play/store/StoreVisit.h"
#include "services/ConfigurationService.h"
#include "services/LocalServices.h"
#include "velmora/engine/phone/desktop/ScriptedAdvertisements.h"
#include "velmora/engine/ui/ScrollView.h"
#include "velmora/platform/core/PlatformSettings.h"

#include <gtest/gtest.h>

using namespace StoreVisit;
using enum ItemType;

namespace {

class StoreScreens : public testing::Test {
protected:
	// The player is built closed so that a test can still change flags or the device before this
	// call. Coins are read last, once no battle can add to them.
	void Start(const TestPlayer::Prepare& prepare = FillWallet) {
		player.Start(PreparedSave::MiddleGame, prepare);
		// Battles would pay into the wallet.
		player.Get<IGameplayService>().DisposeDefaultGameFlowController();
		coins = Amount(SoftCurrency);
	}
	// Runs after each test of the fixture, so each one has to start the player.
	void TearDown() override { EXPECT_EQ(CompareCachesWithSave(player.scope()), ""); }

	// Taps the menu only if the store isn't open yet, which lets a test go from tab to tab.
	void OpenTab(const std::string& tab) {
		if (!player.Sees("StorePopupViewV2")) player.Tap("MenuTabView/Shop");
		player.Tap("StoreV2TabView/" + tab);
		list = tab + "Page";
	}
	void OpenList() {
		UseListStore(player);
		player.Tap("MenuTabView/Shop");
		list = "StoreView/List";
	}
	void Press(const std::string& target) { ScrollAndTap(player, list, list + "/" + target); }
	// Suits popups that close at this answer. Where one stays open, as with a shortage, the tests
	// tap the button directly.
	void Answer(const std::string& popup, const std::string& button) {
		player.Tap(popup + "/" + button);
		player.WaitUntilGone(popup);
	}
	void Thank() { Answer("PurchaseSuccessPopupView", "Confirm"); }

	std::int64_t Amount(ItemType type) { return player.Get<IBrokerReader>().Get(type); }
	std::int32_t RosterSize() { return player.Get<IRosterReader>().rosterSize(); }
	const StoreRepository& Prices() { return player.Get<StoreRepository>(); }

	// Adds as many critters as a roster has places at first and fills the wallet, so that room is
	// what stops a purchase, not money.
	static void FillRoster(SaveBuilder& save) {
		FillWallet(save);
		save.AddCritters(save.Get<Economy>().InitialRosterSlots(), 0, 0);
	}

	// The order of these members matters. The scripted advertisements are in place before the
	// player exists and, as members are destroyed in reverse, stay until it is gone.
	std::shared_ptr<ScriptedAdvertisements> advertisements = Make<ScriptedAdvertisements>();
	Replaced<IRewardedAdvertisements> replaced{advertisements};
	TestPlayer player{TestPlayer::Closed()};
	std::string list;
	std::int64_t coins = 0; // at the start
};

} // namespace

TEST_F(StoreScreens, TheTabbedStoreSellsForCoinsAndGemsUnlocksAndRotates) {
	Start();
	const std::int32_t critters = RosterSize();
	const auto first = ProductOf(player, "critter_1");
	OpenTab("Characters");
	Press("critter_1/Press");
	player.Tap("CharacterPurchaseConfirmationPopupView/Confirm");
	Thank();
	EXPECT_EQ(RosterSize(), critters + 1);
	EXPECT_EQ(Amount(SoftCurrency), coins - first->value());
	EXPECT_EQ(player.TextOf("critter_1/Notice"), "Sold out");

	// The fifth place is unlocked for gems. The sixth stays locked, also through the rotation.
	Press("critter_5/Press");
	Answer("OptionsPopupView", "Option1");
	EXPECT_FALSE(player.Sees("critter_5/Lock"));
	Press("Refresh");
	// A second tap right after the first must not pay again: the sum below holds one rotation and
	// one unlocked place.
	player.TapAt(ScreenQuery::VisibleRect(player.WaitFor(list + "/Refresh"))->middle());
	EXPECT_NE(ProductOf(player, "critter_1"), first);
	EXPECT_FALSE(player.Sees("critter_1/Notice"));
	EXPECT_TRUE(player.Sees("critter_6/Lock"));
	const std::int64_t gems = 2000 - Prices().storeSlotUnlockCost - Prices().storeForcedRotationCost;
	EXPECT_EQ(Amount(HardCurrency), gems);

	OpenTab("Home");
	Press("SimpleOfferView[0]/Price");
	player.Tap("PurchaseContentPopupView/Confirm");
	player.WaitFor("PurchaseSuccessPopupView/AdvancedImageCell");
	player.Wait(1);
	EXPECT_EQ(player.Count("PurchaseSuccessPopupView/Cards/Item"), 3);
	Thank();
	EXPECT_EQ(Amount(HardCurrency), gems - 60);
	EXPECT_TRUE(player.Sees("HomePage/Purchased"));
	player.Picture("store-offer-bought");
}

TEST_F(StoreScreens, TheTabbedStoreGivesClaimsAndAdvertisementsAndRenewsThem) {
	Start(EmptyWallet);
	OpenTab("Currencies");
	// Three views at 1000 coins each make the 3000 checked below. The pip must still be there
	// before each of them.
	for (int watched = 0; watched < 3; ++watched) {
		player.WaitFor("StoreV2TabView/Currencies/Pip");
		Press("coins_ad/Press");
		Thank();
	}
	EXPECT_EQ(Amount(SoftCurrency), coins + 3000);

	player.Picture("store-free-gems");
	Press("gem_welcome/Press");
	Thank();
	EXPECT_TRUE(player.Sees("StoreV2TabView/Currencies/Pip")) << "two more gifts wait further down";
	Press("gem_daily/Press");
	Thank();
	player.Wheel(list, -2);
	// Pressed again while its countdown runs: no thanks follow, and the 13 gems count the daily
	// gift once.
	Press("gem_daily/Press");
	EXPECT_EQ(Amount(HardCurrency), 13);
	EXPECT_TRUE(player.TextOf("gem_daily/Notice").starts_with("23:59:"));
	Press("gem_weekly/Press");
	Thank();
	EXPECT_FALSE(player.Sees("StoreV2TabView/Currencies/Pip"));
	player.WaitForText("6d : 23h");
	player.Picture("store-claimed");

	const auto critter = ProductOf(player, "critter_1");
	// One hour more than a day, enough for both the daily gift and the rotation of critters to
	// come due.
	player.clock().Pass(TimeSpan::FromHours(25).totalSeconds());
	player.WaitFor("gem_daily/Price");
	EXPECT_NE(ProductOf(player, "critter_1"), critter);
}

TEST_F(StoreScreens, TooLittleMoneyIsExplainedAndCoinsCanBeBoughtOnTheSpot) {
	Start([](SaveBuilder& save) {
		EmptyWallet(save);
		// Five less than the 60 gems that the first offer costs.
		save.SetAmount(HardCurrency, 55);
	});
	OpenTab("Home");
	Press("SimpleOfferView[0]/Price");
	player.Tap("PurchaseContentPopupView/Confirm");
	player.WaitForText("Not Enough Gems");
	Answer("OptionsPopupView", "Close");
	Answer("PurchaseContentPopupView", "Cancel");

	OpenTab("Consumables");
	Press("treat_2/Press");
	player.Tap("ItemPurchaseConfirmationPopupView/Confirm");
	player.Tap("OptionsPopupView/Option0");
	player.Wait(1);
	Thank();
	EXPECT_GE(Amount(SoftCurrency), ProductOf(player, "treat_2")->value());
	// The question about the treat is still open, and with the new coins its button works. The
	// confirmation that ended in a shortage doesn't count as a purchase.
	player.Tap("ItemPurchaseConfirmationPopupView/Confirm");
	Thank();
	EXPECT_EQ(ProductOf(player, "treat_2")->purchaseCount(), 1u);

	// Three packs of the same product are one purchase.
	player.Get<PopupFactory>().CreateSmartOORPopup(SoftCurrency, 3600);
	player.Tap("OptionsPopupView/Option0");
	player.WaitFor("PurchaseSuccessPopupView/AdvancedImageCell[2]");
	player.Picture("store-smart-pack-bought");
	Thank();
	EXPECT_FALSE(player.Sees("PurchaseSuccessPopupView"));
}

TEST_F(StoreScreens, AFullRosterIsOfferedMoreRoomInBothStores) {
	Start(FillRoster);
	const std::int32_t critters = RosterSize();
	OpenTab("Characters");
	Press("critter_1/Press");
	player.Tap("CharacterPurchaseConfirmationPopupView/Confirm");
	// The offer of more room leaves the question about the critter open, so that one still has to
	// be cancelled.
	Answer("OptionsPopupView", "Close");
	Answer("CharacterPurchaseConfirmationPopupView", "Cancel");
	player.Back();
	player.WaitUntilGone("StorePopupViewV2");

	OpenList();
	Press("critter_1/Price");
	player.WaitFor("OptionsPopupView");
	// The lack of room comes up in place of the usual question.
	EXPECT_FALSE(player.SeesText("Deal?"));
	EXPECT_EQ(RosterSize(), critters);
}

TEST_F(StoreScreens, TheListStoreSellsClaimsUnlocksAndRotates) {
	Start();
	OpenList();
	const std::int64_t charms = Amount(TamingCharm);
	Press("charm_ad/Price");
	player.WaitForText("Thanks!");
	Press("charm_5/Price");
	player.Wait(1);
	player.Picture("store-list-question");
	Answer("OptionsPopupView", "Option1");
	// 3 charms for the advertisement and 5 bought.
	EXPECT_EQ(Amount(TamingCharm), charms + 8);

	const auto relic = ProductOf(player, "relic_5");
	Press("relic_5/Unlock");
	Answer("OptionsPopupView", "Option1");
	Press("relic_5/Price");
	Answer("OptionsPopupView", "Option1");
	EXPECT_TRUE(player.Sees("relic_5/SoldOut"));
	EXPECT_EQ(Amount(SoftCurrency), coins - relic->value());

	const auto critter = ProductOf(player, "critter_1");
	Press("RotatingCharacters/Refresh");
	EXPECT_NE(ProductOf(player, "critter_1"), critter);
	Press("gem_daily/Price");
	player.Wheel(list, -5);
	player.WaitFor("gem_daily/Timer");
	// 2000 gems at first, less 22 for charm_5, one unlocked place and one rotation, plus 3 from
	// the daily gift. The relic isn't in the sum, as it was paid for in coins.
	const std::int64_t gems = 2000 - 22 - Prices().storeSlotUnlockCost - Prices().storeForcedRotationCost + 3;
	EXPECT_EQ(Amount(HardCurrency), gems);

	// Countdowns that run out cost nothing.
	player.clock().Pass(TimeSpan::FromHours(25).totalSeconds());
	player.WaitFor("gem_daily/Price");
	player.Wait(3);
	EXPECT_NE(ProductOf(player, "relic_5"), relic);
	EXPECT_EQ(Amount(HardCurrency), gems + 1) << "for yesterday's chore";
}

TEST_F(StoreScreens, WithAdvertisementsSwitchedOffTheirProductsAreGrantedWithoutOne) {
	player.ShipFeatureFlags(R"({"AdsEnabled": false, "StoreV2Enabled": true})");
	// The advertisements refuse to be shown as well, so the coins can't come from a view.
	advertisements->displays = false;
	Start(EmptyWallet);
	OpenTab("Currencies");
	Press("coins_ad/Press");
	Thank();
	EXPECT_GT(Amount(SoftCurrency), coins);
}

TEST_F(StoreScreens, TheListStoreThanksOnlyForWhatWasGranted) {
	// Declared before settings, which is built from it, and so destroyed after it.
	LocalServices services;
	const Replaced<PlatformSettings> settings{std::make_shared<PlatformSettings>(services.Settings())};
	services.Get<ConfigurationService>()->SetScope("FeatureFlags", JsonValue::Parse(R"({"AdsEnabled": true})"));
	player.device().reachable = Reachability::ReachableViaLocalAreaNetwork;
	Start(EmptyWallet);
	OpenList();
	const std::int64_t before = Amount(TamingCharm);
	const auto advertised = ProductOf(player, "charm_ad");
	// Both calls are made without a wait between them, so the second meets the first still under
	// way: 3 charms are granted, not 6.
	for (int tap = 0; tap < 2; ++tap) player.Get<StoreService>().BuyProduct(advertised).Forget();
	player.Wait(3);
	EXPECT_EQ(Amount(TamingCharm), before + 3) << "a second tap while it loads is ignored";

	advertisements->displays = false;
	player.ExpectError("Failed to load Ad");
	player.ExpectError("Couldn't get ads reward");
	player.ExpectError("Ads purchase failed");
	const std::int64_t charms = Amount(TamingCharm);
	Press("charm_ad/Price");
	player.Wait(0.5);
	EXPECT_FALSE(player.SeesText("Thank you!"));

	// The wallet is empty, so agreeing to the question still grants nothing.
	Press("charm_5/Price");
	player.Tap("OptionsPopupView/Option1");
	player.WaitForText("too light");
	EXPECT_EQ(Amount(TamingCharm), charms);
}

TEST_F(StoreScreens, TheListStoreShowsBundlesAndLeavesOutEmptySections) {
	Start();
	OpenList();
	StoreView& store = player.WaitFor<StoreView>();
	player.Wait(1.5);
	EXPECT_FALSE(store.GetSectionView(StoreSection::SpecialBundle));

	// The shipped catalogue has no special bundle.
	const auto picnic = ProductOf(player, "offer_picnic");
	// A copy, so that the product of the catalogue keeps its section.
	const auto data = std::make_shared<StoreProductData>(picnic->productData());
	data->section = StoreSection::SpecialBundle;
	const auto special = std::make_shared<StoreProductInstanceV2>(
		data, picnic->purchaseData(), *picnic->content(), nullptr, 0);
	// Copied out of a cell before ClearSections takes the sections away.
	const RewardPresentationArgs reward =
		store.object().FindInChildren<StoreCellItemView>()->presentationArgs().rewards[0];
	const auto bundle = [&](const auto& product, std::size_t rewards) {
		return ProductPresentationArgs{product, 0, false, std::vector(rewards, reward)};
	};
	store.ClearSections();
	// Bundles of 2 and 5 rewards make the 7 amounts counted below.
	store.SetupSection(StoreSection::SpecialBundle, {bundle(special, 2), bundle(special, 5)}, {}, 0);
	store.SetupSection(StoreSection::Charm, {bundle(picnic, 3)}, {}, 0);
	player.Wait(1);
	EXPECT_EQ(player.Count("SpecialBundle/Amount"), 7);
	EXPECT_EQ(player.TextOf("SpecialBundle/Texts[0]"), "Welcome Picnic");
	EXPECT_EQ(player.TextOf("Charm/Texts"), "Bundle");
	store.ScrollToEnd();
	player.Picture("store-list-bundles");
}

TEST_F(StoreScreens, TheDailyOfferGreetsThePlayerAndClosesWhenBought) {
	player.seesDailyOffer = true;
	Start();
	player.Tap("SimpleOfferPopupView/Price");
	player.Tap("PurchaseContentPopupView/Confirm");
	player.WaitUntilGone("SimpleOfferPopupView");
	Thank();
	EXPECT_EQ(Amount(HardCurrency), 2000 - 60);

	const auto offers = player.scope().Create<OfferFactory>();
	EXPECT_THROW(offers->CreateOfferWithLayout(ProductOf(player, "offer_feast")), ArgumentException);
	// The factory hands out a pack that isn't loaded yet. It is disposed without being shown.
	const auto pack = offers->CreateOfferWithLayout(ProductOf(player, "offer_octopus"));
	EXPECT_FALSE(pack->loaded());
	pack->Dispose();
}

TEST_F(StoreScreens, AnOfferThatEndsWhileItIsShownCannotBeBought) {
	Start();
	// No offer of the shipped catalogue has an end.
	const auto picnic = ProductOf(player, "offer_picnic");
	const auto data = std::make_shared<StoreProductData>(picnic->productData());
	data->expirationInSeconds = 3600;
	StorePurchaseData purchase = picnic->purchaseData();
	// The end is counted from the creation date: 3600 seconds from now, which is just the hour the
	// clock passes below.
	purchase.creationDate = AppDateTime::UtcNow();
	player.Get<PopupFactory>().CreateOfferPopup(
		std::make_shared<StoreProductInstanceV2>(data, purchase, *picnic->content(), nullptr, 0));
	player.WaitFor("SimpleOfferPopupView/Price");
	EXPECT_TRUE(player.SeesText("Ends in"));

	player.clock().Pass(TimeSpan::FromHours(1).totalSeconds());
	player.WaitUntilGone("SimpleOfferPopupView/Price");
	EXPECT_TRUE(player.Sees("SimpleOfferPopupView/Purchased"));
	EXPECT_FALSE(player.SeesText("Ends in") || player.SeesText("1 left"));
	player.Picture("store-offer-over");
}

TEST_F(StoreScreens, BeingOutOfSomethingLeadsToWhereItIsSold) {
	Start();
	OORPopupHelper::Show(player.Get<PopupFactory>(), TamingCharm, PopupShowBehavior::HideAll);
	player.Tap("OptionsPopupView/Option1");
	player.WaitFor("StoreV2TabView/Consumables/Selected");
	// Being on the right tab isn't enough, as the charm may not be within reach yet. This waits
	// until it can be tapped.
	player.WaitUntil("the charms", [&] { return player.CanTap("charm_5/Press"); });
}

TEST_F(StoreScreens, ASmartPackTakesLargePacksFirstAndOvershootsWithTheSmallest) {
	Start();
	const SmartPack packs{ProductOf(player, "coins_ad"), ProductOf(player, "gem_daily"),
		ProductOf(player, "coins_30000"), ProductOf(player, "coins_7000")};
	// Each case pairs the amount needed with the packs expected. For 8001, 7000 leaves 1001, 1000
	// leaves 1, and one more pack of 1000 covers it with 999 to spare. Needing 0 chooses nothing.
	// The pack of 1000 is coins_ad, while gem_daily is passed over, as it gives no coins.
	const std::pair<std::int64_t, std::vector<std::int64_t>> cases[] = {
		{0, {}}, {1, {1000}}, {8000, {7000, 1000}}, {8001, {7000, 1000, 1000}}, {60'001, {30'000, 30'000, 1000}}};
	for (const auto& [required, expected] : cases) {
		std::vector<std::int64_t> amounts;
		for (const auto& product : ChooseSmartPack(packs, SoftCurrency, required, AppDateTime::UtcNow()))
			amounts.push_back(AmountIn(*product, SoftCurrency));
		EXPECT_EQ(amounts, expected) << required;
	}
	EXPECT_THROW(ChooseSmartPack(packs, HardCurrency, 1, AppDateTime::UtcNow()), Exception);

	int completed = 0;
	int declined = 0;
	const std::int64_t keys = Amount(DungeonTicket1);
	const auto popup = player.Get<PopupFactory>().CreateSmartOORPopup(DungeonTicket1, 2);
	// Both are bound before the answer, so neither report can be missed.
	popup->onPurchaseComplete().Bind([&] { ++completed; });
	popup->onPurchaseIncomplete().Bind([&] { ++declined; });
	Answer("OptionsPopupView", "Option0");
	EXPECT_EQ(std::pair(completed, declined), std::pair(1, 0));
	EXPECT_EQ(Amount(DungeonTicket1), keys + 2);
}

TEST_F(StoreScreens, ThePageScrollsByADragThatStartsOnAnOffer) {
	Start();
	OpenTab("Characters");
	player.Wait(1.5);
	const ScrollView& page = *player.WaitFor(list).Find<ScrollView>();
	// An ASSERT, since the comparison after the drag would prove nothing if the page didn't begin
	// at 1.
	ASSERT_EQ(page.normalizedPosition().y, 1);
	player.Drag("CharacterPackOfferView/Description", {0, 300});
	EXPECT_LT(page.normalizedPosition().y, 1);
}

TEST_F(StoreScreens, ARotationTakesAwayTheQuestionAboutAProductThatIsGone) {
	Start();
	OpenTab("Equipments");
	Press("relic_1/Press");
	player.WaitFor("EquipmentPurchaseConfirmationPopupView/Confirm");
	// Nine hours are enough for the relics to rotate while the question is open. It has to go
	// without taking coins.
	player.clock().Pass(TimeSpan::FromHours(9).totalSeconds());
	player.WaitUntilGone("EquipmentPurchaseConfirmationPopupView");
	EXPECT_EQ(Amount(SoftCurrency), coins);
}

TEST_F(StoreScreens, TabsFollowSectionsAndTagsAndLeaveOutLockedFeatures) {
	using namespace StoreV2ProductsHelper;
	player.Start(PreparedSave::New);
	player.Get<IUIStateWriter>().SetRosterMenuLocked(true);
	player.Get<IUIStateWriter>().SetDungeonsLockState(true);
	StoreTabStates tabs;
	MapProductsToTabs(EvaluateValidProducts(player.Get<IStoreReader>().products(), player.Get<IUIStateReader>()), tabs);
	const std::pair<std::string, std::string> cases[] = {{"offer_octopus", "Home Characters "},
		{"charm_5", "Consumables "}, {"gem_daily", "Currencies "}, {"relic_1", ""}, {"treat_1", "Consumables "},
		{"key1_1", ""}};
	// Collects names in the order of the tabs, each followed by a space, so a product in two tabs
	// reads "Home Characters ". Nothing is collected for relic_1 and key1_1, which the two locks
	// keep out of all tabs.
	for (const auto& [id, expected] : cases) {
		std::string found;
		for (std::size_t tab = 0; tab < tabs.size(); ++tab) {
			if (std::ranges::count(tabs[tab].allProducts, id)) found += NameOf(static_cast<StoreTabType>(tab)) + " ";
		}
		EXPECT_EQ(found, expected) << id;
	}
}
