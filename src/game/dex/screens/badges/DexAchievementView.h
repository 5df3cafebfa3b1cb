#pragma once

#include "game/ui/cells/AdvancedImageCellData.h"
#include "velmora/base/events/BindableEvent.h"
#include "velmora/engine/math/Geometry.h"
#include "velmora/engine/scene/Component.h"
#include "velmora/engine/scene/TemplateRef.h"

namespace velmora {
class Label;
}

namespace critters {

class AdvancedImageCell;
class DexBadgeCardView;
class IconCacheProvider;
class UiButton;
struct BadgeDexEntry;
struct BadgeInformation;

// The page of one badge. It shows a card for each tier, and for the selected tier its progress, its date, its rewards
// and the button that collects them.
class DexAchievementView final : public Component {
public:
	// The tier must exist.
	void Setup(const BadgeInformation& badge, const BadgeDexEntry& entry, std::int32_t displayedTier,
		const std::vector<AdvancedImageCellData>& rewards, IconCacheProvider& icons);
	Vector3 GetCollectButtonPosition() const;

	IEventBinder<std::int32_t>& onTierCardClicked() { return tierCardClicked; }
	IEventBinder<>& onCollectRewardClicked();

	void List(Members& m) override;

private:
	void SetupTierCards(const BadgeInformation& badge, const BadgeDexEntry& entry, std::int32_t displayedTier,
		IconCacheProvider& icons);
	void SetRewards(const std::vector<AdvancedImageCellData>& rewards, bool isAchieved, bool isCollected);

	Ref<Label> achievementName;
	Ref<Label> achievementDescription;
	Ref<Label> achievementPercentage;
	Ref<Label> achievementDateText;
	Ref<DexBadgeCardView> achievementVisual;
	Ref<Object> tiersContainer;
	TemplateRef tierCardTemplate;
	Ref<Object> rewardsContainer;
	TemplateRef rewardCellTemplate;
	Ref<UiButton> collectRewardButton;
	std::vector<Ref<DexBadgeCardView>> tierCards;
	BindableEvent<std::int32_t> tierCardClicked{true};
};

} // namespace critters
