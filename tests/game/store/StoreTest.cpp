/*
 * Checks the rules of a single store product without any services: when it can be bought, claimed
 * free or earned by advertisements, and what it costs. A test edits the plain data, purchase and
 * advertisement records, and Product builds an instance from their current state. Moments are
 * passed in, so boundaries can be checked to the tick. The last tests cover saved records and the
 * hash of metadata.
 */
#include "game/rewards/RewardPack.h"
#include "game/store/ProductMetadata.h"
#include "game/store/StoreProductInstanceV2.h"
#include "kit/GameLog.h"
#include "velmora/base/Exception.h"
#include "velmora/base/records/Record.h"

#include <gtest/gtest.h>

class StoreProductTest : public testing::Test {
protected:
	StoreProductInstanceV2 Product(std::int64_t dynamicPrice = 0) const {
		// The product data is copied, so an instance does not follow later edits to data; call
		// Product again after changing it.
		return {std::make_shared<StoreProductData>(data), purchase, RewardPack(), ads, dynamicPrice};
	}

	const DateTime now{2025, 5, 1, 12, 0, 0, DateTimeKind::Utc};
	// The smallest step used to get past a boundary.
	const TimeSpan tick{1};
	StoreProductData data;
	StorePurchaseData purchase{.creationDate = now, .lastPurchase = {}, .lastFreeClaim = {}};
	std::shared_ptr<WatchedAdsCount> ads;
};

TEST_F(StoreProductTest, LimitAndExpiry) {
	GameLog log;
	data.productId = "egg";
	// Three purchases do not matter until a limit is set below.
	purchase.purchaseCount = 3;
	EXPECT_TRUE(Product().AvailableInStore(now));

	data.expirationInSeconds = 60;
	const DateTime end = now.AddSeconds(60);
	// The exact end is the one moment when the product counts as expired and can still be bought;
	// one tick later it cannot.
	EXPECT_TRUE(Product().AvailableInStore(end));
	EXPECT_TRUE(Product().IsExpired(end));
	EXPECT_NO_THROW(Product().ValidateRegularProductPurchase(end));
	EXPECT_FALSE(Product().AvailableInStore(end + tick));
	EXPECT_THROW(Product().ValidateRegularProductPurchase(end + tick), InvalidOperationException);

	data.purchaseLimit = 3;
	// Asked at the start of the period, so the limit alone is the reason for the refusal.
	EXPECT_FALSE(Product().AvailableInStore(now));
	EXPECT_THROW(Product().ValidateRegularProductPurchase(now), InvalidOperationException);
	EXPECT_EQ(log.lines,
		(std::vector<std::string>{"error: BuyRegularProduct: regular product expired: egg",
			"error: BuyRegularProduct: regular product already purchased: egg"}));
}

TEST_F(StoreProductTest, GiftsAndFreeClaims) {
	data.price.priceType = ProductPriceType::None;
	// No price is not enough to make a gift: it also needs a purchase limit, and a purchase left
	// under it.
	EXPECT_FALSE(Product().CanBeObtainedForFree(now));
	data.purchaseLimit = 1;
	EXPECT_EQ(Product().GetRewardSource(now), RewardSource::FreeStoreGiftClaim);
	purchase.purchaseCount = 1;
	EXPECT_EQ(Product().GetRewardSource(now), RewardSource::Store);

	// The limit of one is already used, yet a claim that repeats by interval is open, at once if
	// there was none before. After a claim it opens just past the 60 seconds, not on them.
	data.freePurchaseIntervalInSeconds = 60;
	EXPECT_EQ(Product().nextFreeClaim(), DateTime::MinValue);
	EXPECT_TRUE(Product().CanBeObtainedForFree(now));
	purchase.lastFreeClaim = now;
	EXPECT_FALSE(Product().CanBeObtainedForFree(now.AddSeconds(60)));
	EXPECT_TRUE(Product().CanBeObtainedForFree(now.AddSeconds(60) + tick));
}

TEST_F(StoreProductTest, DynamicPrices) {
	data.price = {ProductPriceType::SoftCurrency, 100, false};
	// The dynamic price of 40 is ignored until the product is marked as dynamic, and a negative
	// one becomes 0.
	EXPECT_EQ(Product(40).value(), 100);
	data.price.isDynamic = true;
	EXPECT_EQ(Product(40).value(), 40);
	EXPECT_EQ(Product(-5).value(), 0);
}

TEST_F(StoreProductTest, Advertisements) {
	data.maxAdsPurchasesPerInterval = 3;
	data.adsPurchaseIntervalInSeconds = 60;
	// Without a record of watched advertisements none can be watched, even though the limits are
	// set.
	EXPECT_FALSE(Product().CanBeObtainedByWatchingAds(now));
	EXPECT_FALSE(Product().nextAdsPurchase());
	EXPECT_EQ(Product().GetAvailableAds(), 0);

	ads = std::make_shared<WatchedAdsCount>(1, now);
	// One of three watched, so there is nothing to wait for.
	EXPECT_EQ(Product().nextClaimDate(), DateTime::MinValue);
	EXPECT_EQ(Product().GetRewardSource(now), RewardSource::AdsReward);

	ads->watched = 3;
	const DateTime end = now.AddSeconds(60);
	EXPECT_EQ(Product().nextClaimDate(), end);
	EXPECT_FALSE(Product().CanBeObtainedByWatchingAds(end));
	EXPECT_TRUE(Product().CanBeObtainedByWatchingAds(end + tick));
	// This count takes no moment and goes by the real clock. The interval from 2025 is long over,
	// so all three are back; one that starts at this instant leaves none.
	EXPECT_EQ(Product().GetAvailableAds(), 3);
	ads->firstWatchedAt = DateTime::UtcNow();
	EXPECT_EQ(Product().GetAvailableAds(), 0);

	data.freePurchaseIntervalInSeconds = 60;
	// A free claim comes before advertisements as the source of the reward.
	EXPECT_EQ(Product().GetRewardSource(now), RewardSource::FreeStoreGiftClaim);
}

TEST_F(StoreProductTest, RecordsInTheSave) {
	// Dates that were not set are left out of the save.
	EXPECT_EQ(ToJson(purchase), R"({"PurchaseCount":0,"CreationDate":"2025-05-01T12:00:00Z"})");
	EXPECT_EQ(data.abFlags, ProductABFlags::All);
	data.productId = "id";
	// A purchase id of blanks counts as missing, and the product id takes its place.
	data.purchaseId = " ";
	EXPECT_EQ(data.GetPurchaseId(), "id");
}

TEST(ProductMetadata, HashesBothKeyAndValue) {
	using enum ProductMetadataKey;
	const auto hash = [](const ProductMetadata& metadata) { return metadata.ToHashCode(); };
	EXPECT_EQ(hash({CustomName, "Gems"}), hash({CustomName, "Gems"}));
	EXPECT_NE(hash({CustomName, "Gems"}), hash({CustomName, "Coins"}));
	EXPECT_NE(hash({CustomName, "Gems"}), hash({CustomDescription, "Gems"}));
}
