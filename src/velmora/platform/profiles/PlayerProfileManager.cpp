#include "velmora/platform/profiles/PlayerProfileManager.h"

#include "velmora/base/events/WhileAlive.h"
#include "velmora/base/records/Record.h"
#include "velmora/engine/Log.h"
#include "velmora/engine/device/Preferences.h"
#include "velmora/platform/account/IPlatformAccountManager.h"
#include "velmora/platform/cloudsave/IPlatformCloudSaveInternal.h"
#include "velmora/platform/device/IPlatformIdentification.h"
#include "velmora/platform/profiles/PlayerProfile.h"

namespace velmora {

namespace {

constexpr std::int32_t NotInitialized = 400;
constexpr std::int32_t NotFound = 404;

JsonValue TextOrNull(const std::string& text) { return text.empty() ? JsonValue() : JsonValue(text); }

JsonValue CloudFormOf(const IPlayerProfile& profile) {
	JsonValue json;
	json["Name"] = TextOrNull(profile.name());
	json["AccountID"] = TextOrNull(profile.accountId());
	json["Region"] = TextOrNull(profile.region());
	json["PictureURL"] = TextOrNull(profile.pictureUrl());
	json["Metadata"] = profile.metadata().empty() ? JsonValue() : ToJsonValue(profile.metadata());
	return json;
}

// The names differ from those in the cloud only by case, which is ignored when reading.
JsonValue LocalFormOf(const IPlayerProfile& profile) {
	JsonValue json;
	json["name"] = profile.name();
	json["region"] = profile.region();
	json["pictureURL"] = profile.pictureUrl();
	json["accountId"] = profile.accountId();
	return json;
}

// These documents are written by other players, so invalid ones are skipped instead of failing the whole request.
IPlayerProfileManager::Profiles ProfilesOf(const std::vector<CloudSavePublicDocument>& documents) {
	IPlayerProfileManager::Profiles profiles;
	for (const CloudSavePublicDocument& document : documents) {
		if (document.accountId.empty() || !document.data.IsObject()) continue;
		try {
			profiles.TryAdd(
				document.accountId, std::make_shared<PlayerProfile>(FromJson<PlayerProfile>(document.data)));
		} catch (const JsonException& exception) {
			Log::Warning("The profile of " + document.accountId + " cannot be read: " + exception.message());
		}
	}
	return profiles;
}

} // namespace

PlayerProfileManager::PlayerProfileManager(const std::string& storagePath,
	std::shared_ptr<IPlatformCloudSaveInternal> cloudSaveClient,
	std::shared_ptr<IPlatformIdentification> identification,
	std::shared_ptr<IPlatformAccountManagerInternal> accountManager)
	: storageKey(storagePath + "-playerProfile"),
	  cloudSaveClient(std::move(cloudSaveClient)),
	  identification(std::move(identification)),
	  accountManager(std::move(accountManager)) {
	Load();
}

void PlayerProfileManager::FetchPlayerProfile(ProfileCallback success, ErrorCallback error) {
	const auto keepOwn = WhileAlive(this, [this, success, error](const Profiles& profiles) {
		// The player may have switched accounts in the meantime.
		const auto* own = profiles.Find(identification->player()->accountId());
		if (!own) return Answer(error, {NotFound, "Player Profile not found"});
		Save(*own);
		Answer(success, playerProfile_);
	});
	FetchPublicPlayerProfiles({identification->player()->accountId()}, keepOwn, error);
}

void PlayerProfileManager::FetchPublicPlayerProfiles(
	const std::vector<std::string>& accountIds, ProfilesCallback success, ErrorCallback error) {
	if (!RequireAuthentication(error)) return;
	cloudSaveClient->FetchPublicDocuments(
		DocumentId, accountIds,
		[success](const std::vector<CloudSavePublicDocument>& documents) { Answer(success, ProfilesOf(documents)); },
		std::move(error));
}

void PlayerProfileManager::PublishPlayerProfile(
	std::shared_ptr<IPlayerProfile> profile, ProfileCallback success, ErrorCallback error) {
	if (!RequireAuthentication(error)) return;
	profile->SetAccountId(identification->player()->accountId());
	Save(profile);
	cloudSaveClient->PublishPublicDocument(DocumentId, CloudFormOf(*profile),
		WhileAlive(this, [this, success](const CloudPublishDocumentResponse&) { Answer(success, playerProfile_); }),
		std::move(error));
}

bool PlayerProfileManager::RequireAuthentication(const ErrorCallback& error) const {
	if (accountManager->authenticationStatus() == AuthenticationStatus::Authenticated) return true;
	Answer(error,
		{NotInitialized, "Player Profile didn't finish initialization because the player is not yet authenticated."});
	return false;
}

void PlayerProfileManager::Load() {
	const std::string stored = Preferences::Current().GetText(storageKey);
	if (stored.empty()) return;
	try {
		playerProfile_ = std::make_shared<PlayerProfile>(FromJson<PlayerProfile>(stored));
	} catch (const JsonException& exception) {
		Log::Warning("The stored player profile cannot be read: " + exception.message());
	}
}

void PlayerProfileManager::Save(std::shared_ptr<IPlayerProfile> profile) {
	playerProfile_ = std::move(profile);
	Preferences::Current().SetText(storageKey, LocalFormOf(*playerProfile_).Write());
}

} // namespace velmora
