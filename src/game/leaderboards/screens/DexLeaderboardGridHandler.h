#pragma once

#include "game/leaderboards/screens/BaseLeaderboardGridHandler.h"
#include "game/leaderboards/screens/cards/DexLeaderboardCardView.h"
#include "game/wallet/AmountText.h"

namespace critters {

// Shows the entries of the dex leaderboard, whose scores are plain numbers.
class DexLeaderboardGridHandler final : public BaseLeaderboardGridHandler {
public:
	explicit DexLeaderboardGridHandler(Sources sources) : BaseLeaderboardGridHandler(std::move(sources)) {}

private:
	void SetCellDataSpecific(BaseLeaderboardCardView& card, const LeaderboardEntry& entry) override {
		dynamic_cast<DexLeaderboardCardView&>(card).SetScoreData(ToGroupedString(entry.score));
	}
};

} // namespace critters
