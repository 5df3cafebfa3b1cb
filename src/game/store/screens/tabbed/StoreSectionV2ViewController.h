#pragma once

#include "game/store/screens/purchase/Checkout.h"
#include "game/store/screens/tabbed/StoreSectionViewV2.h"
#include "game/ui/controllers/ViewController.h"

namespace critters {

class Reward;
class StoreRepository;

// A section of the tabbed store, whose cells buy, claim and unlock products. It creates new cells when the section
// rotates, updates them after a purchase, and updates its countdowns once a second.
class StoreSectionV2ViewController final : public ViewController<StoreSectionViewV2> {
public:
	StoreSectionV2ViewController(
		StoreSection section, OrderedSet<std::string> productIds, ViewControllerContext& context);

	// Call it once a second.
	void UpdateTimer(DateTime now);

private:
	using Product = Checkout::Product;

	Task<> OnLoadComplete(CancellationToken cancellation) override;
	void UpdateSection(StoreSection updated);
	void AddCell(std::size_t index, DateTime now);
	void UpdateProduct(std::size_t index, DateTime now);
	void ShowRotationTime(DateTime now);
	void OnPurchase(const Product& product);

	void OnCellPressed(std::size_t index);
	void ShowProductUnlockOption(std::size_t index);
	Task<> PurchaseStoreRotation();

	Task<> AttachCard(Ref<StoreProductCellV2> cell, Product product);
	// Null when the card failed to load or its cell no longer exists.
	template<class Card>
	Task<std::shared_ptr<Card>> LoadCard(std::shared_ptr<Card> card, Ref<StoreProductCellV2> cell);

	StoreRepository& storeRepository;
	IStoreReader& storeCache;
	StoreService& storeService;
	const std::shared_ptr<Checkout> checkout;
	const StoreSection section;
	const OrderedSet<std::string> productIds;

	std::optional<DateTime> expirationDate; // the earliest one of the products
	std::vector<Product> products;
	std::vector<Ref<StoreProductCellV2>> productCells; // in the same order as the products
	std::weak_ptr<IPopup> purchaseConfirmationController;
	Disposables productDisposables; // the cards of the current cells
};

} // namespace critters
