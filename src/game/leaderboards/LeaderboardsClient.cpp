#include "game/leaderboards/LeaderboardsClient.h"

#include "game/logging/AppLogger.h"
#include "game/requests/Answer.h"
#include "velmora/base/Exception.h"
#include "velmora/base/ScopeExit.h"
#include "velmora/base/text/Format.h"
#include "velmora/engine/tasks/Cancellation.h"
#include "velmora/engine/tasks/Task.h"
#include "velmora/platform/leaderboards/ILeaderboardsService.h"
#include "velmora/platform/leaderboards/LeaderboardException.h"

namespace critters {

using Leaderboards::ILeaderboard;
using Leaderboards::LeaderboardException;
using Leaderboards::NoExpiry;

namespace {

// The service cannot delete an entry, but can let it expire.
constexpr std::int32_t RemovalTtlSeconds = 1;

template<class T>
BaseResponse<T> WithCode(std::int32_t code, T value = {}) {
	return {{code}, std::move(value)};
}

template<class T>
Task<BaseResponse<T>> AnswerFailures(Task<BaseResponse<T>> request) {
	try {
		co_return co_await request;
	} catch (const std::exception&) {
		co_return WithCode<T>(CodeOfCurrentFailure());
	}
}

auto ReportFor(const std::string& leaderboardId, const std::string& entityId) {
	return [=](const std::exception_ptr& error, std::int32_t status) {
		AppLogger::Exception(Exception(
			Format("{0} | LeaderboardId: {1}, EntityId: {2}", Describe(error).message, leaderboardId, entityId),
			error));
		return status;
	};
}

} // namespace

Task<> LeaderboardsClient::Initialize(CancellationToken) {
	leaderboardCache.Clear();
	return Finished();
}

Task<LeaderboardsClient::Board> LeaderboardsClient::GetLeaderboard(std::string leaderboardId, Token ticket) {
	const ScopeExit passTurn([&ticket] {
		if (ticket) ticket->Dispose();
	});
	if (leaderboardCache.IsCached(leaderboardId)) co_return leaderboardCache.Get(leaderboardId);
	if (!ticket) ticket = co_await WaitForQueue({});

	const Board board = co_await leaderboardsService.Fetch(leaderboardId);
	if (board)
		leaderboardCache.UpdateCache({{leaderboardId, board}});
	else
		AppLogger::Error("Failed to fetch leaderboard with ID: " + leaderboardId);
	co_return board;
}

Task<std::optional<ILeaderboardClient::Entities>> LeaderboardsClient::FetchTopEntities(
	Board board, std::int32_t pageSize, bool forceRefresh, CancellationToken cancellation) {
	Entities cached;
	if (!forceRefresh && board->TryGetCachedTopEntities(cached, pageSize)) co_return cached;

	const Token ticket = co_await WaitForQueue(cancellation);
	const ScopeExit passTurn([&ticket] { ticket->Dispose(); });
	const auto result = co_await board->FetchTopEntities(pageSize);
	cancellation.ThrowIfCancelled();
	if (result.IsSuccessful()) co_return result.value();
	AppLogger::Exception(result.exception());
	co_return std::nullopt;
}

Task<BaseResponse<ILeaderboardClient::Entities>> LeaderboardsClient::FetchTopN(
	std::string leaderboardId, std::int32_t n, bool forceRefresh, CancellationToken cancellation) {
	return AnswerFailures(RequestTopN(std::move(leaderboardId), n, forceRefresh, std::move(cancellation)));
}

Task<BaseResponse<ILeaderboardClient::Entities>> LeaderboardsClient::RequestTopN(
	std::string leaderboardId, std::int32_t n, bool forceRefresh, CancellationToken cancellation) {
	const Board board = co_await GetLeaderboard(leaderboardId);
	if (!board) co_return WithCode<Entities>(AnswerCode::NotFound);
	auto entities = co_await FetchTopEntities(board, n, forceRefresh, cancellation);
	if (!entities) co_return WithCode<Entities>(AnswerCode::NotFound);
	cancellation.ThrowIfCancelled();
	co_return WithCode(AnswerCode::Done, std::move(*entities));
}

Task<BaseResponse<ILeaderboardClient::Entity>> LeaderboardsClient::RequestEntity(
	std::string leaderboardId, EntityCall call, ErrorReport report, CancellationToken cancellation) {
	const Board board = co_await GetLeaderboard(leaderboardId);
	cancellation.ThrowIfCancelled();
	if (!board) co_return WithCode<Entity>(AnswerCode::NotFound);

	const Token ticket = co_await WaitForQueue(cancellation);
	const ScopeExit passTurn([&ticket] { ticket->Dispose(); });
	const auto result = co_await call(*board);
	cancellation.ThrowIfCancelled();
	if (result.IsSuccessful()) co_return WithCode(AnswerCode::Done, result.value());

	const std::int32_t status = LeaderboardException::StatusCodeOf(result.exception()).value_or(AnswerCode::Failed);
	co_return WithCode<Entity>(status == AnswerCode::NotFound ? status : report(result.exception(), status));
}

Task<BaseResponse<ILeaderboardClient::Entity>> LeaderboardsClient::PostScore(
	std::string leaderboardId, std::string entityId, std::int64_t score, CancellationToken cancellation) {
	const auto upsert = [=](ILeaderboard& board) { return board.UpsertScore(entityId, score, NoExpiry); };
	const auto report = [=](const std::exception_ptr& error, std::int32_t status) {
		if (status == 0) {
			AppLogger::Error("Network error resulted in 0 status code. Setting to 500.", "PostScore");
			return AnswerCode::Failed;
		}
		const ExceptionText text = Describe(error);
		AppLogger::Exception(Exception(
			Format("{0} | LeaderboardId: {1}, EntityId: {2}, Score: {3} | Code: {4} | StackTrace: {5}", text.message,
				leaderboardId, entityId, score, status, text.stack.empty() ? "No stack trace available" : text.stack),
			error));
		return status;
	};
	return AnswerFailures(RequestEntity(leaderboardId, upsert, report, std::move(cancellation)));
}

Task<BaseResponse<ILeaderboardClient::Entity>> LeaderboardsClient::GetEntity(
	std::string leaderboardId, std::string entityId, CancellationToken cancellation) {
	const auto fetch = [=](ILeaderboard& board) { return board.FetchEntity(entityId); };
	return AnswerFailures(
		RequestEntity(leaderboardId, fetch, ReportFor(leaderboardId, entityId), std::move(cancellation)));
}

Task<BaseResponse<>> LeaderboardsClient::RemoveEntity(
	std::string leaderboardId, std::string entityId, CancellationToken cancellation) {
	const auto expire = [=](ILeaderboard& board) { return board.UpsertScore(entityId, 0, RemovalTtlSeconds); };
	const auto answer = co_await AnswerFailures(
		RequestEntity(leaderboardId, expire, ReportFor(leaderboardId, entityId), cancellation));
	co_return BaseResponse<>{answer.code};
}

} // namespace critters
