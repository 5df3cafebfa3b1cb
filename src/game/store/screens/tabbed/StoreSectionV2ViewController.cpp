/*
 * Keeps the cells of one store section in step with the cached products and turns taps into
 * purchases or unlocks. UpdateSection rebuilds everything, at loading and after each rotation,
 * while UpdateProduct refreshes a single cell after a purchase, an unlock or the end of a wait.
 * Products and cells share their index, which is also the slot number for locks, so both lists
 * must be replaced together. Cards load in the background and may finish after their cell is gone.
 */
#include "game/store/screens/tabbed/StoreSectionV2ViewController.h"

#include "game/critters/CharacterFactory.h"
#include "game/critters/CharacterInstance.h"
#include "game/critters/NewCharacterHandler.h"
#include "game/critters/screens/cards/CharacterCardViewController.h"
#include "game/equipment/screens/cards/EquipmentCardViewController.h"
#include "game/requests/IBrokerReader.h"
#include "game/rewards/RewardPack.h"
#include "game/rules/AppDateTime.h"
#include "game/rules/Rarity.h"
#include "game/shell/LoadOverlayViewController.h"
#include "game/store/StoreService.h"
#include "game/store/screens/purchase/ProductCards.h"
#include "game/store/screens/purchase/PurchaseQuestion.h"
#include "game/store/screens/tabbed/StoreTabState.h"
#include "game/ui/controllers/ViewControllerFactory.h"
#include "game/ui/popups/PopupFactory.h"
#include "game/wallet/screens/ItemCardViewController.h"
#include "velmora/base/ScopeExit.h"
#include "velmora/base/events/WhileAlive.h"

namespace critters {

namespace {
constexpr TimeSpan RequestTimeout{5 * TimeSpan::TicksPerSecond};
}

StoreSectionV2ViewController::StoreSectionV2ViewController(
	StoreSection section, OrderedSet<std::string> productIds, ViewControllerContext& context)
	: ViewController(context),
	  storeRepository(Inject()),
	  storeCache(Inject()),
	  storeService(Inject()),
	  checkout(resolver.Create<Checkout>()),
	  section(section),
	  productIds(std::move(productIds)) {
	// Makes the cards go with the controller, while UpdateSection can still dispose of them
	// separately at a rotation.
	disposables.AddPart(productDisposables);
}

Task<> StoreSectionV2ViewController::OnLoadComplete(CancellationToken) {
	disposables.Add(storeCache.onPurchase().Bind(this, &StoreSectionV2ViewController::OnPurchase));
	disposables.Add(storeCache.onSectionUpdate().Bind(this, &StoreSectionV2ViewController::UpdateSection));
	disposables.Add(view->onRefreshPressed().Bind(this, [this] { PurchaseStoreRotation().Forget(); }));
	view->Setup(StoreSectionInfo::Of(section), storeRepository.storeForcedRotationCost);
	// The first fill takes the same path as a later rotation.
	UpdateSection(section);
	co_return;
}

void StoreSectionV2ViewController::UpdateSection(StoreSection updated) {
	if (updated != section) return;
	// The popup asks about a product that no longer exists.
	if (const auto confirmation = purchaseConfirmationController.lock()) confirmation->Dismiss();

	// The cards sit inside the cells, so they are disposed of before the cells are destroyed.
	productDisposables.Dispose();
	for (const auto& cell : std::exchange(productCells, {})) cell->object().Destroy();

	const DateTime now = AppDateTime::UtcNow();
	products = StoreV2ProductsHelper::OrderedProducts(productIds, storeCache);
	expirationDate.reset();
	for (std::size_t index = 0; index < products.size(); ++index) {
		const auto expires = products[index]->expirationDate();
		// Products without an expiration date do not count. If one expires at 14:00 and another at
		// 12:00, the section rotates at 12:00; if none expires, there is no countdown.
		if (expires && (!expirationDate || *expires < *expirationDate)) expirationDate = expires;
		AddCell(index, now);
	}
	ShowRotationTime(now);
}

void StoreSectionV2ViewController::AddCell(std::size_t index, DateTime now) {
	StoreProductCellV2& cell = view->CreateProductCell();
	// Must come before UpdateProduct, which looks the cell up by its index.
	productCells.push_back(&cell);
	cell.object().SetName(products[index]->productId());
	// Captures the index instead of the product. It stays valid because a rotation destroys this
	// cell along with the list it points into.
	cell.overlayButton->clicked().Bind(this, [this, index] { OnCellPressed(index); });
	AttachCard(&cell, products[index]).Forget();
	UpdateProduct(index, now);
}

void StoreSectionV2ViewController::UpdateProduct(std::size_t index, DateTime now) {
	const StoreProductInstanceV2& product = *products[index];
	StoreProductCellV2& cell = *productCells[index];
	const bool isAvailable = product.AvailableInStore(now);
	// A product without a price that is available but not free right now can be claimed again
	// later, so the cell shows a countdown instead of a button.
	const bool isWaiting = isAvailable && product.priceType() == ProductPriceType::None && !product.CostsNothing(now);

	cell.FreePurchaseAvailable(isAvailable && product.CostsNothing(now));
	cell.SetNextPurchaseTime(isWaiting ? product.nextClaimDate() : std::nullopt);
	// Sets the visibility of both the label and the button, so the countdown and the hiding of the
	// button for a waiting product must come after it.
	cell.SetPurchased(!isAvailable);
	StoreV2ProductsHelper::CustomizeBuyButton(*cell.button, product);
	if (isWaiting) {
		cell.UpdateTimer(now);
		cell.button->SetActive(false);
	}
	// Comes last because a locked cell replaces the button's text and style with those for
	// unlocking.
	cell.SetLocked(storeCache.IsLocked(section, static_cast<std::int32_t>(index)));
}

void StoreSectionV2ViewController::UpdateTimer(DateTime now) {
	if (!view) return;
	for (std::size_t index = 0; index < productCells.size(); ++index) {
		const auto nextPurchase = productCells[index]->nextPurchaseTime();
		// At exactly the stored time neither branch changes anything, as the cell ignores a time
		// that is not in the future. For a wait until 12:00:00, the first tick after that moment
		// refreshes the cell.
		if (nextPurchase && *nextPurchase < now)
			UpdateProduct(index, now);
		else
			productCells[index]->UpdateTimer(now);
	}
	ShowRotationTime(now);
	// Repeated on each tick until the new products arrive.
	if (expirationDate && *expirationDate <= now) storeService.CheckStoreRotation(section, {}).Forget();
}

void StoreSectionV2ViewController::ShowRotationTime(DateTime now) {
	view->UpdateTimer(expirationDate ? std::optional(*expirationDate - now) : std::nullopt);
}

void StoreSectionV2ViewController::OnPurchase(const Product& product) {
	// Updates all cells, since products may share a purchase limit or a counter of advertisements.
	if (product->section() != section) return;
	for (std::size_t index = 0; index < products.size(); ++index) UpdateProduct(index, AppDateTime::UtcNow());
}

void StoreSectionV2ViewController::OnCellPressed(std::size_t index) {
	const StoreProductCellV2& cell = *productCells[index];
	if (cell.locked()) return ShowProductUnlockOption(index);
	// The button is hidden for a purchased or waiting product, so a tap on such a cell does
	// nothing.
	const bool showsPrice = cell.button->object().isActiveLocally();
	// Kept as a weak pointer, so that UpdateSection can dismiss the question if the section
	// rotates while it is open.
	if (showsPrice) purchaseConfirmationController = checkout->Request(products[index], RequestTimeout);
}

void StoreSectionV2ViewController::ShowProductUnlockOption(std::size_t index) {
	const std::int64_t cost = storeRepository.storeSlotUnlockCost;
	OptionButton unlock = UnlockSlotButton(cost);
	// Captures the service and the section but not this controller, so the request does not depend
	// on the controller still existing.
	unlock.validation = [&service = storeService, section = section, index] {
		return service.UnlockSlot(section, static_cast<std::int32_t>(index));
	};
	// The answer may arrive after the controller or its view is gone. Otherwise UpdateProduct
	// reads the lock again from the cache.
	unlock.onValidationSuccess = WhileAlive(this, [this, index] {
		if (view) UpdateProduct(index, AppDateTime::UtcNow());
	});
	unlock.onValidationFail = [&popups = popupFactory, cost] { popups.CreateSmartGemsPurchase(cost); };
	popupFactory.CreateOptionsPopup(
		PurchaseQuestion(unlock, PopupCurrencies::HardCurrencyOnly), PopupShowBehavior::None);
}

Task<> StoreSectionV2ViewController::PurchaseStoreRotation() {
	const std::int64_t cost = storeRepository.storeForcedRotationCost;
	// Without enough gems, no request is sent and no overlay appears; the player is offered gems
	// for the full cost instead.
	if (!resolver.Reference<IBrokerReader>().Has(ItemType::HardCurrency, cost)) {
		popupFactory.CreateSmartGemsPurchase(cost);
		co_return;
	}
	const Token operation = resolver.Reference<LoadOverlayViewController>().AddOperation(RequestTimeout);
	// Removes the overlay on every way out, including an exception from the purchase.
	const ScopeExit hideOverlay([&operation] { operation->Dispose(); });
	// The cells are not touched here. They are replaced when the cache reports the section as
	// updated.
	co_await checkout->BuyRotation(section);
}

template<class Card>
Task<std::shared_ptr<Card>> StoreSectionV2ViewController::LoadCard(
	std::shared_ptr<Card> card, Ref<StoreProductCellV2> cell) {
	// Registered before loading starts, so a rotation in the meantime also disposes of a card that
	// is still loading.
	productDisposables.Add(card);
	const bool isLoaded = co_await card->Load(cell->cardParent, disposeToken());
	// The cell may have been destroyed during the wait, so it is tested again before use. Callers
	// stop when they get null.
	if (!isLoaded || !cell) co_return nullptr;
	cell->AdjustAttachment();
	co_return card;
}

Task<> StoreSectionV2ViewController::AttachCard(Ref<StoreProductCellV2> cell, Product product) {
	if (product->content()->list().empty()) co_return;
	// The first reward alone decides the card and the frame colour, even if the product contains
	// more. A reward type not handled below leaves the cell without a card.
	const Reward& reward = *product->content()->list().front();
	const RewardSource source = product->GetRewardSource(AppDateTime::UtcNow());

	if (reward.rewardType == RewardType::Item) {
		const auto card = co_await LoadCard(viewControllerFactory.CreateItemCard(), cell);
		if (!card) co_return;
		const ItemType item = reward.ParseAsItemType();
		card->Setup(item, reward.rewardAmount, true);
		// Other items keep the frame colour of the template.
		if (IsCharacterUpgradeConsumable(item)) cell->SetFrameColor(ToColor(ToRarity(item)));
	} else if (reward.rewardType == RewardType::Equipment) {
		const auto card = co_await LoadCard(viewControllerFactory.CreateEquipmentCard(), cell);
		if (!card) co_return;
		card->Setup(reward.ToEquipmentInstance(source));
		card->HideNewBadge();
		cell->SetFrameColor(ToColor(reward.GetRarity()));
	} else if (reward.rewardType == RewardType::Character) {
		const auto card = co_await LoadCard(viewControllerFactory.CreateCharacterCard(), cell);
		if (!card) co_return;
		card->SetSavedCharacter(reward.ToCharacterInstance(resolver.Reference<CharacterFactory>(), source));
		card->SetLayout(CardLayout::BasicWithGender);
		// The rarity comes from the card's own character, so this has to follow SetSavedCharacter.
		cell->SetFrameColor(ToColor(card->characterHandler()->rarity()));
	}
}

} // namespace critters
