/*
 * Draws a badge card in one of two states, depending on whether the score has reached a tier.
 * Setup sets the panels, icons, progress bar and reward pip anew on each call, so a card can be
 * reused for another badge. The selection outline is separate and changes only through
 * SetSelected.
 */
#include "game/dex/screens/badges/DexBadgeCardView.h"

#include "game/badges/BadgeDexEntry.h"
#include "game/badges/BadgeInformation.h"
#include "game/ui/controllers/IconCacheProvider.h"
#include "game/ui/widgets/AsyncImage.h"
#include "velmora/engine/ui/Button.h"
#include "velmora/engine/ui/Slider.h"

#include <algorithm>

namespace critters {

namespace {

// A score of 5 with a first tier at 20 gives 0.25. Without a first tier, or with one that needs
// less than 1 point, the result is 0, which also prevents a division by zero.
float ProgressToFirstTier(const BadgeInformation& badge, std::int32_t score) {
	const BadgeTierInfo* first = badge.GetTier(0);
	if (!first || first->scoreRequired < 1) return 0;
	return std::clamp(static_cast<float>(score) / static_cast<float>(first->scoreRequired), 0.0f, 1.0f);
}

} // namespace

void DexBadgeCardView::List(Members& m) {
	m("badgeIcon", badgeIcon)("badgeTierIcon", badgeTierIcon)("progressBar", progressBar);
	m("progressBarColorHolder", progressBarColorHolder).Optional("cardButton", cardButton);
	m("discoveredPanel", discoveredPanel)("undiscoveredPanel", undiscoveredPanel)("rewardPip", rewardPip);
	m("selectionOutline", selectionOutline)("inProgressColor", inProgressColor);
	m("completedProgressColor", completedProgressColor);
}

void DexBadgeCardView::OnCreated() {
	if (cardButton) cardButton->clicked().Bind(this, [this] { cardClicked.Trigger(); });
}

void DexBadgeCardView::Setup(const BadgeInformation& badge, const BadgeDexEntry& entry, IconCacheProvider& icons) {
	const BadgeTierInfo* reached = badge.GetTier(badge.GetTierIndexForScore(entry.currentScore));
	discoveredPanel->SetActive(reached != nullptr);
	undiscoveredPanel->SetActive(!reached);
	rewardPip->SetActive(entry.GetNextUncollectedTier(&badge) >= 0);
	badgeIcon->SetProvider(icons.GetIcon(badge.icon));
	badgeIcon->SetLook(reached ? Look::Normal : Look::Greyscale);

	// A reached tier may have no medal sprite, in which case the medal's icon is hidden.
	const std::optional<AtlasSprite> medal = reached ? GetSprite(reached->tier) : std::nullopt;
	badgeTierIcon->object().SetActive(medal.has_value());
	if (medal) badgeTierIcon->SetProvider(icons.GetIcon(*medal));

	// A BadgeTierBand has a single tier, so for a band the bar shows the progress within that
	// tier.
	progressBar->SetValue(reached ? 1 : ProgressToFirstTier(badge, entry.currentScore));
	progressBarColorHolder->SetTint(reached ? completedProgressColor : inProgressColor);
}

} // namespace critters
