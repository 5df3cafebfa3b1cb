#pragma once

#include "game/store/StoreProductInstanceV2.h"
#include "velmora/base/events/Disposables.h"
#include "velmora/engine/math/Color.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/tasks/Task.h"

namespace critters {

class CardFactory;
class CharacterInstance;
class ICharacterFactory;
class Reward;
class UiButton;

// A product's rewards, grouped by the type of card that shows them. Each list keeps the order of the pack.
struct RewardCardLists {
	using Rewards = std::vector<std::shared_ptr<Reward>>;

	std::vector<std::shared_ptr<CharacterInstance>> characterRewards;
	Rewards equipmentRewards;
	Rewards consumableRewards;
	Rewards currencyRewards;
	RewardSource rewardSource{};

	std::size_t size() const {
		return characterRewards.size() + equipmentRewards.size() + consumableRewards.size() + currencyRewards.size();
	}
};

inline constexpr Color CoinPriceColor{1, 0.86f, 0.46f};

// Shows the content and the price of a product. Shared by all screens that show a single product.
namespace StoreV2ProductsHelper {

// Throws ArgumentException for an unknown reward type.
RewardCardLists GetCardsList(const StoreProductInstanceV2& product, ICharacterFactory& characterFactory);

// Adds a card for each reward before the parent's other children: critters, consumables (in reverse order), equipment,
// other items. A tap on a card opens its details. The cards are added to the disposables, which must live until the
// token is cancelled.
Task<> LoadRewardCards(RewardCardLists rewards, CardFactory& cardFactory, Disposables& disposables, Ref<Object> parent,
	CancellationToken cancellation);

// Shows "Free", the number of remaining advertisements, or the price. Hides the button when the product is not
// available.
void CustomizeBuyButton(UiButton& buyButton, const StoreProductInstanceV2& product);

} // namespace StoreV2ProductsHelper

} // namespace critters
