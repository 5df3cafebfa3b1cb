/*
 * Fills the shared part of a leaderboard card. Set cleans the name, lets ShowRank choose between a
 * medal and a number, and makes the card visible again after Hide. Both branches of ShowRank set
 * what they need, so one card can be filled repeatedly.
 */
#include "game/leaderboards/screens/cards/BaseLeaderboardCardView.h"

#include "game/leaderboards/BaseLeaderboardService.h"
#include "game/profiles/PlayerProfileExtensions.h"
#include "game/ui/cells/SimpleImageCell.h"
#include "game/wallet/AmountText.h"
#include "velmora/base/text/CombiningMarks.h"
#include "velmora/base/text/Text.h"
#include "velmora/engine/picture/Group.h"
#include "velmora/engine/picture/Image.h"
#include "velmora/engine/text/Label.h"

#include <algorithm>

namespace critters {

namespace {

constexpr std::int32_t MedalRanks = 3;
// The first three backgrounds, 0 to 2, belong to the medal ranks, so the list needs five entries.
constexpr std::size_t OtherBackground = 3;
constexpr std::size_t SelfBackground = 4;
constexpr std::size_t MaxNameLength = 16; // in UTF-16 units; generated names may be longer

constexpr int MaxMarks = 3; // on one letter; no language needs more

std::string DisplayName(std::string_view fullName) {
	// Marks are limited first, so that stacked marks do not use up the length. The comparison
	// below uses this limited name, so dropped marks alone add no ellipsis. A name of 20 plain
	// letters becomes its first 16 and an ellipsis.
	const std::string name = LimitCombiningMarks(fullName, MaxMarks);
	std::string shown(Utf16Prefix(name, MaxNameLength));
	if (shown.size() < name.size()) shown += "…";
	// Line breaks and other control characters become spaces. The byte must be unsigned, or the
	// bytes of non-ASCII letters could count as negative and be replaced too.
	std::ranges::replace_if(shown, [](unsigned char byte) { return byte < ' '; }, ' ');
	return shown;
}

} // namespace

void BaseLeaderboardCardView::List(Members& m) {
	m("canvasGroup", canvasGroup)("backgrounds", backgrounds)("medals", medals)("corners", corners);
	m("background", background)("medal", medal)("cornersParent", cornersParent)("cornerImages", cornerImages);
	m("rankText", rankText)("avatarImage", avatarImage)("nameText", nameText)("selfTag", selfTag);
}

void BaseLeaderboardCardView::Set(std::string_view name, std::int32_t rank, const ProfileAvatar& avatar, bool self) {
	ShowRank(rank, self);
	selfTag->SetActive(self);
	nameText->SetText(DisplayName(name));
	avatarImage->Setup(avatar.sprite, avatar.frameColor, avatar.innerFrameColor, true);
	canvasGroup->SetAlpha(1);
}

void BaseLeaderboardCardView::ShowRank(std::int32_t rank, bool self) {
	const bool hasMedal = rank >= 1 && rank <= MedalRanks;
	medal->object().SetActive(hasMedal);
	cornersParent->SetActive(hasMedal);
	rankText->object().SetActive(!hasMedal);
	if (!hasMedal) {
		// The player's own colour applies only outside the medal ranks; within them, selfTag alone
		// marks the player.
		background->SetTint(backgrounds.at(self ? SelfBackground : OtherBackground));
		return rankText->SetText(rank <= BaseLeaderboardService::UnknownRank ? "-" : ToGroupedString(rank));
	}
	// Rank 2 gives index 1, the second background, medal and corner colour. A list that is too
	// short makes at() throw.
	const auto index = static_cast<std::size_t>(rank - 1);
	background->SetTint(backgrounds.at(index));
	medal->SetSprite(medals.at(index));
	for (const Ref<Image>& corner : cornerImages) corner->SetTint(corners.at(index));
}

void BaseLeaderboardCardView::Hide() { canvasGroup->SetAlpha(0); }

} // namespace critters
