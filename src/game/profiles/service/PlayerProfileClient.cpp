/*
 * Keeps the player's own profile and a cache of others in two save storages, and exchanges them
 * with the platform. Initialize has to load both storages before any other method is used, since
 * the others dereference them. Publishing and fetching public profiles take turns in one queue.
 * Each edit raises a revision, and a published answer is stored only if no newer edit has come in
 * meanwhile.
 */
#include "game/profiles/service/PlayerProfileClient.h"

#include "game/data/GameViewConfigs.h"
#include "game/data/IRemoteConfig.h"
#include "game/logging/AppLogger.h"
#include "game/profiles/EnrichedPlayerProfile.h"
#include "game/profiles/service/ProfileRequests.h"
#include "game/requests/Answer.h"
#include "game/requests/NetworkRequestHelper.h"
#include "game/requests/PlatformRequestException.h"
#include "game/rules/AppDateTime.h"
#include "game/save/DataPersistenceService.h"
#include "game/save/storages/PlayerProfileStorage.h"
#include "game/save/storages/PlayerProfilesStorage.h"
#include "velmora/base/ScopeExit.h"
#include "velmora/base/events/BindToken.h"
#include "velmora/base/time/DateTime.h"
#include "velmora/engine/tasks/Cancellation.h"
#include "velmora/engine/tasks/Task.h"
#include "velmora/engine/tasks/Waits.h"

#include <utility>

namespace critters {

Task<> PlayerProfileClient::Initialize(CancellationToken cancellation) {
	co_await dataService.UntilReady(cancellation);
	playerProfileStorage = dataService.Load<PlayerProfileStorage>();
	playerProfilesStorage = dataService.Load<PlayerProfilesStorage>();
	PurgeOutdatedProfiles();
	// Not awaited, so that the start does not hang on a device without a network.
	if (!playerProfileStorage->published) WaitToPublish(cancellation).Forget();
}

void PlayerProfileClient::PurgeOutdatedProfiles() {
	const DateTime now = AppDateTime::UtcNow();
	// The map is emptied and refilled with what is still valid, so nothing is removed from a map
	// while it is iterated. Null entries are dropped as well.
	const auto saved = std::exchange(playerProfilesStorage->profiles, {});
	for (const auto& [accountId, profile] : saved) {
		if (!profile || profile->IsOutdated(now, remoteConfig.gameViewConfigs().profileTtlInSeconds)) continue;
		playerProfilesStorage->profiles.Set(accountId, profile);
	}
}

Task<> PlayerProfileClient::WaitToPublish(CancellationToken cancellation) {
	// Both conditions have to hold at the same moment, so a network that is there before the cloud
	// comparison is not enough.
	co_await WaitUntil([this] { return NetworkRequestHelper::CanRequest() && !mayBeReplaced(); }, cancellation);
	// On a device that is new to the account, the profile is still empty and must not overwrite the published one.
	if (isBlank() && !co_await IsNeverPublished(cancellation)) co_return;
	co_await Answer(PublishStoredProfile(cancellation));
}

Task<bool> PlayerProfileClient::IsNeverPublished(CancellationToken cancellation) {
	try {
		co_await ProfileRequests::FetchOwn(playerProfileManager, cancellation);
		co_return false;
	} catch (const PlatformRequestException& error) {
		// Only NotFound proves that there is nothing to overwrite. After any other error a blank
		// profile is held back.
		co_return error.errorCode() == AnswerCode::NotFound;
	}
}

// Before the save has met its cloud copy, the player may have had another game, with a profile that is known by now.
bool PlayerProfileClient::mayBeReplaced() const { return dataService.awaitsCloudComparison(); }

bool PlayerProfileClient::isBlank() const {
	return playerProfileStorage->name().empty() && playerProfileStorage->metadata().empty();
}

// A blank profile is no edit, even though it is unpublished. Otherwise a new device would refuse
// the published profile in favour of its empty one.
bool PlayerProfileClient::hasUnpublishedEdits() const { return !playerProfileStorage->published && !isBlank(); }

void PlayerProfileClient::StoreProfile(const IPlayerProfile& profile) {
	playerProfileStorage->Set(profile);
	// Tells a request that is under way that its answer is out of date.
	++revision;
	dataService.Save();
}

void PlayerProfileClient::StoreCache(const IPlayerProfilesReader::Profiles& profiles) {
	// Merges into the stored profiles: accounts that are not in the argument keep their entries.
	for (const auto& [accountId, profile] : profiles) playerProfilesStorage->profiles.Set(accountId, profile);
	dataService.Save();
}

Task<BaseResponse<bool>> PlayerProfileClient::PublishPlayerProfileAsync(
	const IPlayerProfile& playerProfile, CancellationToken cancellation) {
	StoreProfile(playerProfile);
	// The edit is in the save by now, so refusing the request does not lose it.
	if (mayBeReplaced()) return Finished(BaseResponse<bool>{{AnswerCode::Refused}});
	return Answer(PublishStoredProfile(std::move(cancellation)));
}

Task<BaseResponse<bool>> PlayerProfileClient::PublishStoredProfile(CancellationToken cancellation) {
	const Token ticket = co_await WaitForQueue(cancellation);
	// Passes the turn on every way out, exceptions included, or the requests behind this one would
	// keep waiting.
	const ScopeExit passTurn([&ticket] { ticket->Dispose(); });
	// Read after the wait for the turn, because edits made during that wait are already in the
	// storage and are sent along.
	const std::uint64_t sentRevision = revision;
	const auto published = co_await ProfileRequests::Publish(playerProfileManager, playerProfileStorage, cancellation);
	if (!published) {
		AppLogger::Error("PublishPlayerProfileAsync: Failed to publish player profile.");
		co_return BaseResponse<bool>{{AnswerCode::Refused}};
	}
	// If revision 4 was sent and an edit has made it 5, the answer would overwrite that edit. It
	// is dropped, and the profile stays unpublished.
	if (revision == sentRevision) {
		playerProfileStorage->Set(*published);
		// Has to follow Set, which marks the profile as not published.
		playerProfileStorage->published = true;
		dataService.Save();
	}
	co_return BaseResponse<bool>{{AnswerCode::Done}};
}

Task<IPlayerProfileClient::FetchResponse> PlayerProfileClient::FetchPublicPlayerProfilesAsync(
	std::vector<std::string> accountIds, CancellationToken cancellation) {
	return Answer(FetchProfiles(std::move(accountIds), std::move(cancellation)));
}

Task<IPlayerProfileClient::FetchResponse> PlayerProfileClient::FetchProfiles(
	std::vector<std::string> accountIds, CancellationToken cancellation) {
	const Token ticket = co_await WaitForQueue(cancellation);
	const ScopeExit passTurn([&ticket] { ticket->Dispose(); });
	auto profiles = co_await ProfileRequests::FetchPublic(playerProfileManager, accountIds, cancellation);
	// An empty result counts as a failure, even if no accounts were asked for.
	if (!profiles.empty()) co_return FetchResponse{{AnswerCode::Done}, std::move(profiles)};
	AppLogger::Error("FetchPublicPlayerProfilesAsync: Failed to fetch player profiles.");
	co_return FetchResponse{{AnswerCode::Refused}};
}

} // namespace critters
