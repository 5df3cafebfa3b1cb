/*
 * Brings a saved store into line with the catalogue and the clock. The state lies in two maps of
 * StoreStorage: storeRewards holds contents by product id, and purchases holds records by purchase
 * id, whose creationDate starts the expiration. Update first repairs dates and contents and opens
 * or closes dated offers; then it rebuilds the whole store if the catalogue's hash has changed,
 * and otherwise only redraws what has expired. New contents go through Stock, which fixes their
 * random details before they are stored.
 */
#include "game/store/PlayerStoreGenerator.h"

#include "game/critters/CharacterFactory.h"
#include "game/critters/CharacterRepository.h"
#include "game/logging/AppLogger.h"
#include "game/rewards/RewardsFactory.h"
#include "game/rules/AppDateTime.h"
#include "game/save/storages/StoreStorage.h"
#include "game/store/StorePurchaseData.h"
#include "velmora/base/Exception.h"
#include "velmora/base/records/Record.h"
#include "velmora/base/text/Format.h"

#include <algorithm>

namespace critters {

namespace {

// A product without a purchase record counts as expired.
bool IsTimeUp(const StoreStorage& store, const StoreProductData& product, DateTime now) {
	const auto purchase = store.purchases.ValueOr(product.GetPurchaseId(), nullptr);
	return !purchase || purchase->creationDate.AddSeconds(product.expirationInSeconds) <= now;
}

// Dropping the purchase record along with the content makes IsTimeUp true, so a rotating product
// can be drawn again. Products that share the purchase id lose the record too.
void Remove(StoreStorage& store, const StoreProductData& product) {
	store.storeRewards.Remove(product.productId);
	store.purchases.Remove(product.GetPurchaseId());
}

// If the device's clock was set back, rotations and free claims would otherwise wait until the old date comes round
// again.
void ClampFutureDates(StoreStorage& store, DateTime now) {
	for (const auto& [id, purchase] : store.purchases) {
		if (!purchase) continue;
		// With an expiration of 3600 seconds and a creationDate one day ahead, the product would
		// expire in 25 hours; clamped to now, it expires in one.
		purchase->creationDate = std::min(purchase->creationDate, now);
		if (purchase->lastFreeClaim > now) purchase->lastFreeClaim = now;
	}
	for (const auto& [placement, ads] : store.adsCooldowns) {
		if (ads) ads->firstWatchedAt = std::min(ads->firstWatchedAt, now);
	}
}

} // namespace

void PlayerStoreGenerator::Update(StoreStorage& store) {
	// Goes first, because the offer and rotation checks below compare these dates with the current
	// time.
	ClampFutureDates(store, AppDateTime::UtcNow());
	ValidateStoreCharacters(store);
	CheckOffers(store);
	const std::int32_t catalogueHash = StableTextHash(ToJson(storeRepository.products));
	if (catalogueHash == store.storeHash) {
		GenerateStoreRotation(store, storeRepository.products, false);
		return;
	}
	GeneratePlayerStore(store);
	// Stored last: if generation throws, the old hash stays and the next Update rebuilds again.
	store.storeHash = catalogueHash;
}

// A species may have been removed from the game after the products were drawn.
void PlayerStoreGenerator::ValidateStoreCharacters(StoreStorage& store) const {
	const auto isUnknownCritter = [this](const std::shared_ptr<Reward>& reward) {
		return reward && reward->rewardType == RewardType::Character &&
			!characterRepository.characters.Contains(reward->rewardId);
	};
	const Products& products = storeRepository.ProductsOf(StoreSection::RotatingCharacters);
	const bool isInvalid = std::ranges::any_of(products, [&](const auto& product) {
		const auto content = store.storeRewards.ValueOr(product->productId, nullptr);
		return content && std::ranges::any_of(content->list(), isUnknownCritter);
	});
	if (!isInvalid) return;
	AppLogger::Exception(InvalidOperationException("ValidateStoreCharacters: Rotating character product contains "
												   "invalid character, removing all rotating character products"));
	for (const auto& product : products) Remove(store, *product);
}

void PlayerStoreGenerator::CheckOffers(StoreStorage& store) {
	const DateTime now = AppDateTime::UtcNow();
	for (const auto& product : storeRepository.products) {
		if (product->isLimitedTimeOffer) CheckOffer(store, *product, now);
	}
}

void PlayerStoreGenerator::CheckOffer(StoreStorage& store, const StoreProductData& offer, DateTime now) {
	DateTime start;
	DateTime end;
	if (!TryParse(offer.offerStartDate, start) || !TryParse(offer.offerEndDate, end)) {
		return AppLogger::Exception(InvalidOperationException(
			Format("GeneratePlayerStore: Failed to parse limited time offer dates for product: {0}, {1} - {2}",
				offer.productId, offer.offerStartDate, offer.offerEndDate)));
	}
	AppLogger::Debug(
		Format("offer dates parsed: {0}, start: {1}, end: {2}, now: {3}", offer.productId, start, end, now));
	if (now < start) return;
	// The end date itself still counts as open. An offer lasting 24 hours and first seen one hour
	// before its end stays for 23 hours after it.
	if (now > end) {
		// The offer remains for its whole duration, even for a player who first saw it shortly before the end date.
		if (IsTimeUp(store, offer, now)) Remove(store, offer);
		return;
	}
	store.GetPurchase(offer.GetPurchaseId(), now);
	if (!store.storeRewards.ValueOr(offer.productId, nullptr)) Stock(store, offer);
}

void PlayerStoreGenerator::GeneratePlayerStore(StoreStorage& store) {
	for (const auto& [id, content] : store.storeRewards) {
		if (!storeRepository.productsMap.Contains(id)) store.storeRewards.Remove(std::string(id));
	}
	const DateTime now = AppDateTime::UtcNow();
	for (const auto& product : storeRepository.products) {
		const bool isStocked = store.storeRewards.Contains(product->productId);
		if (product->isLimitedTimeOffer && !isStocked) continue; // only its dates open it
		store.GetPurchase(product->GetPurchaseId(), now);
		// A catalogue change must not reroll a draw that is still valid, so of the stocked drawn
		// products only expired rotating ones are drawn again. Fixed content is always copied
		// afresh, which brings in catalogue edits.
		const bool keepsDraw = product->isDrafted() && isStocked &&
			!(product->rotates() && IsTimeUp(store, *product, now));
		if (!keepsDraw) Stock(store, *product);
	}
}

PlayerStoreGenerator::Products PlayerStoreGenerator::GenerateStoreRotation(
	StoreStorage& store, const Products& products, bool forced) {
	const DateTime now = AppDateTime::UtcNow();
	Products due;
	std::ranges::copy_if(products, std::back_inserter(due), [&](const auto& product) {
		const bool isClosedOffer = product->isLimitedTimeOffer && !store.storeRewards.Contains(product->productId);
		return product->rotates() && !isClosedOffer && (forced || IsTimeUp(store, *product, now));
	});
	// Stocking waits until all due products are collected, because it renews the purchase record.
	// If two expired products share one, stocking the first earlier would make the second look
	// unexpired.
	for (const auto& product : due) Stock(store, *product);
	return due;
}

void PlayerStoreGenerator::Stock(StoreStorage& store, const StoreProductData& product) {
	std::shared_ptr<RewardPack> content;
	if (product.isDrafted()) {
		content = GenerateProductRewardPack(product);
		// The old record goes first so that GetPurchase starts one dated now, which restarts the
		// expiration. Fixed content skips this and keeps its purchase record across catalogue
		// updates.
		store.purchases.Remove(product.GetPurchaseId());
		store.GetPurchase(product.GetPurchaseId(), AppDateTime::UtcNow());
	} else {
		// Cloned because DraftMissingData below fills in the rewards and must not alter the
		// catalogue.
		content = product.content ? product.content->Clone() : std::make_shared<RewardPack>();
	}
	// Determines all random details now, so that the save and the caches later create identical critters and
	// equipment.
	for (const auto& reward : content->list())
		reward->DraftMissingData(economy, &characterFactory, RewardSource::Store);
	store.storeRewards.Set(product.productId, content);
}

// Items are drawn as one stack, critters and equipment individually.
std::shared_ptr<RewardPack> PlayerStoreGenerator::GenerateProductRewardPack(const StoreProductData& product) {
	const SimpleRewardDraftSpec& specs = product.rewardDraftSpecs;
	RewardPack::Rewards rewards;
	for (std::int32_t index = 0; index < std::ssize(specs.rewards); ++index) {
		const RewardSpec& spec = specs.rewards[static_cast<std::size_t>(index)];
		const bool isStack = spec.rewardType == RewardType::Item;
		// For an amount of 3, critters take three draws of one each, while items take one draw
		// whose amount is set to 3. MaxDraws caps only the individual draws.
		for (std::int32_t draw = 0; draw < (isStack ? 1 : std::min(spec.amount, RewardsFactory::MaxDraws)); ++draw) {
			const auto reward = rewardsFactory.DraftReward(specs, index, RewardSource::Store);
			// A draw without a result is skipped, so the pack may hold fewer rewards than
			// specified, or none.
			if (!reward) continue;
			reward->rewardAmount = isStack ? spec.amount : 1;
			rewards.push_back(reward);
		}
	}
	return std::make_shared<RewardPack>(std::move(rewards));
}

} // namespace critters
