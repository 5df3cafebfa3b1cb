/*
 * Adds a stage name and a coloured difficulty tag to the common card. The texts arrive ready to
 * show, and the index only selects the colour of the tag.
 */
#pragma once

#include "game/leaderboards/screens/cards/BaseLeaderboardCardView.h"
#include "velmora/engine/picture/Image.h"
#include "velmora/engine/text/Label.h"

namespace critters {

// A player with the highest stage that they have reached.
class StageLeaderboardCardView final : public BaseLeaderboardCardView {
public:
	// An empty difficulty hides its tag.
	void SetScoreData(std::string_view stageName, std::string_view difficulty, std::size_t difficultyIndex) {
		islandLevelText->SetText(stageName);
		difficultyText->SetText(difficulty);
		difficultyTag->object().SetActive(!difficulty.empty());
		// The index wraps around when there are more difficulties than colours: with 4 colours,
		// index 5 uses colour 1. The tint is set even when the tag is hidden.
		difficultyTag->SetTint(difficultyColors.at(difficultyIndex % difficultyColors.size()));
	}

	void List(Members& m) override {
		BaseLeaderboardCardView::List(m);
		m("islandLevelText", islandLevelText)("difficultyText", difficultyText);
		m("difficultyTag", difficultyTag)("difficultyColors", difficultyColors);
	}

private:
	Ref<Label> islandLevelText;
	Ref<Label> difficultyText;
	Ref<Image> difficultyTag;
	std::vector<Color> difficultyColors;
};

} // namespace critters
