/*
 * Fills the details popup once its view has loaded. The cell data comes from the same function as
 * the item card's, so both show an item alike, and the description depends on the kind of item.
 */
#include "game/wallet/screens/ItemDetailsPopupViewController.h"

#include "game/data/Economy.h"
#include "game/rewards/Reward.h"
#include "game/ui/controllers/ViewControllerFactory.h"
#include "game/wallet/screens/ItemCardViewController.h"
#include "velmora/platform/localization/Localizer.h"

namespace critters {

std::shared_ptr<ItemDetailsPopupViewController> ItemDetailsPopupViewController::ForReward(
	ViewControllerFactory& factory, const Reward& reward, RewardSource) {
	// The reward source plays no part in what is shown.
	return factory.Create<ItemDetailsPopupViewController>(reward.ParseAsItemType(), reward.rewardAmount);
}

Task<> ItemDetailsPopupViewController::OnLoadComplete(CancellationToken) {
	disposables.Add(view->onClose().Bind(this, &ItemDetailsPopupViewController::Close));
	view->Setup(ItemCellData(itemType, amount, iconCacheProvider()), Description());
	co_return;
}

LocalizedString ItemDetailsPopupViewController::Description() const {
	const std::string key = ToDescriptionLocalizationKey(itemType);
	// The text names the rank counting from 1, as the cell does.
	if (IsRankUpConsumable(itemType)) return Localizer::Localize(key, GetRank(itemType) + 1);
	if (!IsXpConsumable(itemType)) return Localizer::Localize(key);
	// The size is localized first because it is inserted into the description as text.
	const std::string size = Localizer::Localize(ToSizeLocalizationKey(itemType));
	return Localizer::Localize(key, size, resolver.Reference<Economy>().ConsumableXpGain(itemType));
}

} // namespace critters
