#include "services/LeaderboardService.h"

#include "velmora/base/text/Numbers.h"
#include "velmora/base/text/Text.h"
#include "velmora/base/time/DateTime.h"

#include <algorithm>

namespace {

using Scores = LeaderboardService::Scores;

// Returns scores.size() when the member has no score.
std::int64_t IndexOf(const Scores& scores, const std::string& id) {
	return std::ranges::find(scores, id, &LocalScore::id) - scores.begin();
}

// Indices beyond the board are left out.
ServerResponse MembersResponse(const Scores& scores, const std::vector<std::int64_t>& indices) {
	JsonValue reply;
	reply["success"] = true;
	reply["members"] = JsonValue::Array();
	for (const std::int64_t index : indices) {
		if (index < 0 || index >= std::ssize(scores)) continue;
		reply["members"].Add(ToJsonValue(scores[index]))["rank"] = index + 1;
	}
	return JsonResponse(reply);
}

ServerResponse PageResponse(const Scores& scores, std::int64_t first, std::int64_t pageSize) {
	std::vector<std::int64_t> indices;
	for (std::int64_t i = 0; i < std::min(pageSize, std::ssize(scores)); ++i) indices.push_back(first + i);
	return MembersResponse(scores, indices);
}

} // namespace

void LeaderboardService::AddRoutes(Router& router) {
	router.Add("GET", "/l/{board}/top/{page}", std::bind_front(&LeaderboardService::Top, this));
	router.Add("GET", "/l/{board}/members", std::bind_front(&LeaderboardService::ByIds, this));
	router.Add("GET", "/l/{board}/members/{id}/around", std::bind_front(&LeaderboardService::Around, this));
	router.Add("PUT", "/l/{board}/members/{id}/score", std::bind_front(&LeaderboardService::Upsert, this));
}

Scores& LeaderboardService::Ranking(const std::string& boardId) {
	if (!state.Contains(boardId) && populate) state.Set(boardId, populate(boardId));
	Scores& scores = state[boardId];
	const std::int64_t now = DateTime::UtcNow().unixSeconds();
	std::erase_if(scores, [now](const LocalScore& each) { return each.expireAt != 0 && each.expireAt <= now; });
	std::ranges::stable_sort(scores, std::greater(), &LocalScore::score);
	return scores;
}

int LeaderboardService::SetScore(const std::string& boardId, LocalScore score) {
	Scores& scores = Ranking(boardId);
	std::erase_if(scores, [&score](const LocalScore& each) { return each.id == score.id; });
	const auto place = std::ranges::upper_bound(scores, score.score, std::greater(), &LocalScore::score);
	const int rank = static_cast<int>(place - scores.begin()) + 1;
	scores.insert(place, std::move(score));
	return rank;
}

ServerResponse LeaderboardService::Top(const Call& call) {
	const std::int64_t pageSize = Parse<std::int32_t>(call.Parameter("pageSize"));
	const std::int64_t page = Parse<std::int32_t>(call.Argument("page"));
	return PageResponse(Ranking(call.Argument("board")), (page - 1) * pageSize, pageSize);
}

ServerResponse LeaderboardService::Around(const Call& call) {
	const Scores& scores = Ranking(call.Argument("board"));
	const std::int64_t pageSize = Parse<std::int32_t>(call.Parameter("pageSize"));
	const std::int64_t index = IndexOf(scores, call.Argument("id"));
	if (index == std::ssize(scores)) throw HttpError{404, "the member has no score"};
	const std::int64_t lastStart = std::max<std::int64_t>(std::ssize(scores) - pageSize, 0);
	return PageResponse(scores, std::clamp<std::int64_t>(index - pageSize / 2, 0, lastStart), pageSize);
}

ServerResponse LeaderboardService::ByIds(const Call& call) {
	const Scores& scores = Ranking(call.Argument("board"));
	std::vector<std::int64_t> indices;
	for (const std::string& id : Split(call.Parameter("ids"), ",")) indices.push_back(IndexOf(scores, id));
	return MembersResponse(scores, indices);
}

ServerResponse LeaderboardService::Upsert(const Call& call) {
	call.RequireOwn(call.Argument("id"));
	const std::string ttl = call.Parameter("scoreTTL");
	const std::int64_t expireAt = ttl.empty() ? 0 : DateTime::UtcNow().unixSeconds() + Parse<std::int32_t>(ttl);
	const int rank = SetScore(call.Argument("board"), {call.playerId, call.Body()["score"].AsInteger(), expireAt});

	JsonValue reply;
	reply["success"] = true;
	JsonValue& update = reply["entityUpdate"];
	update["publicID"] = call.playerId;
	update["rank"] = rank;
	update["expireAt"] = expireAt;
	update["previousRank"] = 0;
	return JsonResponse(reply);
}
