#pragma once

#include "game/debug/leaderboards/LeaderboardFetcher.h"

namespace velmora {
class Label;
}

namespace critters {

// One player in a leaderboard, with values from the public profile.
class LeaderboardRendererCell : public Component {
public:
	Ref<Label> nameLabel;
	Ref<Label> scoreLabel;
	Ref<Label> rankLabel;
	Ref<Label> softCurrencyLabel;
	Ref<Label> hardCurrencyLabel;
	Ref<Label> rosterSizeLabel;
	Ref<Label> relicCountLabel;
	Ref<Label> critter1Label;
	Ref<Label> critter2Label;
	Ref<Label> critter3Label;
	Ref<Label> critter4Label;
	Ref<Label> critter5Label;

	// Without a profile, the labels for its values are not changed.
	void Render(const LeaderboardFetcher::LeaderboardEntry& entry);

	void List(Members& m) override;
};

} // namespace critters
