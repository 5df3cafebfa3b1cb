#pragma once

#include "game/store/screens/offers/BaseOfferViewController.h"
#include "game/store/screens/offers/CharacterPackOfferView.h"

namespace critters {

// An offer that features the highest-ranked critter of its pack. A tap on the critter opens its details.
class CharacterPackOfferViewController final : public BaseOfferViewController<CharacterPackOfferView> {
public:
	CharacterPackOfferViewController(Checkout::Product product, ViewControllerContext& context)
		: BaseOfferViewController(std::move(product), context) {}

private:
	Task<> LoadOffer(RewardCardLists rewards) override;
	void ShowMainCharacter();
	std::shared_ptr<IAsyncSpriteProvider> GetCharacterBackgroundSpriteProvider(const std::string& id);
	void InspectMainCharacter();

	std::shared_ptr<CharacterInstance> mainCharacter;
};

} // namespace critters
