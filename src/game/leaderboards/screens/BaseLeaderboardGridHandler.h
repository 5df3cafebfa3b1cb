#pragma once

#include "game/leaderboards/Leaderboard.h"
#include "game/leaderboards/screens/cards/BaseLeaderboardCardView.h"
#include "game/ui/lists/PooledGridHandler.h"
#include "velmora/base/events/Disposables.h"

namespace critters {

class BaseLeaderboardPopupView;
class CharacterRepository;
class IconCacheProvider;
class ILeaderboardsReader;

// Fills a virtual list with a cached leaderboard. The player's own row is empty. A pinned card takes its place: it
// follows the row while that is visible, and otherwise stays at the edge of the list. A derived class shows the score.
class BaseLeaderboardGridHandler : public PooledGridHandler<BaseLeaderboardCardView>, public IDisposable {
public:
	struct Sources {
		Ref<BaseLeaderboardPopupView> view;
		std::string myAccountId;
		IconCacheProvider& icons;
		const CharacterRepository& characterRepository;
		const ILeaderboardsReader& leaderboardsReader;
		LeaderboardId leaderboardId;
	};

	// The first call creates the list. Later calls replace its content and scroll to the top.
	void ChangeLeaderboardType(LeaderboardType newType);
	void Dispose() override { disposables.Dispose(); }

protected:
	explicit BaseLeaderboardGridHandler(Sources sources);

	virtual void SetCellDataSpecific(BaseLeaderboardCardView& card, const LeaderboardEntry& entry) = 0;

private:
	void Initialize();
	void OnLeaderboardChanged(const Leaderboard& board);
	void ShowEntries();
	void SetupCell(int index, BaseLeaderboardCardView& card) override;
	void SetCellData(const LeaderboardEntry& entry, BaseLeaderboardCardView& card);
	void FollowSelfViewInstance();
	int entryCount() const { return static_cast<int>(leaderboard.entries.size()); }
	// -1 when the board is empty.
	int myRow() const { return leaderboard.myIndex >= 0 ? leaderboard.myIndex : entryCount() - 1; }

	const Sources sources;
	Disposables disposables;
	LeaderboardType leaderboardType{};
	Leaderboard leaderboard;
};

} // namespace critters
