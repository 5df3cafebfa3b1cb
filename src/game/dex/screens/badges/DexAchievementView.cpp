/*
 * Draws the page of one badge from its data, its dex entry and the tier to display. Setup fills
 * the tier cards first and then the details of the displayed tier, wrapping a tier in a
 * BadgeTierBand wherever a card has to draw it alone. The view decides nothing itself: taps on a
 * card or on the collect button go out as events, and the page changes when Setup is called again.
 */
#include "game/dex/screens/badges/DexAchievementView.h"

#include "game/dex/screens/badges/BadgeTierBand.h"
#include "game/dex/screens/badges/DexBadgeCardView.h"
#include "game/ui/cells/AdvancedImageCell.h"
#include "game/ui/widgets/UiButton.h"
#include "velmora/base/text/Format.h"
#include "velmora/engine/text/Label.h"
#include "velmora/platform/localization/Localizer.h"

namespace critters {

namespace {

std::string DateText(const BadgeDexEntry& entry, std::int32_t tier, bool isAchieved) {
	if (!isAchieved) return Localizer::Localize("in_progress_label");
	const std::optional<DateTime> date = entry.GetTierAchievedDateTimeUtc(tier);
	// An achieved tier that has no date gets an empty text.
	return date ? Format(Culture::Player, "{0:MMM dd, yyyy}", *date) : "";
}

} // namespace

void DexAchievementView::List(Members& m) {
	m("achievementName", achievementName)("achievementDescription", achievementDescription);
	m("achievementPercentage", achievementPercentage)("achievementDateText", achievementDateText);
	m("achievementVisual", achievementVisual)("tiersContainer", tiersContainer)("tierCardTemplate", tierCardTemplate);
	m("rewardsContainer", rewardsContainer)("rewardCellTemplate", rewardCellTemplate);
	m("collectRewardButton", collectRewardButton);
}

void DexAchievementView::Setup(const BadgeInformation& badge, const BadgeDexEntry& entry, std::int32_t displayedTier,
	const std::vector<AdvancedImageCellData>& rewards, IconCacheProvider& icons) {
	Localizer::ApplyLocalization(achievementName, badge.nameKey);
	Localizer::ApplyLocalization(achievementDescription, badge.descriptionKey);
	SetupTierCards(badge, entry, displayedTier, icons);

	const BadgeTierBand band(badge, entry, displayedTier);
	// Both questions go to the whole entry with the tier's index in the whole badge. In the band,
	// the same tier has index 0.
	const bool isAchieved = entry.IsTierAchieved(displayedTier, &badge);
	const bool isCollected = entry.IsTierRewardCollected(displayedTier);
	achievementVisual->Setup(band.badge, band.entry, icons);
	achievementPercentage->SetText(band.ProgressText());
	achievementDateText->SetText(DateText(entry, displayedTier, isAchieved));
	SetRewards(rewards, isAchieved, isCollected);
	// The button shows only between reaching the tier and collecting its reward.
	collectRewardButton->SetActive(isAchieved && !isCollected);
}

void DexAchievementView::SetupTierCards(
	const BadgeInformation& badge, const BadgeDexEntry& entry, std::int32_t displayedTier, IconCacheProvider& icons) {
	// Cards are kept and reused, so new ones are made only when a badge has more tiers than there
	// are cards. Each card keeps its index for good, which is why the click can capture it by
	// value. After a badge with 5 tiers, one with 3 makes no cards and hides cards 3 and 4.
	for (auto tier = static_cast<std::int32_t>(tierCards.size()); tier < badge.tierCount(); ++tier) {
		tierCards.emplace_back(tierCardTemplate.Instantiate(tiersContainer.get()).Find<DexBadgeCardView>());
		tierCards.back()->onCardClicked().Bind(this, [this, tier] { tierCardClicked.Set(tier); });
	}
	for (std::int32_t tier = 0; tier < std::ssize(tierCards); ++tier) {
		DexBadgeCardView& card = *tierCards[static_cast<std::size_t>(tier)];
		card.object().SetActive(tier < badge.tierCount());
		// A band needs a tier that exists, so the spare cards must be skipped.
		if (tier >= badge.tierCount()) continue;
		const BadgeTierBand band(badge, entry, tier);
		card.Setup(band.badge, band.entry, icons);
		card.SetSelected(tier == displayedTier);
	}
}

void DexAchievementView::SetRewards(
	const std::vector<AdvancedImageCellData>& rewards, bool isAchieved, bool isCollected) {
	// Reward cells are not reused like the tier cards. Without this, the cells of the last
	// displayed tier would stay in front of the new ones.
	rewardsContainer->Clear();
	rewardsContainer->SetActive(!rewards.empty());
	for (const AdvancedImageCellData& reward : rewards) {
		auto* cell = rewardCellTemplate.Instantiate(rewardsContainer.get()).Find<AdvancedImageCell>();
		cell->Setup(reward);
		cell->SetCollectable(!isAchieved, isCollected);
	}
}

IEventBinder<>& DexAchievementView::onCollectRewardClicked() { return collectRewardButton->clicked(); }

Vector3 DexAchievementView::GetCollectButtonPosition() const {
	return collectRewardButton->object().transform().worldPosition();
}

} // namespace critters
