#include "game/store/screens/offers/CharacterPackOfferViewController.h"

#include "game/campaign/AreaData.h"
#include "game/critters/CharacterInformation.h"
#include "game/critters/CharacterInstance.h"
#include "game/critters/CharacterRepository.h"
#include "game/dex/IDexReader.h"
#include "game/rewards/RewardPack.h"
#include "game/rules/CharacterAge.h"
#include "game/ui/popups/PopupFactory.h"

namespace critters {

namespace {

using Critters = std::vector<std::shared_ptr<CharacterInstance>>;

// Removes the critter from the list and returns it; null when the list is empty.
std::shared_ptr<CharacterInstance> TakeHighestRanked(Critters& critters) {
	std::shared_ptr<CharacterInstance> best;
	for (auto& critter : std::exchange(critters, {})) {
		if (!best || critter->rank() > best->rank()) std::swap(best, critter);
		if (critter) critters.push_back(critter);
	}
	return best;
}

} // namespace

Task<> CharacterPackOfferViewController::LoadOffer(RewardCardLists rewards) {
	mainCharacter = TakeHighestRanked(rewards.characterRewards);
	if (!mainCharacter) co_return;

	disposables.Add(
		view->onCharacterButtonPressed().Bind(this, &CharacterPackOfferViewController::InspectMainCharacter));
	ShowOffer(GetCharacterBackgroundSpriteProvider(mainCharacter->informationId()));
	ShowMainCharacter();
	const std::string& description = product()->productData().customDescription;
	if (product()->content()->list().size() == 1 && !IsBlank(description))
		Localizer::ApplyLocalization(view->descriptionText, description);
	co_await LoadCards(std::move(rewards));
}

void CharacterPackOfferViewController::ShowMainCharacter() {
	const CharacterInformation& species = resolver.Reference<CharacterRepository>().Item(
		mainCharacter->informationId());
	const CharacterAge age = mainCharacter->rank() == StartingRank(species.rarity) ? CharacterAge::Baby
																				   : CharacterAge::Adult;
	view->characterImage->SetProvider(iconCacheProvider().GetCharacterIcon(species.id, age));
}

std::shared_ptr<IAsyncSpriteProvider> CharacterPackOfferViewController::GetCharacterBackgroundSpriteProvider(
	const std::string& id) {
	const auto area = resolver.Reference<IDexReader>().GetCharacterFoundArea(id);
	return area ? iconCacheProvider().GetIcon(area->dexBackgroundSpriteAdress) : nullptr;
}

void CharacterPackOfferViewController::InspectMainCharacter() { popupFactory.CreateCharacterDetails(mainCharacter); }

} // namespace critters
