/*
 * Checks the account storage without a manager: saving and loading by id, ids that would lead out
 * of the folder, and the move from the older layout with a single account file. The move runs
 * inside Initialize, which Open calls, so tests of it write the old files first, then open the
 * storage and read files and counters. Opening again over the same folder shows what a later start
 * would find.
 */
#include "velmora/platform/account/AccountFixture.h"

namespace {

using Texts = std::vector<std::string>;

class AccountStorageTest : public AccountFixture {
protected:
	// No manager: it would use the storage first.
	void SetUp() override {
		// Threading and telemetry come from the fixture's initializers. Manager, identification
		// and networking stay null, so the helpers that use them cannot be called here.
		logger = PlatformLoggerBuilder({}, threading, PlatformLoggerOptions{PlatformLogLevel::Debug}).Build();
	}
	std::unique_ptr<AccountManagerStorage> Open() {
		auto storage = std::make_unique<AccountManagerStorage>(logger->Extend(), *telemetry,
			std::make_shared<JsonSerializer>(), std::make_shared<FileSystem>(), folder.path());
		storage->Initialize();
		return storage;
	}
	void Store(const char* name, const std::string& text) {
		Files::WriteAllText(Files::Join(folder.path(), name), text);
	}
	std::string Read(const std::string& name) { return Files::ReadAllText(Files::Join(folder.path(), name)); }
};

} // namespace

TEST_F(AccountStorageTest, KeepsEachAccountWithItsTokenProtected) {
	const auto storage = Open();
	// With no old file to move, opening is counted as a skipped migration.
	EXPECT_EQ(Counted("legacy_storage_migrations"), Texts{"skipped=true"});
	// An unknown id gives an empty result, not an error.
	EXPECT_FALSE(storage->Load("one"));
	auto account = FromJson<PlayerAccount>(R"({"id":"one","securityToken":"secret","banReason":"spam",
		"createdAt":"2025-01-31T12:00:00Z","accountData":{"region":"BR"}})");
	storage->Save(account);
	const std::string text = Files::ReadAllText(AccountFile("one"));
	EXPECT_FALSE(text.contains("secret"));
	// Protection is undone on loading: the token comes back equal to the one saved.
	EXPECT_TRUE(Equals(*storage->Load("one"), account));
	EXPECT_EQ(storage->ListStoredAccountsIdentifiers(), Texts{"one"});

	// Provider data may exist for an id without an account, so a folder alone does not make "two"
	// loadable.
	storage->GetProviderStorage("two").dummyProviderPersistence->Write(PlayerInfoFromProvider{"a@b.c", "token"});
	EXPECT_TRUE(Files::Exists(Files::Join(folder.path(), "AccountManager/two/platform_dummy_provider.json")));
	EXPECT_FALSE(storage->Load("two"));

	// A write that was cut off costs this account only.
	Files::WriteAllText(AccountFile("one"), text.substr(0, 30));
	EXPECT_FALSE(storage->Load("one"));
}

TEST_F(AccountStorageTest, NeverLeavesItsFolder) {
	const auto storage = Open();
	// Written after Open, so that it is not migrated. Joined naively, the id ".." would give
	// AccountManager/../platform_account_manager.json, which is this very file, so an empty Load
	// shows that the id was refused.
	Store("platform_account_manager.json", AccountJson("outside"));
	for (const char* id : {"", ".", "..", "../..", "a/b", "/tmp"}) {
		EXPECT_FALSE(storage->Load(id)) << id;
		// Saving reports a bad id through the log and does not throw, unlike GetProviderStorage;
		// hence six errors for six ids.
		storage->Save(FromJson<PlayerAccount>(AccountJson(id)));
		EXPECT_THROW(storage->GetProviderStorage(id), ArgumentException) << id;
	}
	EXPECT_EQ(log.Count(LogKind::Error, "Failed to save player account data due to IO error: "), 6);
	EXPECT_TRUE(storage->ListStoredAccountsIdentifiers().empty());
}

TEST_F(AccountStorageTest, MovesTheOneAccountOfOlderVersions) {
	Store("platform_account_manager.json", AccountJson("old", "secret"));
	Store("platform_dummy_provider.json", R"({"Id":"a@b.c","Token":"t"})");
	const auto storage = Open();
	EXPECT_EQ(storage->Load("old")->securityToken(), "secret");
	EXPECT_EQ(storage->GetProviderStorage("old").dummyProviderPersistence->Read<PlayerInfoFromProvider>()->id, "a@b.c");
	// The old file survives as a backup, but without its token in plain text.
	EXPECT_FALSE(Read("platform_account_manager.json_backup").contains("secret"));
	EXPECT_FALSE(Files::Exists(Files::Join(folder.path(), "platform_account_manager.json")));
	EXPECT_EQ(Counted("legacy_storage_migrations"), Texts{"skipped=false"});
	// A provider that has no old file is passed over and does not make the migration fail.
	EXPECT_TRUE(log.Has(LogKind::Information, "no SignInWithApple file found, skipping migration for this provider."));
	// The original is gone by now, so a second opening has nothing to move.
	Open();
	EXPECT_EQ(Counted("legacy_storage_migrations"), (Texts{"skipped=false", "skipped=true"}));
}

TEST_F(AccountStorageTest, LeavesAnOldAccountThatItCannotMove) {
	// Each text gets one stage further: broken JSON, valid JSON without an account, an account
	// whose id is blank, and a readable account whose id cannot become a folder. The counter's tag
	// names the stage that failed.
	const struct {
		std::string text;
		const char* step;
	} cases[] = {{"{", "parse_legacy_account_file"}, {"null", "null_account_data"},
		{R"({"id":" "})", "empty_account_id"}, {AccountJson("../up"), "migrate_legacy_account_file"}};
	for (const auto& each : cases) {
		Store("platform_account_manager.json", each.text);
		Open();
		EXPECT_EQ(Counted("legacy_storage_migration_failures").back(), std::string("step=") + each.step);
		// The old file must remain exactly as it was, since it is still the sole copy of the
		// account.
		EXPECT_EQ(Read("platform_account_manager.json"), each.text);
	}
	// A failed migration is counted neither as done nor as skipped.
	EXPECT_TRUE(Counted("legacy_storage_migrations").empty());
}
