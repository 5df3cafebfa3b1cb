#pragma once

#include "services/LocalService.h"
#include "velmora/base/collections/OrderedMap.h"

// One member's entry on a leaderboard.
struct LocalScore {
	std::string id;
	std::int64_t score = 0;
	std::int64_t expireAt = 0; // Unix seconds; 0: never
	JsonValue metadata = {};

	void List(Members& m) { m("publicID", id)("score", score)("expireAt", expireAt)("metadata", metadata); }
};

// The leaderboard service. A board is created on first use. Higher scores rank first; a tie goes to the older score.
class LeaderboardService : public StatefulService<OrderedMap<std::string, std::vector<LocalScore>>> {
public:
	using Scores = std::vector<LocalScore>;

	void AddRoutes(Router& router) override;

	// Supplies the initial scores of each new board.
	std::function<Scores(const std::string& boardId)> populate;

	// Replaces the member's score and returns the new rank, counted from 1.
	int SetScore(const std::string& boardId, LocalScore score);
	// Best first, without expired scores.
	Scores& Ranking(const std::string& boardId);

private:
	ServerResponse Top(const Call& call);
	ServerResponse Around(const Call& call);
	ServerResponse ByIds(const Call& call);
	ServerResponse Upsert(const Call& call);
};
