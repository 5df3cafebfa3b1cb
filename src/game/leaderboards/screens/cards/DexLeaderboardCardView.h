/*
 * Adds one score label to the common card. The score arrives as finished text, so number
 * formatting is left to the caller.
 */
#pragma once

#include "game/leaderboards/screens/cards/BaseLeaderboardCardView.h"
#include "velmora/engine/text/Label.h"

namespace critters {

// A player with their dex score.
class DexLeaderboardCardView final : public BaseLeaderboardCardView {
public:
	void SetScoreData(std::string_view score) { scoreLabel->SetText(score); }

	void List(Members& m) override {
		// The base must list its own fields too, or they would be left out.
		BaseLeaderboardCardView::List(m);
		m("scoreLabel", scoreLabel);
	}

private:
	Ref<Label> scoreLabel;
};

} // namespace critters
