#pragma once

#include "game/dex/screens/badges/DexAchievementView.h"
#include "game/ui/controllers/ViewController.h"

namespace critters {

class DexService;
class IDexReader;
class RewardPack;

// Runs the page of a badge, on which the player browses its tiers and collects their rewards.
class DexAchievementViewController final : public ViewController<DexAchievementView> {
public:
	explicit DexAchievementViewController(ViewControllerContext& context);

	// Selects the highest tier that is reached, or the first one.
	void Show(std::shared_ptr<const BadgeInformation> shownBadge);

private:
	Task<> OnLoadComplete(CancellationToken cancellation) override;
	void DisplayTier(std::int32_t tier);
	void CollectDisplayedTier();
	// Lists equipment first, then the total of each item.
	std::vector<AdvancedImageCellData> CreateRewardCellData(const RewardPack* pack);

	const IDexReader& dexCache = Inject();
	DexService& dexService = Inject();
	std::shared_ptr<const BadgeInformation> badge;
	std::int32_t currentDisplayedTierIndex = -1;
};

} // namespace critters
