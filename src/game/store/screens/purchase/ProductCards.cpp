/*
 * Turns a product's rewards into cards, and its price into the look of a buy button. GetCardsList
 * sorts the pack into four lists, LoadRewardCards creates a card for each entry, and LoadAndFill
 * fills the cards after they have loaded together. Cards and rewards are matched by index, so a
 * card list must be as long as its reward list. CustomizeBuyButton is independent of these steps.
 */
#include "game/store/screens/purchase/ProductCards.h"

#include "game/critters/CharacterInstance.h"
#include "game/critters/screens/cards/CharacterCardViewController.h"
#include "game/equipment/screens/cards/EquipmentCardViewController.h"
#include "game/logging/AppLogger.h"
#include "game/rewards/RewardPack.h"
#include "game/rules/AppDateTime.h"
#include "game/ui/controllers/CardFactory.h"
#include "game/ui/controllers/MassLoader.h"
#include "game/ui/widgets/UiButton.h"
#include "game/wallet/ItemType.h"
#include "game/wallet/screens/ItemCardViewController.h"
#include "velmora/platform/localization/Localizer.h"

namespace critters {

namespace {

template<class Card>
using Cards = std::vector<std::shared_ptr<Card>>;

// Each card is moved to the front after it is filled, so the last reward is filled first.
template<class Card, class Item, class Fill>
void Prepend(const Cards<Card>& cards, const std::vector<Item>& rewards, const Fill& fill) {
	// The index is tested before it is decremented, so three cards are visited as 2, 1, 0 and an
	// empty list ends at the first test. Card 0 is moved last and ends up in front, which keeps
	// the order of the list.
	for (std::size_t index = cards.size(); index-- > 0;) {
		fill(*cards[index], rewards[index]);
		cards[index]->PresentDetailsOnPress();
		cards[index]->SetSiblingIndex(0);
	}
}

void FillItemCard(ItemCardViewController& card, const std::shared_ptr<Reward>& reward) {
	card.Setup(reward->ParseAsItemType(), reward->rewardAmount, true);
}

void FillCritterCard(CharacterCardViewController& card, const std::shared_ptr<CharacterInstance>& critter) {
	card.SetSavedCharacter(critter);
	card.SetLayout(CardLayout::BasicWithGender);
}

// The cards by type, so that each can be filled with its own kind of data, and once more in a
// single list, so that they can be loaded together.
struct RewardCards {
	Cards<CharacterCardViewController> critters;
	Cards<EquipmentCardViewController> equipment;
	Cards<ItemCardViewController> consumables;
	Cards<ItemCardViewController> currencies;
	Cards<IViewController> all;
};

// Takes the cards and rewards by value. LoadRewardCards returns this task without awaiting it, so
// its own locals are gone when the loading ends, and the coroutine has to own what it fills.
Task<> LoadAndFill(RewardCards cards, RewardCardLists rewards, Ref<Object> parent, CancellationToken cancellation) {
	const bool areLoaded = co_await MassLoader::LoadAll(cards.all, parent, cancellation);
	// The token is checked even after a successful load, so that no card is filled once
	// cancellation was requested.
	if (!areLoaded || cancellation.isCancelled())
		co_return AppLogger::Warn("Loading reward cards was cancelled or failed.", "LoadRewardCards");

	// Each group lands in front of those filled before it, so the calls run from the last group on
	// screen to the first. Moving a call moves its group.
	Prepend(cards.currencies, rewards.currencyRewards, FillItemCard);
	Prepend(cards.equipment, rewards.equipmentRewards, [&](EquipmentCardViewController& card, const auto& reward) {
		card.Setup(reward->ToEquipmentInstance(rewards.rewardSource));
		card.HideNewBadge();
	});
	// Prepend shows a list in its own order, so the rewards are turned around first: 1, 2, 3
	// appear as 3, 2, 1. The cards need no reversal, as they are still unfilled.
	std::ranges::reverse(rewards.consumableRewards);
	Prepend(cards.consumables, rewards.consumableRewards, FillItemCard);
	Prepend(cards.critters, rewards.characterRewards, FillCritterCard);
}

} // namespace

RewardCardLists StoreV2ProductsHelper::GetCardsList(
	const StoreProductInstanceV2& product, ICharacterFactory& characterFactory) {
	RewardCardLists lists;
	// Read once, so that the critters made here and the equipment made later in LoadAndFill carry
	// the same source.
	lists.rewardSource = product.GetRewardSource(AppDateTime::UtcNow());
	for (const auto& reward : product.content()->list()) {
		switch (reward->rewardType) {
		// Skipped without a card, while a type that is not listed here throws.
		case RewardType::Undefined: break;
		// Items are split into two lists, so that LoadAndFill can place one group before the
		// equipment and the other after it.
		case RewardType::Item:
			(IsCharacterUpgradeConsumable(reward->ParseAsItemType()) ? lists.consumableRewards : lists.currencyRewards)
				.push_back(reward);
			break;
		case RewardType::Equipment: lists.equipmentRewards.push_back(reward); break;
		case RewardType::Character:
			lists.characterRewards.push_back(reward->ToCharacterInstance(characterFactory, lists.rewardSource));
			break;
		default: throw ArgumentException("rewardType: " + NameOf(reward->rewardType) + " is out of range");
		}
	}
	return lists;
}

// Not a coroutine itself. The cards are created and added to the disposables before it returns, so
// they are disposed of even if loading fails or is cancelled later.
Task<> StoreV2ProductsHelper::LoadRewardCards(RewardCardLists rewards, CardFactory& cardFactory,
	Disposables& disposables, Ref<Object> parent, CancellationToken cancellation) {
	RewardCards cards;
	// Records new cards for disposal and for loading, then hands them back with their concrete
	// type, which the list of all cards does not keep.
	const auto keep = [&](auto made) {
		for (const auto& card : made) disposables.Add(card);
		cards.all.insert(cards.all.end(), made.begin(), made.end());
		return made;
	};
	const auto count = [](const auto& list) { return static_cast<int>(list.size()); };
	cards.equipment = keep(cardFactory.CreateEquipmentCards(count(rewards.equipmentRewards)));
	cards.critters = keep(cardFactory.CreateCharacterCards(count(rewards.characterRewards)));
	cards.currencies = keep(cardFactory.CreateItemCards(count(rewards.currencyRewards)));
	cards.consumables = keep(cardFactory.CreateItemCards(count(rewards.consumableRewards)));
	return LoadAndFill(std::move(cards), std::move(rewards), parent, std::move(cancellation));
}

void StoreV2ProductsHelper::CustomizeBuyButton(UiButton& buyButton, const StoreProductInstanceV2& product) {
	// One point in time serves all checks, so the product cannot expire between two of them.
	const DateTime now = AppDateTime::UtcNow();
	buyButton.SetActive(product.AvailableInStore(now));
	if (!product.AvailableInStore(now)) return;

	// The order of the checks matters: a product that is free now, or can be had for
	// advertisements, shows that instead of its price.
	if (product.CanBeObtainedForFree(now)) {
		buyButton.SetText(Localizer::Localize("free"));
		buyButton.SetTextColor(Color::White);
		return buyButton.SetButtonStyle(UIButtonStyle::Action);
	}
	if (product.CanBeObtainedByWatchingAds(now)) {
		// With 2 advertisements left of 5 per interval, the button reads "2/5".
		buyButton.SetFormatedAmount(Format("{0}/{1}", product.GetAvailableAds(), product.maxAdsPurchasesPerInterval()),
			UIButtonIcon::AdsReward, Color::White);
		return buyButton.SetButtonStyle(UIButtonStyle::Action);
	}
	switch (product.priceType()) {
	case ProductPriceType::SoftCurrency:
		buyButton.SetAmount(product.value(), UIButtonIcon::Coin, CoinPriceColor);
		return buyButton.SetButtonStyle(UIButtonStyle::Neutral);
	case ProductPriceType::HardCurrency:
		buyButton.SetAmount(product.value(), UIButtonIcon::Gem, Color::White);
		return buyButton.SetButtonStyle(UIButtonStyle::Gems);
	// There is no price to show, so the button stays active and keeps its text and style.
	case ProductPriceType::None: return;
	default: throw ArgumentException("priceType: " + NameOf(product.priceType()) + " is out of range");
	}
}

} // namespace critters
