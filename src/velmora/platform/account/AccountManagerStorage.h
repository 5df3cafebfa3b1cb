#pragma once

#include "velmora/base/collections/OrderedMap.h"
#include "velmora/platform/account/PlayerAccount.h"
#include "velmora/platform/account/ProviderType.h"
#include "velmora/platform/persistency/FilePersistency.h"

namespace velmora {

class ICounter;
class IFileSystem;
class IPlatformLogger;
class IPlatformTelemetry;

// The files of one account in which sign-in providers keep their state.
struct ProviderStorage {
	std::shared_ptr<IFilePersistency> dummyProviderPersistence;
	std::shared_ptr<IFilePersistency> signInWithApplePersistence;
};

// Stores the accounts that were used on this device.
class IAccountManagerStorage {
public:
	virtual ~IAccountManagerStorage() = default;
	virtual void Initialize() = 0;
	virtual void Save(const PlayerAccount& account) = 0;
	// The service makes an account again only for the same device, and only until its token was used. So on a nearly
	// full disk, the next start could know the player and be shut out. Both are true where it would not know him.
	virtual bool CanAskForAccount() const = 0;                  // the next start will be the same device
	virtual bool CanUseAccount(const PlayerAccount& account) = 0; // it will know the token, which this stores
	// Empty when the account is not stored or cannot be read.
	virtual std::optional<PlayerAccount> Load(const std::string& accountId) const = 0;
	virtual ProviderStorage GetProviderStorage(const std::string& accountId) = 0;
	virtual std::vector<std::string> ListStoredAccountsIdentifiers() const = 0;
};

// Stores each account as a JSON file in a folder named after its id. Access tokens are encrypted (see
// TokenProtection.h). Initialize migrates the single account file of older versions. An id that is no valid folder name
// is not stored. An account that cannot be written, as on a full disk, is kept in memory until SaveAgain succeeds.
class AccountManagerStorage : public IAccountManagerStorage {
public:
	static constexpr const char* AccountManagerFolderName = "AccountManager";
	static constexpr const char* AccountFileName = "platform_account_manager.json";
	static constexpr const char* DummyProviderPersistenceFileName = "platform_dummy_provider.json";
	static constexpr const char* SignInWithApplePersistenceFileName = "platform_sign_in_with_apple.json";

	AccountManagerStorage(const std::shared_ptr<IPlatformLogger>& logger, IPlatformTelemetry& telemetry,
		std::shared_ptr<const ISerializer> serializer, std::shared_ptr<IFileSystem> fileSystem, std::string rootPath);

	// The id of the account that was saved last below the root path, or an empty text.
	static std::string FindLastSavedAccountId(const std::string& rootPath);
	// Whether the account has a folder below the root path.
	static bool Knows(const std::string& accountId, const std::string& rootPath);

	void Initialize() override;
	void Save(const PlayerAccount& account) override;
	bool CanAskForAccount() const override;
	bool CanUseAccount(const PlayerAccount& account) override;
	void SaveAgain();
	std::optional<PlayerAccount> Load(const std::string& accountId) const override;
	ProviderStorage GetProviderStorage(const std::string& accountId) override;
	std::vector<std::string> ListStoredAccountsIdentifiers() const override;

private:
	bool Has(const char* fileName) const;
	std::string FolderOf(const std::string& accountId) const;
	// Creates the folder if needed.
	std::string OpenFolderOf(const std::string& accountId);
	void OpenFolder(const std::string& folder);
	void Write(const std::string& path, const PlayerAccount& account);
	std::optional<PlayerAccount> Read(const std::string& path) const;
	void Migrate();
	std::optional<PlayerAccount> ReadLegacyAccount(const std::string& legacyFile) const;
	bool MoveLegacyAccount(const std::string& legacyFile, const PlayerAccount& account);
	void MigrateProvider(ProviderType providerType, const char* fileName, const std::string& accountId);

	const std::shared_ptr<IPlatformLogger> logger;
	const std::shared_ptr<ICounter> migrationsCounter;
	const std::shared_ptr<ICounter> migrationFailuresCounter;
	const std::shared_ptr<ICounter> providerMigrationFailuresCounter;
	const std::shared_ptr<const ISerializer> serializer;
	const std::shared_ptr<IFileSystem> fileSystem;
	const std::string rootPath;
	const std::string accountsFolderPath;
	OrderedMap<std::string, PlayerAccount> unsaved;
	std::string failedFolder; // the last one that could not be created, to say so once
	bool isInitialized = false;
};

} // namespace velmora
