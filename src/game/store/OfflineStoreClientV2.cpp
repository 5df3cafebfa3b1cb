/*
 * Plays the backend of the store on the local save: a request is checked, paid for, applied to
 * storeStorage and saved within one call. Initialize has to finish first, because it loads the
 * storage that the other methods use. A purchase goes from ValidateRegularProductPurchase through
 * the payment to ApplyPurchase, and Goods carries the product, its purchase record and its content
 * along. Rotations go through the generator, and MakeInstances turns the drawn products into what
 * the answer holds. Failures leave these steps as exceptions or through Refusal.
 */
#include "game/store/OfflineStoreClientV2.h"

#include "game/events/QuestEvents.h"
#include "game/requests/Answer.h"
#include "game/requests/BackendBroker.h"
#include "game/requests/Refusal.h"
#include "game/rewards/RewardApplier.h"
#include "game/rewards/RewardPack.h"
#include "game/rules/AppDateTime.h"
#include "game/save/DataPersistenceService.h"
#include "game/save/storages/StoreStorage.h"
#include "game/store/PlayerStoreGenerator.h"
#include "game/store/PurchaseRoute.h"
#include "game/store/StoreProductInstanceV2.h"
#include "velmora/base/Exception.h"
#include "velmora/base/text/Format.h"

namespace critters {

namespace {

ConsumeSource RotationSourceOf(StoreSection section) {
	switch (section) {
	case StoreSection::RotatingCharacters: return ConsumeSource::StoreRotateCharacters;
	case StoreSection::RotatingEquipments: return ConsumeSource::StoreRotateEquipment;
	case StoreSection::RotatingConsumables: return ConsumeSource::StoreRotateConsumables;
	default:
		throw InvalidOperationException(Format("BuyShopRotationRefresh: Store section not supported: {0}", section));
	}
}

} // namespace

Task<> OfflineStoreClientV2::Initialize(CancellationToken cancellation) {
	co_await dataService.UntilReady(cancellation);
	storeStorage = dataService.Load<StoreStorage>();
	// The copy has to be taken before Update, which works on the storage itself. Comparing the two
	// avoids a save when nothing has changed.
	const auto before = storeStorage->Clone();
	generator.Update(*storeStorage);
	if (!Equals(*before, *storeStorage)) dataService.Save();
}

// Collects what a purchase needs and throws if the product data or its content is missing, or if
// the purchase is not allowed. It takes no payment, so BuyManyProducts can check a whole basket
// before it pays.
OfflineStoreClientV2::Goods OfflineStoreClientV2::ValidateRegularProductPurchase(const std::string& productId) {
	const auto product = storeRepository.productsMap.ValueOr(productId, nullptr);
	if (!product) {
		AppLogger::Error("BuyRegularProduct: product data not found: " + productId);
		throw InvalidOperationException("Regular product data not found");
	}
	const DateTime now = AppDateTime::UtcNow();
	const auto purchase = storeStorage->GetPurchase(product->GetPurchaseId(), now);
	const auto content = storeStorage->storeRewards.ValueOr(productId, nullptr);
	if (!content) {
		AppLogger::Error("BuyRegularProduct: store product not found: " + productId);
		throw InvalidOperationException("Regular store product not found");
	}
	// Checks the purchase limit and the expiry with the same code as the service.
	StoreProductInstanceV2(product, *purchase, *content, nullptr, 0).ValidateRegularProductPurchase(now);
	// The purchase record is handed out as a pointer because BuyProduct and ApplyPurchase write
	// the claim time, the count and the purchase time into it.
	return {product, purchase, content};
}

Task<BaseResponse<>> OfflineStoreClientV2::BuyProduct(const std::string& productId, CancellationToken) {
	return Answer<BaseResponse<>>([&](auto& answer) {
		const Goods goods = ValidateRegularProductPurchase(productId);
		const StoreProductData& product = *goods.product;
		const DateTime now = AppDateTime::UtcNow();
		auto ads = storeStorage->adsCooldowns.ValueOr(product.adsPlacement, nullptr);
		// The route has to be chosen before the cases below run, since they change the claim time
		// and the advertisement count on which it is based.
		const PurchaseRoute route = ChoosePurchaseRoute(product, *goods.purchase, ads.get(), now);
		switch (route) {
		case PurchaseRoute::Gift:
		case PurchaseRoute::FreeClaim: goods.purchase->lastFreeClaim = now; break;
		case PurchaseRoute::Advertisement:
			// A placement has no counter before its first advertisement. The new one is stored and
			// assigned to ads in one step, so that the count below reaches the storage. Products
			// with the same placement share it.
			if (!ads) storeStorage->adsCooldowns.Set(product.adsPlacement, ads = std::make_shared<WatchedAdsCount>());
			CountAdvertisement(product, *ads, now);
			break;
		// Pay throws if the player cannot afford the product, so nothing is granted below.
		case PurchaseRoute::Currency: Pay(goods); break;
		}
		if (route != PurchaseRoute::Currency) LogFreePurchase(route, product);
		ApplyPurchase(goods, ToRewardSource(route));
		answer.Succeed();
	});
}

void OfflineStoreClientV2::Pay(const Goods& goods) {
	const StoreProductData& product = *goods.product;
	const ItemType currency = ToCurrencyType(product.price.priceType);
	// The price is computed from the content as well as the product data, so this must be the
	// content that is granted afterwards.
	const std::int64_t price = product.GetPrice(*goods.content, economy, characterRepository);
	std::int64_t held = 0;
	if (!broker.TryConsume(currency, price, ConsumeSource::StorePurchase, held)) {
		AppLogger::Error(
			Format(
				"BuyRotatingProduct: Not enough soft currency to buy rotating product: {0}, cost: {1}, available: {2}",
				product.productId, price, held),
			"BuyProduct");
		throw InvalidOperationException("Not enough currency to buy regular product");
	}
	AppLogger::BreadCrumb(Format("BuyRegularProduct: Regular purchase for product: {0}, cost: {1} {2}, remaining: {3}",
							  product.productId, price, product.price.priceType, held),
		"BuyProduct");
}

// Expects the price to be settled. The reward, the count and the time are all changed before the
// save, which thus also covers a claim time or advertisement count written by BuyProduct. The
// quest event comes last, when the purchase has been stored.
void OfflineStoreClientV2::ApplyPurchase(const Goods& goods, RewardSource source) {
	rewardApplier.ApplyRewards(*goods.content, source, /*allowExceedingSetLimit*/ true);
	++goods.purchase->purchaseCount;
	goods.purchase->lastPurchase = AppDateTime::UtcNow();
	dataService.Save();
	QuestEvents::TriggerShopItemPurchased();
}

Task<BaseResponse<>> OfflineStoreClientV2::BuyManyProducts(
	const std::vector<std::string>& productIds, CancellationToken) {
	const Refusal refuse;
	return Answer<BaseResponse<>>([&](auto& answer) {
		// The first loop only checks and adds up; payment and rewards follow when the whole basket
		// has passed. Two products for 50 and 30 gems lead to a single payment of 80. If the
		// second one had a price in another currency, the exception would come before any gems are
		// taken.
		std::vector<Goods> basket;
		std::int64_t total = 0;
		for (const std::string& id : productIds) {
			basket.push_back(ValidateRegularProductPurchase(id));
			const ProductPriceV2& price = basket.back().product->price;
			if (price.priceType != ProductPriceType::HardCurrency) {
				throw InvalidOperationException("Only multiple hard currency purchases are supported");
			}
			total += price.value;
		}
		if (!TryPayGems(total, ConsumeSource::StoreBulkPurchase, refuse)) return;
		for (const Goods& goods : basket) ApplyPurchase(goods, RewardSource::Store);
		answer.Succeed();
	});
}

// Names the refusal itself when the gems do not suffice, so a caller only has to return on false.
bool OfflineStoreClientV2::TryPayGems(std::int64_t cost, ConsumeSource source, const Refusal& refuse) {
	std::int64_t held = 0;
	if (broker.TryConsume(ItemType::HardCurrency, cost, source, held)) return true;
	refuse.Named(Format("Not enough hard currency: cost {0}, available {1}", cost, held));
	return false;
}

Task<BaseResponse<>> OfflineStoreClientV2::UnlockSlot(StoreSection section, std::int32_t index, CancellationToken) {
	const Refusal refuse;
	return Answer<BaseResponse<>>([&](auto& answer) {
		if (!TryPayGems(storeRepository.storeSlotUnlockCost, ConsumeSource::UnlockPartySlot, refuse)) return;
		if (section != StoreSection::RotatingCharacters && section != StoreSection::RotatingEquipments) {
			return refuse.Named(Format("section not supported: {0}", section));
		}
		// A reference, so that setting the slot changes the storage that is saved and not a copy.
		auto& slots = section == StoreSection::RotatingCharacters ? storeStorage->unlockedCharacterSlots
																  : storeStorage->unlockedEquipmentSlots;
		slots.at(static_cast<std::size_t>(index)) = 1;
		dataService.Save();
		answer.Succeed();
	});
}

Task<StoreSectionRotationResponse> OfflineStoreClientV2::FetchStoreSectionRotation(
	StoreSection section, CancellationToken) {
	return Answer<StoreSectionRotationResponse>([&](auto& answer) {
		// False leaves products that have not expired alone. An empty result is therefore a normal
		// outcome here, and is answered without a save.
		const auto drawn = generator.GenerateStoreRotation(*storeStorage, storeRepository.ProductsOf(section), false);
		if (drawn.empty()) {
			answer.code = AnswerCode::NotFound;
			return;
		}
		answer.generatedProducts = MakeInstances(drawn);
		dataService.Save();
		answer.Succeed();
	});
}

Task<StoreSectionRotationResponse> OfflineStoreClientV2::BuyShopRotationRefresh(
	StoreSection section, CancellationToken) {
	const Refusal refuse;
	return Answer<StoreSectionRotationResponse>([&](auto& answer) {
		const std::int64_t cost = storeRepository.storeForcedRotationCost;
		std::int64_t held = 0;
		// RotationSourceOf is evaluated before the call, so an unsupported section throws before
		// any gems are taken.
		if (!broker.TryConsume(ItemType::HardCurrency, cost, RotationSourceOf(section), held)) {
			return refuse.Named(
				Format("Not enough hard currency: section {0} cost {1}, available {2}", section, cost, held));
		}
		// True draws the whole section anew, whether or not its products have expired.
		const auto drawn = generator.GenerateStoreRotation(*storeStorage, storeRepository.ProductsOf(section), true);
		if (drawn.empty()) return refuse.Named(Format("Failed to generate store rotation for section: {0}", section));
		answer.generatedProducts = MakeInstances(drawn);
		// The cost is reported as a positive amount: a refresh for 20 gems gives 20, not -20.
		answer.delta = {ItemType::HardCurrency, cost};
		dataService.Save();
		answer.Succeed();
	});
}

// Has to run after the generator, because the content and the purchase record of each product are
// looked up in the storage without a fallback.
std::vector<std::shared_ptr<StoreProductInstanceV2>> OfflineStoreClientV2::MakeInstances(
	const StoreRepository::Products& products) const {
	std::vector<std::shared_ptr<StoreProductInstanceV2>> instances;
	for (const auto& product : products) {
		const RewardPack& content = *storeStorage->storeRewards.At(product->productId);
		const auto ads = storeStorage->adsCooldowns.ValueOr(product->adsPlacement, nullptr);
		// The advertisement counter is copied, so that counting on the instance and counting in
		// the storage do not affect each other. It is null for a placement without a counter.
		instances.push_back(
			std::make_shared<StoreProductInstanceV2>(product, *storeStorage->purchases.At(product->GetPurchaseId()),
				content, ads ? std::make_shared<WatchedAdsCount>(*ads) : nullptr,
				product->GetPrice(content, economy, characterRepository)));
	}
	return instances;
}

} // namespace critters
