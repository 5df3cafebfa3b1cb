/*
 * Loads the stored player or builds a new one, and writes it back when the account changes. If
 * asked to look for stored data, the constructor tries the file first; when that yields no usable
 * account, it backs up the file and searches for the lost id. New data take a given, recovered,
 * legacy or fresh id, in that order, and are saved at once. The access token is plain in memory
 * and protected in the file. A failed write is remembered in isSaved, so that SaveAgain can repeat
 * it.
 */
#include "velmora/platform/core/identity/PlatformPlayer.h"

#include "velmora/base/Exception.h"
#include "velmora/base/text/Text.h"
#include "velmora/engine/Log.h"
#include "velmora/engine/device/Device.h"
#include "velmora/engine/device/Files.h"
#include "velmora/platform/account/IPlayerAccount.h"
#include "velmora/platform/core/identity/TokenProtection.h"

namespace velmora {

namespace {

// The first key that exists decides. If its value is blank, a new id is generated.
std::string LegacyId(const IPlayerPrefsProvider& preferences) {
	for (const char* key : {PlatformPlayer::LegacyCorePlayerIdKey, PlatformPlayer::LegacyPlayerProfilePlayerIdKey}) {
		if (!preferences.HasKey(key)) continue;
		std::string id = preferences.GetString(key);
		if (IsBlank(id) || IsValidUUID(id)) return id;
		// A malformed id also ends the search: the second key is not tried, and the empty result
		// makes GenerateData create an id.
		Log::Warning("[Player] The id that an older version left is no UUID and is not taken over.");
		return {};
	}
	return {};
}

} // namespace

bool IsValidUUID(std::string_view accountId) {
	constexpr std::string_view form = "00000000-0000-0000-0000-000000000000";
	if (accountId.size() != form.size()) return false;
	for (std::size_t i = 0; i < form.size(); ++i) {
		const char character = accountId[i];
		const bool isDigit = (character >= '0' && character <= '9') || (character >= 'a' && character <= 'f') ||
			(character >= 'A' && character <= 'F');
		// Where the form has a hyphen, at 8, 13, 18 and 23, only a hyphen passes; elsewhere only a
		// hex digit does.
		if (form[i] == '-' ? character != '-' : !isDigit) return false;
	}
	return true;
}

bool IsUsableAccountId(std::string_view accountId) { return !IsBlank(accountId) && Files::IsPlainName(accountId); }

PlatformPlayer::PlatformPlayer(std::optional<std::string> accountId, std::optional<std::string> persistentStoragePath,
	bool shouldCheckForCachedInformation, std::shared_ptr<IFileSaver> fileSaver,
	std::shared_ptr<IIdGenerator> idGenerator, std::shared_ptr<IPlayerPrefsProvider> playerPrefsProvider,
	const AccountIdFinder& findLostAccountId, const AccountIdCheck& isForeignAccountId)
	: fileSaver(std::move(fileSaver)) {
	if (!this->fileSaver) {
		this->fileSaver = std::make_shared<FileSaver>(
			PlayerSaveFilename, persistentStoragePath ? *persistentStoragePath : Folders::Current().persistent);
	}
	if (shouldCheckForCachedInformation) {
		if (LoadCachedData(isForeignAccountId)) return;
		// Recovery runs even when an id was given, because it also backs up the damaged file
		// before Save overwrites it; the given id still wins.
		if (auto recovered = RecoverAccountId(findLostAccountId); !accountId) accountId = std::move(recovered);
	}

	if (!idGenerator) idGenerator = std::make_shared<GuidGenerator>();
	if (!playerPrefsProvider) playerPrefsProvider = std::make_shared<PlayerPrefsProvider>();
	GenerateData(std::move(accountId), *idGenerator, *playerPrefsProvider);
	Save();
}

bool PlatformPlayer::LoadCachedData(const AccountIdCheck& isForeignAccountId) {
	// Read stays outside the try block, so a file that cannot be opened ends the constructor
	// instead of being replaced by a new identity.
	const std::string text = fileSaver->Exists() ? fileSaver->Read() : std::string();
	if (IsBlank(text)) {
		Log::Information("[Player] No data found on storage.");
		return false;
	}
	try {
		Populate(data, text);
	} catch (const std::exception& exception) {
		Log::Warning(std::string("[Player] Failed to load data: ") + exception.what());
		Log::Error("[Player] Data load failed.");
		// Populate may have filled some members before it threw, and GenerateData does not set all
		// of them, banReason for one, so the data are cleared here.
		data = {};
		return false;
	}
	if (!IsUsableAccountId(data.accountId)) {
		Log::Information(std::string("[Player] Error when loading data: ") +
			(data.accountId.empty() ? "Player AccountId is null or empty" : "Player AccountId is not a UUID"));
		Log::Error("[Player] Data verification failed.");
		data = {};
		return false;
	}
	if (isForeignAccountId && isForeignAccountId(data.accountId)) {
		Log::Warning("[Player] The stored account was never used on this device: " + data.accountId);
		data = {};
		return false;
	}
	// The token is decrypted last; if that fails it is empty, but the account still counts as
	// loaded.
	data.authenticationToken = ReadProtectedToken(data.authenticationToken);
	return true;
}

std::optional<std::string> PlatformPlayer::RecoverAccountId(const AccountIdFinder& findLostAccountId) {
	if (fileSaver->Exists()) Log::Guard("Keeping the damaged player data", [this] { fileSaver->KeepBackup(); });
	std::string accountId = findLostAccountId ? findLostAccountId() : std::string();
	if (!IsUsableAccountId(accountId)) return std::nullopt;
	Log::Warning("[Player] The player data are lost; the account id was recovered from other files.");
	return accountId;
}

void PlatformPlayer::GenerateData(
	std::optional<std::string> accountId, IIdGenerator& ids, const IPlayerPrefsProvider& preferences) {
	Log::Information("[Player] Generating new player data.");
	data.name = Device::Current().model;
	if (IsBlank(data.name)) data.name = NameWithoutDevice;
	data.privateId = ids.GenerateId();
	data.publicId = accountId ? *accountId : LegacyId(preferences);
	if (!accountId && IsBlank(data.publicId)) data.publicId = ids.GenerateId();
	// A new identity starts with equal account and public ids, and UpdatePlayer keeps them equal.
	data.accountId = data.publicId;
}

void PlatformPlayer::Save() {
	// The former state is true only for the first failure in a row, so repeated attempts do not
	// fill the log. Clearing the flag up front leaves it false however the attempt fails.
	const bool isNewFailure = std::exchange(isSaved, false); // it is tried again and again
	try {
		// The token is protected in a copy, so that authenticationToken() keeps returning the
		// plain one.
		Data stored = data;
		stored.authenticationToken = ProtectToken(data.authenticationToken);
		fileSaver->Write(ToJson(stored));
		isSaved = true;
	} catch (const FileException& exception) {
		if (isNewFailure) Log::Warning("[Player] Failed to save data due to IO error: " + exception.message());
	}
}

void PlatformPlayer::SaveAgain() {
	if (!isSaved) Save();
}

void PlatformPlayer::UpdatePlayer(const IPlayerAccount& playerAccount) {
	data.accountId = playerAccount.id();
	data.publicId = playerAccount.id();
	bannedUntil_ = playerAccount.bannedUntil();
	data.banReason = playerAccount.banReason();
	data.authenticationToken = playerAccount.securityToken();
	Save();
}

} // namespace velmora
