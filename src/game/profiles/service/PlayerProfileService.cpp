/*
 * Brings the player's cached profile up to date once after the start, then passes its changes on
 * to the client. Changes arrive through the cache's event, and publishesChanges decides whether
 * they are published or only stored. While a fetched profile is copied into the cache,
 * isAdoptingFetchedProfile mutes that event. Profiles of other players go through a second cache,
 * which is saved after each fetch.
 */
#include "game/profiles/service/PlayerProfileService.h"

#include "game/critters/NewCharacterHandler.h"
#include "game/equipment/IEquipmentsReader.h"
#include "game/logging/AppLogger.h"
#include "game/profiles/IPlayerProfileWriter.h"
#include "game/profiles/IPlayerProfilesWriter.h"
#include "game/profiles/PlayerProfileMetadataKeys.h"
#include "game/profiles/service/IPlayerProfileClient.h"
#include "game/profiles/service/MetadataPatch.h"
#include "game/profiles/service/ProfileRequests.h"
#include "game/requests/NetworkRequestHelper.h"
#include "game/requests/PlatformRequestException.h"
#include "game/roster/IRosterReader.h"
#include "game/rules/AppDateTime.h"
#include "game/rules/TimeLimit.h"
#include "game/wallet/IWalletReader.h"
#include "velmora/base/ScopeExit.h"
#include "velmora/base/text/Format.h"
#include "velmora/engine/tasks/Task.h"
#include "velmora/engine/tasks/Waits.h"

namespace critters {

namespace {

constexpr double NetworkWaitSeconds = 5;

Task<> UntilCanRequest(CancellationToken cancellation) {
	co_await WaitUntil(&NetworkRequestHelper::CanRequest, cancellation);
}

} // namespace

void PlayerProfileService::Initialize() {
	// Bound before the loading starts, so that edits made while it waits for a network are stored
	// too.
	disposables.Add(profileCache.onProfileChanged().Bind(this, &PlayerProfileService::OnProfileChanged));
	LoadAndPrepare().Forget();
}

void PlayerProfileService::OnProfileChanged() {
	// The adopted profile comes from the platform. Storing it as an edit would mark it as
	// unpublished and send it straight back.
	if (isAdoptingFetchedProfile) return;
	// An edit made before the player's profile was fetched is stored, and published after the next start at the
	// latest.
	if (publishesChanges)
		PublishPlayerProfile(disposeToken()).Forget();
	else
		playerProfileClient.StoreProfile(profileCache);
}

Task<> PlayerProfileService::LoadAndPrepare() {
	co_await UntilCanRequest(disposeToken());
	try {
		co_await FetchMyPlayerProfileAsync(disposeToken());
	} catch (const PlatformRequestException& error) {
		// Expected when a new player starts the game for the first time, since the profile is only being published
		// now.
		AppLogger::Warn("The profile is not kept up to date in this run: " + error.message());
		co_return;
	}
	// Set before the figures are added, so that a change event they raise publishes them instead
	// of only storing them.
	publishesChanges = true;
	profileCache.SetMetadataBatch(CollectFigures());
}

IPlayerProfile::Metadata PlayerProfileService::CollectFigures() {
	using namespace PlayerProfileMetadataKeys;
	IPlayerProfile::Metadata figures;
	for (const auto& [itemType, amount] : wallet.walletBinders())
		figures.Set(NameOf(itemType), ToText(amount->value()));
	figures.Set(RosterCount, ToText(roster.rosterSize()));
	figures.Set(RelicsCount, ToText(equipments.GetAllEquipments().size()));
	int slot = 0;
	// An empty slot is written as empty text, so that the numbers keep matching the slots: with
	// only the second slot filled, index 0 gets "" and index 1 the member's id.
	for (const auto& member : roster.GetParty())
		figures.Set(GetPartyMemberIndexKey(slot++), member ? member->id() : "");
	return figures;
}

Task<const IPlayerProfile*> PlayerProfileService::FetchMyPlayerProfileAsync(CancellationToken cancellation) {
	if (!NetworkRequestHelper::CanRequestOrWarn()) co_return nullptr;
	// Asked before the fetch and again after it. An edit that is published during the fetch no
	// longer counts as unpublished afterwards, yet the fetched profile may be older than it.
	const bool wasEdited = playerProfileClient.hasUnpublishedEdits();
	const auto fetched = co_await ProfileRequests::FetchOwn(playerProfileManager, cancellation);
	// The player's edits on this device are newer than the published profile.
	if (!wasEdited && !playerProfileClient.hasUnpublishedEdits()) {
		isAdoptingFetchedProfile = true;
		const ScopeExit adopted([this] { isAdoptingFetchedProfile = false; });
		profileCache.SetCache(*fetched);
	}
	// Also needed when the local edits are kept, since their metadata can have an old version too.
	MigratePlayerProfile();
	co_return &profileCache;
}

void PlayerProfileService::MigratePlayerProfile() {
	bool isMigrated = false;
	for (const auto& patch : metadataPatches) {
		if (!patch->Apply(profileCache)) continue;
		AppLogger::BreadCrumb(
			Format("Applied metadata patch from {0} to {1}", patch->fromVersion(), patch->toVersion()));
		isMigrated = true;
	}
	// One publication after the loop covers all patches that were applied.
	if (isMigrated) PublishPlayerProfile(disposeToken()).Forget();
}

Task<> PlayerProfileService::PublishPlayerProfile(CancellationToken cancellation) {
	// Stored before the wait, so that the edit is kept even if no network turns up.
	playerProfileClient.StoreProfile(profileCache);
	// A source of its own lets the wait for the network be ended after the time limit without
	// cancelling the caller. Otherwise it would go on checking for a network.
	CancellationSource networkWait{cancellation};
	co_await EndsWithin(NetworkWaitSeconds, UntilCanRequest(networkWait.token()), cancellation);
	networkWait.Cancel();
	cancellation.ThrowIfCancelled();
	if (NetworkRequestHelper::CanRequestOrWarn())
		playerProfileClient.PublishPlayerProfileAsync(profileCache, cancellation).Forget();
}

Task<IPlayerProfilesReader::Profiles> PlayerProfileService::FetchPublicPlayerProfilesAsync(
	std::vector<std::string> accountIds, CancellationToken cancellation) {
	// Only these accounts are requested. If there are none, or no network, the answer comes from
	// the cache alone.
	const std::vector<std::string> wanted = profilesCache.GetMissingAndOutdated(accountIds, AppDateTime::UtcNow());
	if (NetworkRequestHelper::CanRequestOrWarn() && !wanted.empty()) {
		profilesCache.Set(co_await ProfileRequests::FetchPublic(playerProfileManager, wanted, cancellation));
		playerProfileClient.StoreCache(profilesCache.cachedProfiles());
	}
	co_return profilesCache.cachedProfiles();
}

} // namespace critters
