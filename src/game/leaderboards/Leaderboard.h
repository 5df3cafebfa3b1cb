#pragma once

#include "base/Enum.h"
#include "base/time/DateTime.h"

#include <memory>
#include <string>
#include <vector>

class EnrichedPlayerProfile;

ENUM(LeaderboardType, Undefined, Global, Server);

// The board of all players and that of the player's own server.
struct LeaderboardId {
	std::string globalId;
	std::string serverId;

	bool operator==(const LeaderboardId&) const = default;
};

std::uint64_t KeyHash(const LeaderboardId& id);

struct LeaderboardEntry {
	std::int64_t score = 0;
	std::int32_t rank = -1;
	std::shared_ptr<EnrichedPlayerProfile> playerProfile;
};

// A board as it was last fetched.
struct Leaderboard {
	// Values of myIndex.
	static constexpr std::int32_t MyEntryIsLast = -1; // appended, as the player is not among the best
	static constexpr std::int32_t NotLoaded = -2;

	LeaderboardId id;
	DateTime lastUpdated;
	LeaderboardType leaderboardType{};
	std::vector<LeaderboardEntry> entries;
	std::int32_t myIndex = 0; // the player's own entry; negative: the last one

	static Leaderboard WithoutEntries(const LeaderboardId& id, LeaderboardType type, DateTime lastUpdated) {
		return {id, lastUpdated, type, {}, NotLoaded};
	}

	// An entry without rank while the board is empty.
	LeaderboardEntry GetMyEntryOrDefault() const;
	LeaderboardEntry myEntry() const { return GetMyEntryOrDefault(); }
	// The score of the entry before the last.
	std::int64_t GetLastScore() const;
};
