/*
 * Turns a saved critter, or one made from a reward, into a temporary handler and shows it in the
 * popup once the view has loaded. Everything is resolved in OnLoadComplete, so savedCritter has to
 * be set by then.
 */
#include "game/critters/screens/details/CharacterDetailsPopupViewController.h"

#include "game/campaign/AreaData.h"
#include "game/critters/CharacterFactory.h"
#include "game/critters/CharacterInstance.h"
#include "game/critters/NewCharacterHandler.h"
#include "game/critters/StatsMultiplierHandler.h"
#include "game/critters/screens/stats/FirstLevelStats.h"
#include "game/dex/IDexReader.h"
#include "game/rewards/Reward.h"
#include "game/ui/controllers/IconCacheProvider.h"
#include "game/ui/controllers/ViewControllerFactory.h"

namespace critters {

std::shared_ptr<CharacterDetailsPopupViewController> CharacterDetailsPopupViewController::ForReward(
	ViewControllerFactory& factory, const Reward& reward, RewardSource source) {
	// The popup is created with a null critter because the factory that converts the reward comes
	// from the popup's own resolver. The next line fills the gap.
	const auto popup = factory.Create<CharacterDetailsPopupViewController>(std::shared_ptr<ICharacterInstance>());
	popup->savedCritter = reward.ToCharacterInstance(popup->resolver.Reference<CharacterFactory>(), source);
	return popup;
}

Task<> CharacterDetailsPopupViewController::OnLoadComplete(CancellationToken) {
	disposables.Add(view->onClose().Bind(this, &CharacterDetailsPopupViewController::Close));
	const auto critter = Own(resolver.Reference<CharacterFactory>().CreateCharacterHandlerFromInstance(savedCritter));
	// The stats come from the species information and the rank, not from the critter's current
	// level, which keeps them comparable.
	view->Setup(critter, BackgroundOf(*critter),
		FirstLevelStats::Of(critter->information(), critter->rank(), resolver.Reference<StatsMultiplierHandler>()));
	co_return;
}

std::shared_ptr<IAsyncSpriteProvider> CharacterDetailsPopupViewController::BackgroundOf(
	const NewCharacterHandler& critter) {
	const auto area = resolver.Reference<IDexReader>().GetCharacterFoundArea(critter.id());
	// Without a known area there is no provider, and Setup receives null for the background.
	return area ? iconCacheProvider().GetIcon(area->dexBackgroundSpriteAdress) : nullptr;
}

} // namespace critters
