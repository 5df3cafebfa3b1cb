#pragma once

#include "base/collections/OrderedMap.h"
#include "services/LocalService.h"

struct LocalScore {
	std::string id;
	std::int64_t score = 0;
	std::int64_t expireAt = 0; // Unix seconds; 0: never
	JsonValue metadata = {};

	void List(Members& m) { m("publicID", id)("score", score)("expireAt", expireAt)("metadata", metadata); }
};

// The leaderboard service. A board exists as soon as somebody names it. Higher scores rank first, and of two equal ones
// the older.
class LeaderboardService : public StatefulService<OrderedMap<std::string, std::vector<LocalScore>>> {
public:
	using Scores = std::vector<LocalScore>;

	void AddRoutes(Router& router) override;

	// Gives the first scores of each new board.
	std::function<Scores(const std::string& boardId)> populate;

	// Gives the rank.
	int SetScore(const std::string& boardId, LocalScore score);
	// Best first, without what has expired.
	Scores& Ranking(const std::string& boardId);

private:
	ServerResponse Top(const Call& call);
	ServerResponse Around(const Call& call);
	ServerResponse ByIds(const Call& call);
	ServerResponse Upsert(const Call& call);
};
