#include "game/leaderboards/BaseLeaderboardService.h"

#include "game/account/PlatformAuthenticationHandler.h"
#include "game/critters/CharacterRepository.h"
#include "game/leaderboards/ILeaderboardClient.h"
#include "game/leaderboards/ILeaderboardsReader.h"
#include "game/leaderboards/ILeaderboardsWriter.h"
#include "game/leaderboards/LeaderboardContext.h"
#include "game/logging/AppLogger.h"
#include "game/player/IPlayerCacheReader.h"
#include "game/profiles/EnrichedPlayerProfile.h"
#include "game/profiles/IPlayerProfileReader.h"
#include "game/profiles/PlayerProfileHelper.h"
#include "game/profiles/service/PlayerProfileService.h"
#include "game/requests/BaseResponse.h"
#include "game/requests/NetworkRequestHelper.h"
#include "game/rules/AppDateTime.h"
#include "velmora/base/ScopeExit.h"
#include "velmora/base/events/BindToken.h"
#include "velmora/base/text/Format.h"
#include "velmora/base/text/Text.h"
#include "velmora/engine/tasks/Task.h"
#include "velmora/platform/account/AuthenticationRoutes.h"
#include "velmora/platform/core/identity/IPlatformPlayer.h"
#include "velmora/platform/device/IPlatformIdentification.h"

namespace critters {

namespace {

bool CheckAuthenticated(const char* caller = __builtin_FUNCTION()) {
	if (PlatformAuthenticationHandler::authenticated()) return true;
	// Without a configured service, the game is played offline on purpose, which needs no warning.
	if (AuthenticationRoutes::HasAddress())
		AppLogger::Warn("not authenticated", caller);
	else
		AppLogger::Debug("not authenticated", caller);
	return false;
}

} // namespace

void BaseLeaderboardService::Initialize() {
	idStructure = GetIdStruct();
	disposables.Add(boards.playerCache.serverIdBinder().BindAndInvoke(this, [this](const std::string& serverId) {
		if (!IsBlank(serverId)) SetupLeaderboard();
	}));
}

std::string BaseLeaderboardService::globalLeaderboardId() const {
	return Format("{0}:{1}:Global", boards.platId.tenantId(), leaderboardId());
}

std::string BaseLeaderboardService::serverLeaderboardId() const {
	return Format("{0}:{1}:{2}", boards.platId.tenantId(), leaderboardId(), boards.playerCache.serverId());
}

std::string BaseLeaderboardService::GetTargetLeaderboardId(LeaderboardType type) const {
	return type == LeaderboardType::Global ? globalLeaderboardId() : serverLeaderboardId();
}

std::string BaseLeaderboardService::myAccountId() const { return boards.platId.player()->accountId(); }

std::vector<LeaderboardType> BaseLeaderboardService::EnabledTypes() const {
	std::vector<LeaderboardType> types;
	if (updateServerScore()) types.push_back(LeaderboardType::Server);
	if (updateGlobalScore()) types.push_back(LeaderboardType::Global);
	return types;
}

void BaseLeaderboardService::UpdateScore(std::int64_t newScore) {
	if (!CheckAuthenticated()) return;
	for (const LeaderboardType type : EnabledTypes()) PostScore(type, myAccountId(), newScore).Forget();
}

Task<> BaseLeaderboardService::PostScore(LeaderboardType type, std::string entityId, std::int64_t newScore) {
	if (!NetworkRequestHelper::CanRequestOrWarn()) co_return;
	const std::string targetId = GetTargetLeaderboardId(type);
	const auto answer = co_await boards.client.PostScore(targetId, entityId, newScore, disposeToken());
	if (answer.error() && answer.code != AnswerCode::NotFound) {
		AppLogger::Error(Format("Failed to post score {0} to leaderboard {1}: {2}", newScore, targetId, answer.code));
	}
	boards.cache.MarkDirty(idStructure, type);
}

void BaseLeaderboardService::SyncScore(std::int64_t myScore) {
	if (!NetworkRequestHelper::CanRequestOrWarn()) return;
	for (const LeaderboardType type : EnabledTypes()) SyncScore(myScore, type).Forget();
}

Task<> BaseLeaderboardService::SyncScore(std::int64_t myScore, LeaderboardType type) {
	const std::string targetId = GetTargetLeaderboardId(type);
	const auto answer = co_await boards.client.GetEntity(targetId, myAccountId(), disposeToken());
	if (answer.error() && answer.code != AnswerCode::NotFound) {
		AppLogger::Error(Format("Failed to get my entry from leaderboard {0}: {1}", targetId, answer.code));
		co_return;
	}
	// If the score has changed in the meantime, the new one has been posted already and must not be overwritten.
	if (score() != myScore) co_return;
	const std::int64_t posted = answer.success() ? answer.value.score : 0;
	if (posted != myScore) UpdateScore(myScore);
}

Task<> BaseLeaderboardService::Fetch(LeaderboardType type) {
	if (!CheckAuthenticated()) co_return;
	const LeaderboardState state = boards.cache.GetState(idStructure, type, AppDateTime::UtcNow());
	if (state == LeaderboardState::Loading || state == LeaderboardState::Loaded) co_return;

	const Token loadToken = boards.cache.GetLoadToken(idStructure, type);
	const ScopeExit endLoading([&loadToken] { loadToken->Dispose(); });
	const std::string targetId = GetTargetLeaderboardId(type);
	const Leaderboard board = co_await Load(type, targetId);
	// The player may have moved to another server in the meantime.
	if (GetTargetLeaderboardId(type) == targetId) boards.cache.UpdateLeaderboard(board);
}

Task<Leaderboard> BaseLeaderboardService::Load(LeaderboardType type, std::string targetId) {
	const auto page = co_await boards.client.FetchTopN(targetId, topN(), true, disposeToken());
	Leaderboard board = Leaderboard::WithoutEntries(idStructure, type, AppDateTime::UtcNow());
	if (page.error()) {
		AppLogger::Error(Format("Failed to fetch top {0} from leaderboard {1}: {2}", topN(), targetId, page.code));
		board.lastUpdated = DateTime::MinValue; // so that the next look loads it
		co_return board;
	}
	if (page.value.empty()) {
		AppLogger::Warn("No entities found in leaderboard " + targetId);
		co_return board;
	}

	std::vector<std::string> others;
	for (const auto& entity : page.value) others.push_back(entity.id);
	std::erase(others, myAccountId());
	const Profiles profiles = co_await FetchProfiles(std::move(others));

	board.myIndex = Leaderboard::MyEntryIsLast;
	for (const auto& entity : page.value) {
		if (entity.id == myAccountId()) {
			board.myIndex = static_cast<std::int32_t>(board.entries.size());
			board.entries.push_back(GetMyEntry(entity.rank));
		} else {
			board.entries.push_back({entity.score, entity.rank, ProfileOf(entity.id, profiles)});
		}
	}
	if (board.myIndex == Leaderboard::MyEntryIsLast)
		board.entries.push_back(GetMyEntry(co_await FetchMyRank(targetId)));
	co_return board;
}

// A failure is only logged, since a leaderboard without names is better than none.
Task<BaseLeaderboardService::Profiles> BaseLeaderboardService::FetchProfiles(std::vector<std::string> accountIds) {
	try {
		co_return co_await boards.playerProfileService.FetchPublicPlayerProfilesAsync(accountIds, disposeToken());
	} catch (const std::exception&) {
		AppLogger::Exception(std::current_exception());
		co_return Profiles();
	}
}

std::shared_ptr<EnrichedPlayerProfile> BaseLeaderboardService::ProfileOf(
	const std::string& accountId, const Profiles& profiles) const {
	return std::static_pointer_cast<EnrichedPlayerProfile>(PlayerProfileHelper::ValidProfile(
		accountId, profiles.ValueOr(accountId, nullptr), boards.characterRepository.starterCharacters));
}

Task<std::int32_t> BaseLeaderboardService::FetchMyRank(std::string targetId) {
	const auto answer = co_await boards.client.GetEntity(targetId, myAccountId(), disposeToken());
	if (answer.success()) co_return answer.value.rank;
	AppLogger::Error(Format("Failed to fetch my rank for leaderboard {0}: {1}", targetId, answer.code));
	co_return UnknownRank;
}

LeaderboardEntry BaseLeaderboardService::GetMyEntry(std::int32_t rank) const {
	return {score(), rank,
		std::make_shared<EnrichedPlayerProfile>(
			boards.playerProfileCache, boards.characterRepository.starterCharacters)};
}

} // namespace critters
