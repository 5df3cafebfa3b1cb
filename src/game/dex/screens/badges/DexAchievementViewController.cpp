/*
 * Connects the page of a badge with the dex. Show stores the badge and picks a tier, and
 * DisplayTier then draws it with an entry freshly read from the dex reader. A tap on a tier card
 * leads back to DisplayTier, and so does a successful collection. The displayed index is the state
 * these steps share, as it tells which tier the collect button stands for.
 */
#include "game/dex/screens/badges/DexAchievementViewController.h"

#include "game/badges/BadgeDexEntry.h"
#include "game/badges/BadgeInformation.h"
#include "game/dex/DexService.h"
#include "game/dex/IDexReader.h"
#include "game/logging/AppLogger.h"
#include "game/rewards/RewardPack.h"
#include "game/ui/cells/LootCellData.h"
#include "game/ui/controllers/IconCacheProvider.h"
#include "game/ui/popups/PopupFactory.h"
#include "game/ui/rewards/RewardFlights.h"
#include "game/wallet/AmountText.h"

namespace critters {

DexAchievementViewController::DexAchievementViewController(ViewControllerContext& context) : ViewController(context) {}

Task<> DexAchievementViewController::OnLoadComplete(CancellationToken) {
	disposables.Add(view->onTierCardClicked().Bind(this, [this](std::int32_t tier) {
		// Tier cards are first made by DisplayTier, which needs a badge, so the badge is set by
		// the time a card is tapped.
		AppLogger::Debug(Format("[DexAchievementView] Tier card {0} clicked for badge {1}", tier, badge->id));
		DisplayTier(tier);
	}));
	disposables.Add(view->onCollectRewardClicked().Bind(this, &DexAchievementViewController::CollectDisplayedTier));
	co_return;
}

void DexAchievementViewController::Show(std::shared_ptr<const BadgeInformation> shownBadge) {
	badge = std::move(shownBadge);
	// The index is negative while the score is below the first tier. It is raised to 0, so that
	// the page has a tier to show.
	DisplayTier(std::max(0, badge->GetTierIndexForScore(dexCache.GetBadgeEntry(badge->id)->currentScore)));
}

void DexAchievementViewController::DisplayTier(std::int32_t tier) {
	const BadgeTierInfo* tierInfo = badge->GetTier(tier);
	// The index is stored only after this check, so a tier that doesn't exist leaves both the page
	// and the index unchanged.
	if (!tierInfo) return AppLogger::Error(Format("[Dex] Badge {0} has no tier {1}", badge->id, tier));
	currentDisplayedTierIndex = tier;
	view->Setup(*badge, *dexCache.GetBadgeEntry(badge->id), tier, CreateRewardCellData(tierInfo->rewardPack.get()),
		iconCacheProvider());
}

void DexAchievementViewController::CollectDisplayedTier() {
	const std::int32_t tier = currentDisplayedTierIndex;
	if (!badge) return;
	AppLogger::Debug(Format("[DexAchievementView] Collect button clicked for badge {0}, tier {1}", badge->id, tier));
	if (!dexService.CanCollectBadgeTier(badge->id, tier)) return;
	const auto pack = dexService.TryCollectBadgeTierReward(badge->id, tier);
	if (!pack) return;
	// The position of the button is read before DisplayTier runs, since that call can hide the
	// button.
	popupFactory.rewarder()->PresentAndApply(
		pack, RewardSource::Dex, RewardFlights::Quick(view->GetCollectButtonPosition()));

	// Selects the next uncollected tier, so that all can be collected by tapping the same button.
	const std::int32_t waiting = dexCache.GetBadgeEntry(badge->id)->GetNextUncollectedTier(badge.get());
	DisplayTier(waiting >= 0 ? waiting : tier);
}

std::vector<AdvancedImageCellData> DexAchievementViewController::CreateRewardCellData(const RewardPack* pack) {
	std::vector<AdvancedImageCellData> cells;
	if (!pack) return cells;

	// Adds up the rewards of the same item: amounts of 50 and 70 become one cell with 120.
	OrderedMap<ItemType, std::int64_t> totals;
	for (const auto& reward : pack->list()) {
		const std::int64_t amount = reward->rewardAmount;
		if (reward->rewardType == RewardType::Item) {
			totals.Set(reward->ParseAsItemType(), totals.ValueOr(reward->ParseAsItemType(), 0) + amount);
		} else if (reward->rewardType == RewardType::Equipment) {
			// Each equipment reward keeps a cell of its own, and its amount is written only from 2
			// upwards.
			cells.push_back({.spriteProvider = iconCacheProvider().GetEquipmentIcon(
								 reward->GetSetEffect(), reward->GetEquipmentType()),
				.bottomRightText = amount < 2 ? "" : ToCurrencyString(amount)});
		}
	}
	// The totals are complete only after the whole pack has been read.
	for (const auto& [item, total] : totals) cells.push_back(LootCellData(item, total, iconCacheProvider()));
	return cells;
}

} // namespace critters
