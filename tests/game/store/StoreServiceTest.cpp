/*
 * Runs the store against the game services of the fixture, with a clock and advertisements that
 * the tests control. Purchases go through BuyProduct, and the results are read back as wallet
 * amounts, purchase counts and the products on show. Pass moves the clock within a session, while
 * Reopen starts the game again, optionally after some time, which is when changes to the catalogue
 * or the save take effect. Refused purchases mostly show up as an expected restart with its
 * reason.
 */
#include "game/store/StoreService.h"

#include "game/data/Economy.h"
#include "game/notifications/IFreeOffers.h"
#include "game/rewards/RewardPackBuilder.h"
#include "game/roster/IRosterReader.h"
#include "game/rules/AppDateTime.h"
#include "game/rules/Defines.h"
#include "game/save/storages/StoreStorage.h"
#include "game/store/IStoreClient.h"
#include "game/store/IStoreReader.h"
#include "game/store/StoreProductInstanceV2.h"
#include "game/store/StoreRepository.h"
#include "game/store/screens/shortage/SmartPack.h"
#include "kit/GameServicesFixture.h"
#include "velmora/base/Exception.h"

#include <set>

namespace {

using enum ItemType;
using enum StoreSection;

constexpr double Hour = 3600;
constexpr double Day = 24 * Hour;
constexpr std::int64_t Gems = 1000;

// Begins with 1000 gems in the wallet, so tests can state gem costs as a difference from Gems.
class StoreServiceTest : public GameServicesFixture {
protected:
	StoreServiceTest() { SetAmount(HardCurrency, Gems); }

	StoreService& service() { return Get<StoreService>(); }
	StoreRepository& catalogue() { return Get<StoreRepository>(); }
	StoreService::Product Product(const std::string& id) { return Get<IStoreReader>().GetProductInstance(id); }
	void Buy(const std::string& id) { service().BuyProduct(Product(id)).result(); }
	std::int32_t ContentOf(const std::string& id) { return Product(id)->content()->GetStableHashCode(); }
	// Taken from the product's own data, so the tests follow the period in the store's table
	// rather than repeat it.
	double rotationTime() { return Product("critter_1")->productData().expirationInSeconds; }

	// It is in the store from the next start.
	StoreProductData& AddProduct(const std::string& id) {
		const auto product = std::make_shared<StoreProductData>();
		product->productId = id;
		product->price = {.priceType = ProductPriceType::HardCurrency, .value = 1};
		product->content = RewardPackBuilder().WithSoftCurrency(1).BuildPack();
		catalogue().AddOffers({product});
		return *product;
	}
};

} // namespace

TEST_F(StoreServiceTest, ADrawnProductIsBoughtOnceForItsDynamicPrice) {
	const auto critter = Product("critter_1");
	// One coin short must be refused; below, the wallet holds exactly the two prices, so it has to
	// end at zero.
	SetAmount(SoftCurrency, critter->value() - 1);
	ExpectRestart("RE[403: BuyProduct", [&] { Buy("critter_1"); });

	SetAmount(SoftCurrency, critter->value() + Product("relic_1")->value());
	int purchases = 0;
	Get<IStoreReader>().onPurchase().Bind([&] { ++purchases; });
	Buy("critter_1");
	Buy("relic_1");
	EXPECT_EQ(purchases, 2);
	EXPECT_EQ(Amount(SoftCurrency), 0);
	EXPECT_TRUE(Get<IRosterReader>().GetCharacterHandler(critter->content()->list().at(0)->GetUniqueId()));
	// With critter_1 bought, critter_2 moves up to be the first one available.
	EXPECT_EQ(service().GetSectionOrderedAvailableProducts(RotatingCharacters, true).at(0), Product("critter_2"));
	EXPECT_EQ(Disagreements(), "");
	ExpectRestart("regular product already purchased: critter_1", [&] { Buy("critter_1"); });
}

TEST_F(StoreServiceTest, AFreeClaimComesBackAtItsMomentAndTheReminderKnowsIt) {
	// Returns the gems gained, so a claim that comes too early shows as 0 rather than as a
	// failure.
	const auto claim = [this] {
		const std::int64_t before = Amount(HardCurrency);
		Buy("gem_daily");
		return Amount(HardCurrency) - before;
	};
	const std::int64_t perClaim = claim();
	EXPECT_GT(perClaim, 0);
	// The clock has not moved since the claim, so the reminder must be exactly one day ahead.
	EXPECT_EQ(Get<IFreeOffers>().GetNextAvailableFreeProduct(), clock.now.AddDays(1));
	Pass(Day - 1);
	EXPECT_EQ(claim(), 0);
	Pass(1);
	EXPECT_EQ(claim(), perClaim);
}

TEST_F(StoreServiceTest, TheMarkOfTheStoreCountsGiftsAndAdvertisements) {
	// Three views use up the advertisements of these products, so from here on only the unclaimed
	// gifts can keep the mark lit.
	for (const char* id : {"coins_ad", "charm_ad", "treat_1"})
		for (int watched = 0; watched < 3; ++watched) Buy(id);
	for (const char* gift : {"gem_welcome", "gem_daily", "gem_weekly"}) {
		EXPECT_TRUE(service().HasFreeProductAvailable()) << gift;
		Buy(gift);
	}
	EXPECT_FALSE(service().HasFreeProductAvailable());
}

TEST_F(StoreServiceTest, AdvertisementsPayUpToTheirLimitAndThenGemsDo) {
	ads.result = RewardedAdsResult::DisplayedWithNoReward;
	Buy("coins_ad");
	EXPECT_TRUE(HasLogged("Couldn't get ads reward: DisplayedWithNoReward"));
	EXPECT_EQ(Product("coins_ad")->purchaseCount(), 0u);

	// Replacing the whole record also clears the failed result and the count of shown
	// advertisements.
	ads = {.seconds = 30};
	// Three purchases are paid by advertisements and the fourth falls back to gems, so just one
	// price leaves the wallet.
	for (int purchase = 0; purchase < 4; ++purchase) Buy("coins_ad");
	EXPECT_EQ(ads.shown, 3);
	EXPECT_EQ(Amount(HardCurrency), Gems - Product("coins_ad")->value());
	EXPECT_EQ(Disagreements(), "");

	// The interval began when the first advertisement had ended.
	Pass(Day - 61);
	EXPECT_FALSE(service().CanWatchRewardedAdsForProduct(*Product("coins_ad")));
	Pass(1);
	Buy("coins_ad");
	EXPECT_EQ(ads.shown, 4);
}

TEST_F(StoreServiceTest, AProductThatRotatesDuringItsAdvertisementIsStillEarned) {
	// The rotation falls due 10 seconds into a 30-second advertisement, so the purchase finishes
	// after the product's period is over. The reward is still paid and one of the three views is
	// used.
	Pass(rotationTime() - 10);
	ads.seconds = 30;
	Buy("treat_1");
	EXPECT_GT(Amount(XpConsumable1), 0);
	EXPECT_EQ(Product("treat_1")->GetAvailableAds(), 2);
}

TEST_F(StoreServiceTest, SectionsRotateWhenTheirTimeIsUpOrForGems) {
	std::int32_t content = ContentOf("critter_1");
	// The exchange stores the new hash and hands back the old one, so each call compares with the
	// call before it and also sets the mark for the next.
	const auto hasRotated = [&] { return std::exchange(content, ContentOf("critter_1")) != ContentOf("critter_1"); };
	Reopen(rotationTime() - 1);
	EXPECT_FALSE(service().CheckStoreRotation(RotatingCharacters, {}).result());
	EXPECT_FALSE(hasRotated());
	Pass(1);
	EXPECT_TRUE(service().GetSectionOrderedAvailableProducts(RotatingCharacters, false).empty());
	// The period is over, so the rotation costs nothing; the same call right afterwards comes
	// before the new period ends and is charged.
	service().BuyStoreSectionRotation(RotatingCharacters).result();
	EXPECT_TRUE(hasRotated());
	EXPECT_EQ(Amount(HardCurrency), Gems);
	EXPECT_EQ(service().GetNextRotationTime(RotatingCharacters), clock.now.AddSeconds(rotationTime()));

	service().BuyStoreSectionRotation(RotatingCharacters).result();
	EXPECT_TRUE(hasRotated());
	EXPECT_GT(catalogue().storeForcedRotationCost, 0);
	EXPECT_EQ(Amount(HardCurrency), Gems - catalogue().storeForcedRotationCost);
	EXPECT_EQ(Disagreements(), "");
	// Starting the game after a full period rotates the section without a purchase.
	Reopen(rotationTime());
	EXPECT_TRUE(hasRotated());

	// This section cannot be rotated for gems: the service throws, and the client answers with
	// code 500.
	EXPECT_THROW(service().BuyStoreSectionRotation(Charm).result(), Exception);
	EXPECT_EQ(Get<IStoreClient>().BuyShopRotationRefresh(Charm, {}).result().code, 500);
}

TEST_F(StoreServiceTest, AnExpiredProductThatDoesNotRotateLeavesItsSectionAlone) {
	StoreProductData& product = AddProduct("flash_sale");
	product.expirationInSeconds = 60;
	Reopen();
	// One second past its 60, the product can no longer be bought, but its section must not count
	// as due for a rotation.
	Pass(61);
	EXPECT_FALSE(service().SectionIsOutdated(product.section));
	ExpectRestart("regular product expired: flash_sale", [&] { Buy("flash_sale"); });
}

TEST_F(StoreServiceTest, OffersOpenAndCloseByTheirDatesWhereverTheyStandInTheCatalogue) {
	StoreProductData& offer = AddProduct("weekend");
	offer.isLimitedTimeOffer = true;
	offer.offerStartDate = clock.now.AddDays(1).ToText();
	offer.offerEndDate = clock.now.AddDays(2).ToText();
	// The offer opens on day 1 and its dates close on day 2, but its own period of two days runs
	// until day 3. The two ends differ so that the checks below can tell them apart.
	offer.expirationInSeconds = 2 * Day;
	offer.tags = ProductTags::Offer;
	// Places it ahead of offer_picnic, so it becomes the best offer once it opens.
	offer.displayOrderInSection = -1;
	Reopen();
	EXPECT_FALSE(Product("weekend"));
	EXPECT_EQ(Get<IStoreReader>().bestOfferId(), "offer_picnic");
	Reopen(Day);
	EXPECT_EQ(Get<IStoreReader>().bestOfferId(), "weekend");
	offer.content = RewardPackBuilder().WithSoftCurrency(500).BuildPack();
	Reopen();
	EXPECT_EQ(ContentOf("weekend"), offer.content->GetStableHashCode()) << "a corrected offer keeps its old content";
	// This is day 2.5: the end date has passed, yet the period that began on day 1 still runs. The
	// next start, on day 3.5, is beyond both.
	Reopen(1.5 * Day);
	EXPECT_TRUE(Product("weekend")) << "its own period is not over";
	AddProduct("changes_the_catalogue");
	Reopen(Day);
	EXPECT_FALSE(Product("weekend"));
}

TEST_F(StoreServiceTest, AChangedCatalogueKeepsDrawsAndPurchases) {
	Buy("offer_picnic");
	const std::int32_t relic = ContentOf("relic_1");
	const std::int32_t critter = ContentOf("critter_1");
	// Spoils the saved draw of critter_2 only, so the change seen in critter_1 shows that the
	// section is redrawn as a whole. The relic's draw must stay.
	Saved<StoreStorage>().storeRewards.At("critter_2")->list().at(0)->rewardId = "extinct";
	std::erase(catalogue().products, catalogue().productsMap.At("charm_5"));
	AddProduct("novelty");
	Reopen();
	EXPECT_TRUE(Product("novelty"));
	EXPECT_FALSE(Product("charm_5"));
	EXPECT_EQ(Product("offer_picnic")->purchaseCount(), 1u);
	EXPECT_EQ(ContentOf("relic_1"), relic);
	EXPECT_NE(ContentOf("critter_1"), critter) << "one unknown species redraws all critters";
}

TEST_F(StoreServiceTest, ProductsWithOnePurchaseIdShareTheirLimit) {
	for (const char* id : {"red", "blue"}) {
		StoreProductData& product = AddProduct(id);
		// Purchases are counted under this id, so buying the red one also uses up the single
		// purchase of the blue one.
		product.purchaseId = "colour";
		product.purchaseLimit = 1;
	}
	Reopen();
	Buy("red");
	EXPECT_FALSE(Product("blue")->AvailableInStore(clock.now));
}

TEST_F(StoreServiceTest, ABulkPurchaseIsPaidInGemsAllAtOnce) {
	const auto keys = Product("key1_1");
	const std::int64_t before = Amount(DungeonTicket1);
	// The same product listed twice counts as two purchases: two tickets and twice the price.
	service().BuyManyProducts({keys, keys}, ConsumeSource::ContextualOutOfResourcesPurchase);
	EXPECT_EQ(Amount(DungeonTicket1), before + 2);
	EXPECT_EQ(Amount(HardCurrency), Gems - 2 * keys->value());
	// relic_1 is sold for coins, so a list containing it is refused.
	EXPECT_EQ(Get<IStoreClient>().BuyManyProducts({"key1_1", "relic_1"}, {}).result().code, 500);
	EXPECT_EQ(Disagreements(), "");
	ExpectRestart("Only hard currency purchases", [&] { service().BuyManyProducts({Product("relic_1")}, {}); });
}

TEST_F(StoreServiceTest, ASlotIsPaidForOnce) {
	// Just enough for one slot. Unlocking it again still succeeds without any gems left, while a
	// slot in another section fails.
	SetAmount(HardCurrency, catalogue().storeSlotUnlockCost);
	EXPECT_TRUE(service().UnlockSlot(RotatingEquipments, 4));
	EXPECT_TRUE(service().UnlockSlot(RotatingEquipments, 4));
	EXPECT_FALSE(service().UnlockSlot(RotatingCharacters, 4));
	Reopen();
	EXPECT_TRUE(service().IsSlotUnlocked(RotatingEquipments, 4));
	EXPECT_FALSE(service().IsSlotUnlocked(RotatingEquipments, 5));
	EXPECT_TRUE(service().IsSlotUnlocked(RotatingConsumables, 5));
}

TEST_F(StoreServiceTest, AClockSetBackCostsOnePeriodAtMost) {
	Buy("gem_daily");
	for (int purchase = 0; purchase < 3; ++purchase) Buy("coins_ad");
	// The saved times now lie a year in the future. One day later everything must be open again,
	// instead of waiting for the clock to catch up.
	Reopen(-365 * Day);
	Pass(Day);
	EXPECT_TRUE(service().SectionIsOutdated(RotatingCharacters));
	EXPECT_TRUE(service().CanWatchRewardedAdsForProduct(*Product("coins_ad")));
	Buy("gem_daily");
	EXPECT_EQ(Product("gem_daily")->purchaseCount(), 2u);
}

// A friend or relic in it would be paid twice.
TEST_F(StoreServiceTest, AShortageOfCoinsIsNotMetWithWhatCanBeBoughtOnce) {
	// One gem for one coin, in a shortage of two coins, but it can be bought a single time.
	AddProduct("once").purchaseLimit = 1;
	Reopen();
	SmartPack products;
	for (const auto& [id, product] : Get<IStoreReader>().products()) products.push_back(product);
	for (const auto& product : ChooseSmartPack(products, SoftCurrency, 2, clock.now))
		EXPECT_NE(product->productId(), "once");
}

// The pack for a shortage is put together by a greedy algorithm, so amounts and prices in the store's table decide.
TEST_F(StoreServiceTest, AShortageOfCoinsCostsNoMoreThanTheNextLargerPack) {
	const Economy& economy = Get<Economy>();
	SmartPack packs;
	// A set, because several sources can give the same price and each needs checking once.
	std::set<std::int64_t> coinPrices;
	for (const auto& [id, product] : Get<IStoreReader>().products()) {
		if (product->priceType() == ProductPriceType::HardCurrency) packs.push_back(product);
		if (product->priceType() == ProductPriceType::SoftCurrency) coinPrices.insert(product->value());
	}
	// Besides the products sold for coins, the coin costs of roster places, upgrades, critters and
	// equipment count as possible shortages.
	for (int count = 0; count < economy.MaxRosterExpansions(); ++count)
		coinPrices.insert(economy.RosterExpansionCost(count));
	for (std::uint8_t rank = 0; rank <= Defines::MaxCritterRank; ++rank)
		coinPrices.insert(economy.EquipmentUpgradePrice(rank));
	for (const Rarity rarity : {Rarity::Common, Rarity::Uncommon, Rarity::Rare, Rarity::Epic, Rarity::Legendary}) {
		coinPrices.insert(economy.CritterBuyPrice(rarity));
		for (int rank = 0; rank <= Defines::MaxCritterRank; ++rank)
			coinPrices.insert(economy.ShopEquipmentPrice(rarity, rank));
	}

	for (const std::int64_t price : coinPrices) {
		std::int64_t cost = 0;
		for (const auto& pack : ChooseSmartPack(packs, SoftCurrency, price, AppDateTime::UtcNow()))
			cost += pack->value();
		for (const auto& pack : packs) {
			// Only packs that cover the price alone are compared. For a price of 500, a pack with
			// 600 coins sets a limit on the combined cost, and one with 400 does not.
			if (AmountIn(*pack, SoftCurrency) >= price)
				EXPECT_LE(cost, pack->value()) << price << " coins, against " << pack->productId();
		}
	}
}
