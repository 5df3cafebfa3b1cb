#pragma once

#include "velmora/platform/leaderboards/Entity.h"

namespace velmora::Leaderboards {

// Responses and request bodies of the leaderboard service.

struct StrovaResponse {
	bool success = false;
	std::vector<JsonEntity> members;
	std::string reason; // set on failure

	void List(Members& m) { m("success", success)("members", members)("reason", reason); }
};

struct StrovaMemberBody {
	std::int64_t score = 0;

	void List(Members& m) { m("score", score); }
};

struct EntityUpdate {
	std::string id;
	std::int32_t rank = 0;
	std::int32_t expireAt = 0;
	std::int32_t previousRank = 0; // always 0

	void List(Members& m) { m("publicID", id)("rank", rank)("expireAt", expireAt)("previousRank", previousRank); }
};

struct StrovaUpsertScoreResponse {
	bool success = false;
	std::optional<EntityUpdate> entityUpdate;

	void List(Members& m) { m("success", success)("entityUpdate", entityUpdate); }
};

} // namespace velmora::Leaderboards
