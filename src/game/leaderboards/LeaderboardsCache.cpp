#include "game/leaderboards/LeaderboardsCache.h"

#include "velmora/base/events/BindToken.h"
#include "velmora/base/time/DateTime.h"

namespace critters {

namespace {

constexpr double FreshHours = 1;

const std::string& GetId(const LeaderboardId& id, LeaderboardType type) {
	return type == LeaderboardType::Server ? id.serverId : id.globalId;
}

} // namespace

Leaderboard LeaderboardsCache::GetLeaderboard(const LeaderboardId& id, LeaderboardType type) const {
	return leaderboards.ValueOr(GetId(id, type), {});
}

bool LeaderboardsCache::IsLoading(const LeaderboardId& id, LeaderboardType type) const {
	return leaderboardsLoading.Contains(GetId(id, type));
}

LeaderboardState LeaderboardsCache::GetState(const LeaderboardId& id, LeaderboardType type, DateTime now) const {
	if (IsLoading(id, type)) return LeaderboardState::Loading;
	const Leaderboard* board = leaderboards.Find(GetId(id, type));
	if (!board) return LeaderboardState::Undefined;
	if (dirtyLeaderboards.Contains(GetId(id, type))) return LeaderboardState::Dirty;
	return now > board->lastUpdated.AddHours(FreshHours) ? LeaderboardState::Outdated : LeaderboardState::Loaded;
}

void LeaderboardsCache::UpdateLeaderboard(const Leaderboard& leaderboard) {
	const std::string& key = GetId(leaderboard.id, leaderboard.leaderboardType);
	leaderboards.Set(key, leaderboard);
	updatedEvent.Set(leaderboard);
}

Token LeaderboardsCache::GetLoadToken(const LeaderboardId& id, LeaderboardType type) {
	leaderboardsLoading.Add(GetId(id, type));
	dirtyLeaderboards.Remove(GetId(id, type)); // now, since a score may be posted while the board loads
	return MakeToken([weak = WeakFrom(this), key = GetId(id, type)] {
		if (const auto cache = weak.lock()) cache->leaderboardsLoading.Remove(key);
	});
}

void LeaderboardsCache::MarkDirty(const LeaderboardId& id, LeaderboardType type) {
	const std::string& key = GetId(id, type);
	const bool wasDirty = !dirtyLeaderboards.Add(key);
	const Leaderboard* board = leaderboards.Find(key);
	if (!board) return dirtyEvent.Set(Leaderboard::WithoutEntries(id, type, DateTime::MinValue));

	const Leaderboard& announced = dirtyEvent.value();
	const bool isAnnounced = wasDirty && GetId(announced.id, announced.leaderboardType) == key;
	if (!isAnnounced) dirtyEvent.Set(*board);
}

} // namespace critters
