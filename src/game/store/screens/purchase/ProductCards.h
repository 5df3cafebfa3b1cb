#pragma once

#include "base/events/Disposables.h"
#include "engine/math/Color.h"
#include "engine/scene/Object.h"
#include "engine/tasks/Task.h"
#include "game/store/StoreProductInstanceV2.h"

class CardFactory;
class CharacterInstance;
class ICharacterFactory;
class Reward;
class UiButton;

// A product's rewards by the kind of card that shows them, each list in the order of the pack.
struct RewardCardLists {
	using Rewards = std::vector<std::shared_ptr<Reward>>;

	std::vector<std::shared_ptr<CharacterInstance>> characterRewards;
	Rewards equipmentRewards;
	Rewards consumableRewards;
	Rewards currencyRewards;
	RewardSource rewardSource{};
};

inline constexpr Color CoinPriceColor{1, 0.86f, 0.46f};

// How every screen that shows one product in detail shows its content and its price.
namespace StoreV2ProductsHelper {

// Throws ArgumentException for an unknown type of reward.
RewardCardLists GetCardsList(const StoreProductInstanceV2& product, ICharacterFactory& characterFactory);

// Puts a card for each reward before the parent's other children: critters, consumables (last first), equipment, other
// items. A tap on a card opens its details. The cards belong to the disposables, whose owner also owns the token.
Task<> LoadRewardCards(RewardCardLists rewards, CardFactory& cardFactory, Disposables& disposables, Ref<Object> parent,
	CancellationToken cancellation);

// "Free", the advertisements that are left, or the price. A product that is no longer for sale hides the button.
void CustomizeBuyButton(UiButton& buyButton, const StoreProductInstanceV2& product);

} // namespace StoreV2ProductsHelper
