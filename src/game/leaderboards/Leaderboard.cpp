#include "game/leaderboards/Leaderboard.h"

#include "velmora/base/collections/OrderedSlots.h"

namespace critters {

std::uint64_t KeyHash(const LeaderboardId& id) {
	return std::uint64_t{MixKey(id.globalId)} << 32 | MixKey(id.serverId);
}

LeaderboardEntry Leaderboard::GetMyEntryOrDefault() const {
	if (entries.empty()) return {};
	return myIndex < 0 ? entries.back() : entries.at(static_cast<std::size_t>(myIndex));
}

std::int64_t Leaderboard::GetLastScore() const { return entries.size() < 2 ? 0 : entries[entries.size() - 2].score; }

} // namespace critters
