/*
 * Keeps each account in a folder of its own, named by its ID, together with the files of its
 * sign-in providers. Initialize comes first: it creates the parent folder and moves an account
 * from the older layout, a single file in the root, into its own folder. Tokens are protected on
 * the way to the disk in Write and restored in Read. An account whose writing failed stays in
 * memory in unsaved, where Load finds it and SaveAgain retries it.
 */
#include "velmora/platform/account/AccountManagerStorage.h"

#include "velmora/base/Exception.h"
#include "velmora/base/text/Text.h"
#include "velmora/engine/device/Files.h"
#include "velmora/platform/core/Result.h"
#include "velmora/platform/core/files/FileSystem.h"
#include "velmora/platform/core/identity/PlatformPlayer.h"
#include "velmora/platform/core/identity/TokenProtection.h"
#include "velmora/platform/core/logging/IPlatformLogger.h"
#include "velmora/platform/core/options/PlatformIdentificationOptions.h"
#include "velmora/platform/telemetry/IPlatformTelemetry.h"

namespace velmora {

namespace {

constexpr std::string_view MetricPrefix = "velmora.platform.sdk.account_manager.";

// All counters share the prefix, for example
// velmora.platform.sdk.account_manager.legacy_storage_migrations.
std::shared_ptr<ICounter> CounterOf(IPlatformTelemetry& telemetry, std::string_view name, const char* description) {
	return telemetry.metrics().CreateCounter(std::string(MetricPrefix) + std::string(name), description);
}

} // namespace

// Touches no files yet; that is left to Initialize. The accounts folder is derived from the member
// rootPath, since the parameter of that name has been moved from by then.
AccountManagerStorage::AccountManagerStorage(const std::shared_ptr<IPlatformLogger>& logger,
	IPlatformTelemetry& telemetry, std::shared_ptr<const ISerializer> serializer,
	std::shared_ptr<IFileSystem> fileSystem, std::string rootPath)
	: logger(logger->WithPrefix("[AccountManagerStorage]")),
	  migrationsCounter(CounterOf(telemetry, "legacy_storage_migrations",
		  "Counts the number of times the legacy storage migration procedure has succeeded")),
	  migrationFailuresCounter(CounterOf(telemetry, "legacy_storage_migration_failures",
		  "Counts the number of times the legacy storage migration procedure has failed")),
	  providerMigrationFailuresCounter(CounterOf(telemetry, "legacy_provider_storage_migration_failures",
		  "Counts the number of times the legacy provider storage migration procedure has failed")),
	  serializer(std::move(serializer)),
	  fileSystem(std::move(fileSystem)),
	  rootPath(std::move(rootPath)),
	  accountsFolderPath(Files::Join(this->rootPath, AccountManagerFolderName)) {}

// The account file written last decides, not the folder's own time. Folders without an account
// file are passed over, and the result is empty if none has one. It needs only the root path and
// looks only at the disk, so accounts still waiting in unsaved do not count.
std::string AccountManagerStorage::FindLastSavedAccountId(const std::string& rootPath) {
	const std::string accounts = Files::Join(rootPath, AccountManagerFolderName);
	if (!Files::FolderExists(accounts)) return {};
	std::string accountId;
	DateTime lastTime;
	for (const std::string& folder : Files::FoldersIn(accounts)) {
		const std::string file = Files::Join(folder, AccountFileName);
		if (!Files::Exists(file) || Files::LastWriteTime(file) <= lastTime) continue;
		lastTime = Files::LastWriteTime(file);
		accountId = Files::NameOf(folder);
	}
	return accountId;
}

// The folder alone is enough, so Load may still find no account for an ID that is known here.
bool AccountManagerStorage::Knows(const std::string& accountId, const std::string& rootPath) {
	return Files::FolderExists(Files::JoinPlain(Files::Join(rootPath, AccountManagerFolderName), accountId));
}

void AccountManagerStorage::Initialize() {
	if (isInitialized) return;
	// Set before the work, so that a further call does nothing even if this one fails halfway.
	isInitialized = true;
	OpenFolder(accountsFolderPath);
	Migrate();
}

std::string AccountManagerStorage::FolderOf(const std::string& accountId) const {
	return Files::JoinPlain(accountsFolderPath, accountId);
}

std::string AccountManagerStorage::OpenFolderOf(const std::string& accountId) {
	std::string folder = FolderOf(accountId);
	OpenFolder(folder);
	return folder;
}

// Errors are only logged, so that a full disk does not prevent the start. Later writes into the folder will report
// them.
void AccountManagerStorage::OpenFolder(const std::string& folder) {
	try {
		if (!fileSystem->DirectoryExists(folder)) fileSystem->CreateDirectory(folder);
	} catch (const FileException& exception) {
		// Remembers the last folder that failed, so that repeated attempts at the same one log a
		// single warning.
		if (std::exchange(failedFolder, folder) != folder)
			logger->LogWarning("Failed to create a folder: " + exception.message());
	}
}

void AccountManagerStorage::Save(const PlayerAccount& account) {
	const bool isNewFailure = !unsaved.Contains(account.id()); // it is tried again and again
	try {
		const std::string path = Files::Join(OpenFolderOf(account.id()), AccountFileName);
		// Noted before writing and removed only after success. If Write throws, the entry stays,
		// and Load returns this newer state instead of the old file. The folder is opened before
		// that, so if its path cannot be formed, nothing is noted.
		unsaved.Set(account.id(), account);
		Write(path, account);
		unsaved.Remove(account.id());
	} catch (const std::exception& exception) {
		if (isNewFailure)
			logger->LogError(std::string("[Account Manager] Failed to save player account data due to IO error: ") +
				exception.what());
	}
}

bool AccountManagerStorage::Has(const char* fileName) const {
	return fileSystem->Exists(Files::Join(rootPath, fileName));
}

// False only if there is a player's save but no builders file in the root.
bool AccountManagerStorage::CanAskForAccount() const {
	return Has(PlatformIdentificationOptions::BuildersFileName) || !Has(PlatformPlayer::PlayerSaveFilename);
}

// Tries it out by really writing the account. If that fails, the account is accepted only as long
// as there is no player's save in the root.
bool AccountManagerStorage::CanUseAccount(const PlayerAccount& account) {
	try {
		Write(Files::Join(OpenFolderOf(account.id()), AccountFileName), account);
		return true;
	} catch (const std::exception&) {
		return !Has(PlatformPlayer::PlayerSaveFilename);
	}
}

void AccountManagerStorage::SaveAgain() {
	// A copy, because Save adds and removes entries of unsaved during the loop.
	const auto accounts = unsaved;
	for (const auto& entry : accounts) Save(entry.value);
}

void AccountManagerStorage::Write(const std::string& path, const PlayerAccount& account) {
	// Only the copy gets the protected token; the caller's account keeps the usable one.
	PlayerAccount stored = account;
	stored.SetSecurityToken(ProtectToken(account.securityToken()));
	fileSystem->WriteAllBytes(path, serializer->SerializeObject(stored));
}

std::optional<PlayerAccount> AccountManagerStorage::Load(const std::string& accountId) const {
	// The ID becomes part of a path, so anything but a plain name is turned away before the disk
	// is touched.
	if (!Files::IsPlainName(accountId)) return std::nullopt;
	if (const PlayerAccount* account = unsaved.Find(accountId)) return *account;
	try {
		return Read(Files::Join(FolderOf(accountId), AccountFileName));
	} catch (const std::exception&) {
		// A damaged file looks the same to the caller as a missing one.
		return std::nullopt;
	}
}

// A missing file gives no account, while unreadable content may throw. Load swallows that, but
// ReadLegacyAccount logs and counts it.
std::optional<PlayerAccount> AccountManagerStorage::Read(const std::string& path) const {
	if (!fileSystem->Exists(path)) return std::nullopt;
	auto account = serializer->DeserializeObject<PlayerAccount>(fileSystem->ReadAllBytes(path));
	if (account) account->SetSecurityToken(ReadProtectedToken(account->securityToken()));
	return account;
}

ProviderStorage AccountManagerStorage::GetProviderStorage(const std::string& accountId) {
	const std::string folder = OpenFolderOf(accountId);
	// The file names are the same for all accounts; the folder keeps them apart.
	return {std::make_shared<FilePersistency>(Files::Join(folder, DummyProviderPersistenceFileName), serializer),
		std::make_shared<FilePersistency>(Files::Join(folder, SignInWithApplePersistenceFileName), serializer)};
}

// Lists folder names without looking inside, so an ID given here need not have a readable account.
std::vector<std::string> AccountManagerStorage::ListStoredAccountsIdentifiers() const {
	std::vector<std::string> ids;
	for (const std::string& folder : fileSystem->GetDirectories(accountsFolderPath)) {
		ids.push_back(fileSystem->GetFileName(folder));
	}
	return ids;
}

// Migration

void AccountManagerStorage::Migrate() {
	// The old file in the root is itself the sign that there is work to do. Success renames it, so
	// the next start skips the migration; after a failure before that it is still there, and the
	// next start tries again.
	const std::string legacyFile = Files::Join(rootPath, AccountFileName);
	if (!fileSystem->Exists(legacyFile)) return migrationsCounter->Add(1, {{"skipped", "true"}});

	logger->LogDebug("Legacy Storage Migration: legacy file found, migrating storage.");
	const std::optional<PlayerAccount> account = ReadLegacyAccount(legacyFile);
	// The provider files belong to this account, so they wait until its folder and file are in
	// place.
	if (!account || !MoveLegacyAccount(legacyFile, *account)) return;

	logger->LogDebug("Legacy Storage Migration: migrating login provider data.");
	MigrateProvider(ProviderType::Dummy, DummyProviderPersistenceFileName, account->id());
	MigrateProvider(ProviderType::SignInWithApple, SignInWithApplePersistenceFileName, account->id());
	logger->LogDebug("Legacy Storage Migration: finished.");
	migrationsCounter->Add(1, {{"skipped", "false"}});
}

// Every way to fail has its own step label, which lets the metrics tell an unreadable file from an
// empty one or a missing ID.
std::optional<PlayerAccount> AccountManagerStorage::ReadLegacyAccount(const std::string& legacyFile) const {
	std::optional<PlayerAccount> account;
	try {
		account = Read(legacyFile);
	} catch (const std::exception&) {
		logger->LogError(
			"Legacy Storage Migration: failed to read legacy file (" + TextOf(std::current_exception()) + ").");
		migrationFailuresCounter->Add(1, {{"step", "parse_legacy_account_file"}});
		return std::nullopt;
	}
	if (!account) {
		logger->LogError("Legacy Storage Migration: Migration failed, account data is null.");
		migrationFailuresCounter->Add(1, {{"step", "null_account_data"}});
		return std::nullopt;
	}
	// The ID names the new folder, so without one there is no place to move the account to.
	if (IsBlank(account->id())) {
		logger->LogError("Legacy Storage Migration: Migration failed, account ID is null or empty.");
		migrationFailuresCounter->Add(1, {{"step", "empty_account_id"}});
		return std::nullopt;
	}
	return account;
}

bool AccountManagerStorage::MoveLegacyAccount(const std::string& legacyFile, const PlayerAccount& account) {
	try {
		const std::string newFile = Files::Join(OpenFolderOf(account.id()), AccountFileName);
		// Older versions stored the token in plain text, and this file stays as a backup: write it again, encrypted.
		Write(legacyFile, account);
		// An account file that is already there wins, for instance one copied by an attempt that
		// failed at the renaming below.
		if (!fileSystem->Exists(newFile)) {
			fileSystem->Copy(legacyFile, newFile, false);
			logger->LogDebug("Legacy Storage Migration: copied legacy player file to new folder (" + newFile + ").");
		}
		const std::string backup = legacyFile + "_backup";
		// Renaming comes last, because Migrate looks for the old name: had it come before the
		// copy, a failure in between would leave the account only in the backup, where nothing
		// here looks for it.
		fileSystem->Move(legacyFile, backup);
		logger->LogDebug("Legacy Storage Migration: backed up legacy player file (" + backup + ").");
		return true;
	} catch (const std::exception& exception) {
		logger->LogError(
			std::string("Legacy Storage Migration: failed to migrate legacy file (") + exception.what() + ").");
		migrationFailuresCounter->Add(1, {{"step", "migrate_legacy_account_file"}});
		return false;
	}
}

// Copies one provider's file and leaves the old one where it is. A failure is logged and counted
// but not passed on, so the other provider still gets its turn and Migrate goes on to its end.
void AccountManagerStorage::MigrateProvider(
	ProviderType providerType, const char* fileName, const std::string& accountId) {
	const std::string name = NameOf(providerType);
	const std::string legacyFile = Files::Join(rootPath, fileName);
	// Not an error: the player may not have used this provider.
	if (!fileSystem->Exists(legacyFile))
		return logger->LogDebug(
			"Legacy Storage Migration: no " + name + " file found, skipping migration for this provider.");
	try {
		// The folder was already opened by MoveLegacyAccount, so its path is enough here.
		fileSystem->Copy(legacyFile, Files::Join(FolderOf(accountId), fileName), false);
		logger->LogDebug("Legacy Storage Migration: copied " + name + " provider data successfully.");
	} catch (const std::exception& exception) {
		logger->LogError("Legacy Storage Migration: failed to migrate " + name + " provider data, skipping (" +
			exception.what() + ").");
		providerMigrationFailuresCounter->Add(1, {{"provider", ProviderTypes::ToCanonicalString(providerType)}});
	}
}

} // namespace velmora
