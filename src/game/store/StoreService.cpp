/*
 * Carries out purchases on the player's cached store and reports them to the backend. A purchase
 * is validated, given a route, recorded or paid for, sent, and finished by ApplyRewards, which
 * updates the purchase records, grants the content and raises the event. Rotations run the other
 * way: the backend's answer comes first and then replaces the section's products in the cache.
 * Product instances and the best route can therefore change during an await, so a purchase that
 * resumes after an advertisement determines both again.
 */
#include "game/store/StoreService.h"

#include "game/ads/IAdsWrapper.h"
#include "game/logging/AppLogger.h"
#include "game/requests/IBrokerWriter.h"
#include "game/requests/RequestException.h"
#include "game/rewards/RewarderService.h"
#include "game/rules/AppDateTime.h"
#include "game/store/IStoreClient.h"
#include "game/store/IStoreWriter.h"
#include "game/store/PurchaseRoute.h"
#include "game/store/StoreProductInstanceV2.h"
#include "game/store/StoreRepository.h"
#include "velmora/base/Exception.h"
#include "velmora/base/ScopeExit.h"
#include "velmora/base/text/Format.h"

#include <algorithm>

namespace critters {

namespace {

// An empty date is ignored, so a product without one never decides the result. If all dates are
// empty, earliest stays empty.
void KeepEarliest(std::optional<DateTime>& earliest, std::optional<DateTime> date) {
	if (date && (!earliest || *date < *earliest)) earliest = date;
}

// The result depends on the clock and on the advertisement counter, so it holds only for the
// moment of the call.
PurchaseRoute RouteOf(const StoreProductInstanceV2& product) {
	return ChoosePurchaseRoute(
		product.productData(), product.purchaseData(), product.watchedAdsCount().get(), AppDateTime::UtcNow());
}

} // namespace

Task<> StoreService::BuyProduct(Product product) {
	if (!Validate(*product)) co_return;
	PurchaseRoute route = RouteOf(*product);
	if (route == PurchaseRoute::Advertisement) {
		// A second tap while the advertisement loads is ignored.
		if (std::exchange(isWaitingForAdvertisement, true)) co_return;
		// Clears the flag on each way out of this block, including an exception. It has to stand
		// after the check above, or an ignored second tap would clear the flag of the first.
		const ScopeExit endWaiting([this] { isWaitingForAdvertisement = false; });
		// From here on, product may be a different instance from the one that was passed in, or
		// null.
		product = co_await TryAddRewardedAdsCollected(product);
		if (!product) co_return;
		// A free claim may have become due in the meantime. The backend would use that, so the service must too.
		route = RouteOf(*product);
	}

	// Read only now, since an advertisement may have taken a while and the claim must count from
	// its end.
	const DateTime now = AppDateTime::UtcNow();
	switch (route) {
	case PurchaseRoute::Gift:
	case PurchaseRoute::FreeClaim:
		// Each instance that shares the record keeps its own copy of it, so all of them must learn
		// of the claim.
		for (const Product& each : SharingRecordWith(product)) each->RecordFreeClaim(now);
		break;
	case PurchaseRoute::Advertisement:
		// Counted once and not per instance: the counter is shared by the products of the
		// placement, so a loop would count one advertisement several times.
		CountAdvertisement(product->productData(), *product->watchedAdsCount(), now);
		break;
	case PurchaseRoute::Currency:
		// Nothing has been sent or granted yet, so a failed payment can simply stop here.
		if (!TryPay(*product)) co_return;
		break;
	}
	if (route != PurchaseRoute::Currency) LogFreePurchase(route, product->productData());
	// The answer is not awaited, and the rewards are applied right after the request is issued.
	Expect(storeClient.BuyProduct(product->productId(), disposeToken()));
	ApplyRewards(product, ToRewardSource(route));
}

bool StoreService::Validate(const StoreProductInstanceV2& product) {
	try {
		product.ValidateRegularProductPurchase(AppDateTime::UtcNow());
		return true;
	} catch (const std::exception&) {
		// The exception is only reachable through current_exception inside this handler, so the
		// restart has to be requested here.
		RestartGame(std::current_exception());
		return false;
	}
}

// The two failures differ. A product priced in neither soft nor hard currency is logged and the
// game goes on, while a refused payment restarts the game, because the caller should have checked
// the balance.
bool StoreService::TryPay(const StoreProductInstanceV2& product) {
	if (product.priceType() != ProductPriceType::SoftCurrency &&
		product.priceType() != ProductPriceType::HardCurrency) {
		AppLogger::Warn("BuyRegularProduct: product is not free yet and has no price: " + product.productId());
		return false;
	}
	const ItemType currency = ToCurrencyType(product.priceType());
	if (broker.TryConsume(currency, product.value(), ToConsumeSource(product.section()))) return true;
	RestartGame(RequestException(AnswerCode::Mismatch, "BuyProduct"));
	return false;
}

// Returns null both when the advertisement was not completed and when the product can no longer be
// had without currency afterwards. An exception from the rotation request passes through to the
// caller.
Task<StoreService::Product> StoreService::TryAddRewardedAdsCollected(Product product) {
	if (co_await WatchRewardedAds(product->adsPlacement())) {
		// If the product expired while the advertisement played, the player gets the product that replaced it.
		if (product->IsExpired(AppDateTime::UtcNow())) co_await CheckStoreRotation(product->section(), disposeToken());
		// A rotation puts new instances into the cache, so the product is looked up by its id
		// instead of using the old pointer.
		const Product current = storeCache.GetProductInstance(product->productId());
		if (current->AvailableInStore(AppDateTime::UtcNow()) && RouteOf(*current) != PurchaseRoute::Currency) {
			co_return current;
		}
	}
	AppLogger::Error("BuyRegularProduct: Ads purchase failed for product: " + product->productId(), "BuyProduct");
	co_return nullptr;
}

Task<bool> StoreService::WatchRewardedAds(AdsPlacement placement) {
	const RewardedAdsResult result = co_await ads.ShowRewarded(ToPlacementString(placement));
	// The wait can outlast the service's work, so cancellation is checked before the result is
	// used.
	disposeToken().ThrowIfCancelled();
	if (result == RewardedAdsResult::DisplayedWithSuccess) co_return true;
	AppLogger::Error(Format("Couldn't get ads reward: {0}", result));
	co_return false;
}

// Judges by the catalogue data, the counter and the time alone. The purchase record is not
// consulted, so the answer says nothing about a purchase limit.
bool StoreService::CanWatchRewardedAdsForProduct(const StoreProductInstanceV2& product) const {
	return CanCountAdvertisement(product.productData(), product.watchedAdsCount().get(), AppDateTime::UtcNow());
}

// The whole pack is checked before the payment, so one product with another currency or a failed
// validation stops the purchase while nothing has been spent or sent.
void StoreService::BuyManyProducts(std::vector<Product> smartPack, ConsumeSource source) {
	std::vector<std::string> ids;
	IBrokerWriter::Parameters counts;
	std::int64_t total = 0;
	for (const Product& product : smartPack) {
		if (product->priceType() != ProductPriceType::HardCurrency) {
			return RestartGame(InvalidOperationException("Only hard currency purchases are supported on this method"));
		}
		if (!Validate(*product)) return;
		ids.push_back(product->productId());
		// Counts the id among those gathered so far. For the products A, B, A this sets A to 1, B
		// to 1 and then A to 2, so the last value set for an id is its full count.
		counts.Set(ids.back(), ToText(std::ranges::count(ids, ids.back())));
		total += product->value();
	}
	if (!broker.TryConsume(ItemType::HardCurrency, total, source, &counts)) {
		return RestartGame(RequestException(AnswerCode::Mismatch));
	}
	Expect(storeClient.BuyManyProducts(ids, disposeToken()));
	for (const Product& product : smartPack) ApplyRewards(product, RewardSource::Store);
}

void StoreService::ApplyRewards(const Product& product, RewardSource source) {
	// The records and the content come before the event, so that its listeners find both up to
	// date.
	for (const Product& each : SharingRecordWith(product)) each->RecordPurchase(AppDateTime::UtcNow());
	rewarderService.ApplyRewardPack(product->content().get(), source);
	storeCache.TriggerPurchase(product->productId());
}

std::vector<StoreService::Product> StoreService::SharingRecordWith(const Product& product) const {
	// The product itself comes first and is included even if the cache no longer holds it. The
	// loop then skips that same pointer, since recording a purchase twice on one instance would
	// count it double.
	std::vector<Product> sharing{product};
	for (const auto& [id, other] : storeCache.products()) {
		const bool isSameRecord = other->productData().GetPurchaseId() == product->productData().GetPurchaseId();
		if (isSameRecord && other != product) sharing.push_back(other);
	}
	return sharing;
}

bool StoreService::IsSlotUnlocked(StoreSection section, std::int32_t slotIndex) const {
	return !storeCache.IsLocked(section, slotIndex);
}

bool StoreService::UnlockSlot(StoreSection section, std::int32_t slotIndex) {
	// A slot that is open already counts as success and costs nothing.
	if (IsSlotUnlocked(section, slotIndex)) return true;
	const std::int64_t cost = storeRepository.storeSlotUnlockCost;
	if (!broker.TryConsume(ItemType::HardCurrency, cost, ConsumeSource::UnlockStoreProduct)) return false;
	// A reference, so the mark below goes into the cache itself. Every section other than
	// RotatingCharacters uses the equipment slots.
	auto& slots = section == StoreSection::RotatingCharacters ? storeCache.unlockedCharacterSlots()
															  : storeCache.unlockedEquipmentSlots();
	slots.at(static_cast<std::size_t>(slotIndex)) = 1;
	Expect(storeClient.UnlockSlot(section, slotIndex, disposeToken()));
	return true;
}

// Ignores expired products that do not rotate, since the backend has no replacement for them.
bool StoreService::SectionIsOutdated(StoreSection section) const {
	const DateTime now = AppDateTime::UtcNow();
	return std::ranges::any_of(storeRepository.ProductsOf(section), [&](const auto& data) {
		if (!data->rotates()) return false;
		const Product product = storeCache.GetProductInstance(data->productId);
		// A limited-time offer may lack an instance without any error. For other rotating products
		// this is logged, but a missing instance never makes the section outdated.
		if (!product && !data->isLimitedTimeOffer) {
			AppLogger::Exception(Exception("Error getting product instance for product id: " + data->productId));
		}
		return product && product->IsExpired(now);
	});
}

// An empty result means that nothing was fetched or that none of the new products expires.
Task<std::optional<DateTime>> StoreService::CheckStoreRotation(StoreSection section, CancellationToken cancellation) {
	if (!SectionIsOutdated(section)) co_return std::nullopt;
	const auto answer = co_await storeClient.FetchStoreSectionRotation(section, cancellation);
	// Not treated as a failure: the cache keeps its products and the caller gets no date.
	if (answer.code == AnswerCode::NotFound) co_return std::nullopt;
	if (!Accept(answer)) throw RequestException(answer.code);

	storeCache.UpdateProducts(answer.generatedProducts, section);
	std::optional<DateTime> earliest;
	for (const Product& product : answer.generatedProducts) KeepEarliest(earliest, product->expirationDate());
	co_return earliest;
}

Task<> StoreService::BuyStoreSectionRotation(StoreSection section) {
	using enum StoreSection;
	if (section != RotatingCharacters && section != RotatingEquipments && section != RotatingConsumables) {
		throw Exception(Format("Invalid section to be refreshed. Section: {0}", section));
	}
	// Checked before the payment, so that the player does not pay for a rotation that is due
	// anyway.
	if (SectionIsOutdated(section)) {
		co_await CheckStoreRotation(section, {});
		co_return;
	}
	const std::int64_t cost = storeRepository.storeForcedRotationCost;
	if (!broker.TryConsume(ItemType::HardCurrency, cost, ToConsumeSource(section))) {
		const Exception failure(Format("Not enough Gems to refresh section: {0}.", section));
		RestartGame(failure);
		throw failure;
	}
	const auto answer = co_await storeClient.BuyShopRotationRefresh(section, disposeToken());
	// The gems are already taken locally, so the price reported by the backend must match in both
	// currency and amount. Otherwise the two balances would differ, and the game restarts.
	if (answer.error() || answer.delta != std::pair(ItemType::HardCurrency, cost)) {
		const RequestException failure(answer.code);
		RestartGame(failure);
		throw failure;
	}
	storeCache.UpdateProducts(answer.generatedProducts, section);
}

// Looks at all cached products of the section, including expired ones, so the date can lie in the
// past.
std::optional<DateTime> StoreService::GetNextRotationTime(StoreSection section) const {
	std::optional<DateTime> earliest;
	for (const auto& [id, product] : storeCache.products()) {
		if (product->section() == section) KeepEarliest(earliest, product->expirationDate());
	}
	return earliest;
}

// Asks the catalogue and not the cache, so it can be true while the player has no product there.
bool StoreService::HasProductsInTheSection(StoreSection section) const {
	return !storeRepository.ProductsOf(section).empty();
}

std::vector<StoreService::Product> StoreService::GetSectionOrderedAvailableProducts(
	StoreSection section, bool hidePurchased) const {
	const DateTime now = AppDateTime::UtcNow();
	std::vector<Product> available;
	for (const auto& [id, product] : storeCache.products()) {
		if (product->section() != section || product->IsExpired(now)) continue;
		// Widened to 64 bits because the limit is signed and the count unsigned. A limit of 0
		// means no limit; with a limit of 3, a product disappears at its third purchase if
		// hidePurchased is set.
		const std::int64_t limit = product->purchaseLimit();
		if (!hidePurchased || limit == 0 || product->purchaseCount() < limit) available.push_back(product);
	}
	// Stable, so products with the same order number keep their order from the cache.
	std::ranges::stable_sort(available, {}, &StoreProductInstanceV2::displayOrderInSection);
	return available;
}

bool StoreService::HasFreeProductAvailable() const {
	const DateTime now = AppDateTime::UtcNow();
	return std::ranges::any_of(storeCache.products(),
		[now](const auto& each) { return each.value->AvailableInStore(now) && each.value->CostsNothing(now); });
}

std::optional<DateTime> StoreService::GetNextAvailableFreeProduct() {
	const DateTime now = AppDateTime::UtcNow();
	std::optional<DateTime> earliest;
	for (const auto& [id, product] : storeCache.products()) {
		// An empty date compares as less than any date, so products without a next claim drop out
		// here, as do those that can be claimed already.
		if (product->nextClaimDate() > now) KeepEarliest(earliest, product->nextClaimDate());
	}
	return earliest;
}

void StoreService::MarkOfferShown() { storeCache.SetDailyOfferShown(true); }

} // namespace critters
