/*
 * Runs the stored player through several starts of the platform and checks what survives on disk,
 * then tests the UUID check and the JWT reader it stands beside. Each player test works in its own
 * folder: it prepares files, preferences or a key, constructs a player, and compares that player,
 * a later one or the log with what is expected. The order matters, because a player loads or
 * creates its identity during construction, so everything it should find must be written before
 * Start.
 */
#include "kit/RecordingLog.h"
#include "kit/TestFolder.h"
#include "velmora/engine/device/Files.h"
#include "velmora/platform/account/IPlayerAccount.h"
#include "velmora/platform/core/identity/JWTHelper.h"
#include "velmora/platform/core/identity/PlatformPlayer.h"
#include "velmora/platform/core/logging/PlatformLoggerBuilder.h"
#include "velmora/platform/core/threading/PlatformThreading.h"

#include <gtest/gtest.h>

namespace {

// An account with fixed, recognisable values, so that a test can look for them in the file and in
// the next player. The id is a member that can be changed before the account is handed over.
struct TestAccount : IPlayerAccount {
	std::string text = "0f8fad5b-d9cb-469f-a165-70867728950e";
	std::string token = "secret-token";
	std::string reason = "cheating";

	const std::string& tenantId() const override { return text; }
	const std::string& id() const override { return text; }
	const std::string& securityToken() const override { return token; }
	DateTime bannedUntil() const override { return DateTime(2030, 1, 2, 3, 4, 5, DateTimeKind::Utc); }
	const std::string& banReason() const override { return reason; }
	DateTime lastLogin() const override { return {}; }
	DateTime createdAt() const override { return {}; }
	DateTime updatedAt() const override { return {}; }
	// Throws so that a caller that starts to read the account data does not go on with invented
	// values.
	const PlayerAccountData& accountData() const override { throw ArgumentException("not asked for"); }
};

class PlayerTest : public testing::Test {
protected:
	// The order of these members counts: storage is built from the folder's path and file from
	// storage, and members are initialised from top to bottom.
	TestFolder folder;
	RecordingLog log;
	std::string storage = Files::Join(folder.path(), "Production-Data");
	std::string file = Files::Join(storage, "player_data.json");

	// Stands for one run of the program: each call builds a new player over the same storage, so
	// whatever two players share has passed through the disk.
	PlatformPlayer Start() { return PlatformPlayer(std::nullopt, storage, true); }
	void Store(const std::string& text) { FileSaver("player_data.json", storage).Write(text); }
};

} // namespace

TEST_F(PlayerTest, KeepsOneIdentityFromRunToRun) {
	const PlatformPlayer first = Start();
	EXPECT_TRUE(IsValidUUID(first.accountId()));
	EXPECT_FALSE(first.name().empty());
	EXPECT_EQ(first.publicPlayerId(), first.accountId());
	EXPECT_NE(first.privatePlayerId(), first.accountId());
	const PlatformPlayer second = Start();
	EXPECT_TRUE(IsEqualTo(first, second));
	EXPECT_EQ(first.privatePlayerId(), second.privatePlayerId());
}

TEST_F(PlayerTest, KeepsTheAccountWithItsTokenProtected) {
	PlatformPlayer player = Start();
	player.UpdatePlayer(TestAccount());
	EXPECT_FALSE(Files::ReadAllText(file).contains("secret-token"));

	const PlatformPlayer next = Start();
	EXPECT_EQ(next.accountId(), TestAccount().text);
	EXPECT_EQ(next.authenticationToken(), "secret-token");
	EXPECT_EQ(next.banReason(), "cheating");
	// The ban's reason is read back but its end is not: the account said 2030, and the next run
	// has MinValue.
	EXPECT_EQ(next.bannedUntil(), DateTime::MinValue);
	EXPECT_FALSE(IsEqualTo(player, next));

	// A file from another device proves nothing.
	Files::DeleteFolder(Folders::Current().device, true);
	// The key file lies in the device folder, so the stored token can no longer be read once that
	// folder is gone. The folders are created again before the next start.
	Folders::Current().Create();
	EXPECT_EQ(Start().authenticationToken(), "");
}

TEST_F(PlayerTest, ReadsTheFilesOfOlderVersions) {
	// The token stands here in plain text, without the protection that newer files have, and must
	// still be read as it is.
	Store(R"({"accountId":"0F8FAD5B-d9cb-469f-a165-70867728950e","authenticationToken":"plain"})");
	EXPECT_EQ(Start().authenticationToken(), "plain");
}

TEST_F(PlayerTest, ReplacesAFileThatCannotServe) {
	// Each text fails at a later step than the one before: nothing but white space, JSON cut
	// short, an empty id, and an id that is refused although it is not empty.
	const struct {
		const char* text;
		const char* message;
	} cases[] = {{" \n", "[Player] No data found on storage."}, {"{\"accountId\":", "[Player] Failed to load data: "},
		{R"({"accountId":""})", "[Player] Error when loading data: Player AccountId is null or empty"},
		{R"({"accountId":"../../etc"})", "[Player] Data verification failed."}};
	for (const auto& each : cases) {
		Store(each.text);
		const PlatformPlayer player = Start();
		EXPECT_TRUE(IsValidUUID(player.accountId())) << each.text;
		// A second start gives the same id only if the first one wrote its replacement over the
		// bad file.
		EXPECT_EQ(player.accountId(), Start().accountId()) << each.text;
		// The log is not cleared between starts or cases, so the message is searched for among all
		// lines. Only its beginning is compared, since details of the exception may follow.
		EXPECT_TRUE(std::ranges::any_of(log.lines, [&](const LogLine& line) {
			return line.message.starts_with(each.message);
		})) << each.message;
	}
}

TEST_F(PlayerTest, KeepsAnAccountWhoseIdIsNoUuid) {
	TestAccount account;
	// An id need not be a UUID to be loaded again, so the check on stored data must stay looser
	// than IsValidUUID.
	account.text = "account-7";
	Start().UpdatePlayer(account);
	EXPECT_EQ(Start().accountId(), "account-7");
}

TEST_F(PlayerTest, KeepsADamagedKeyAside) {
	// The key is damaged before the first start, so the player meets it when it has a token to
	// protect. The old content must survive under the .bak name.
	const std::string key = Files::Join(Folders::Current().device, "key");
	Files::WriteAllText(key, "short");
	Start().UpdatePlayer(TestAccount());
	EXPECT_EQ(Files::ReadAllText(key + ".bak"), "short");
	EXPECT_TRUE(log.Has(LogKind::Error, "gives way to a new key"));
}

TEST_F(PlayerTest, TakesOverTheIdOfOlderLibraries) {
	const std::string id = "11111111-2222-3333-4444-555555555555";
	const auto startWith = [&](std::optional<std::string> core, std::optional<std::string> profile) {
		// The stored file and the preferences must both go, or the id from the previous call would
		// be found again and hide the one under test.
		Files::Delete(file);
		Preferences::Current().DeleteAll();
		if (core) Preferences::Current().SetText(PlatformPlayer::LegacyCorePlayerIdKey, *core);
		if (profile) Preferences::Current().SetText(PlatformPlayer::LegacyPlayerProfilePlayerIdKey, *profile);
		const std::string accountId = Start().accountId();
		EXPECT_TRUE(IsValidUUID(accountId));
		return accountId;
	};
	EXPECT_EQ(startWith(id, {}), id);
	EXPECT_EQ(startWith({}, id), id);
	// The core key comes first even when its value is useless: an empty text or "no id" leads to a
	// new id, not to the valid one in the profile key.
	EXPECT_NE(startWith("", id), id);
	EXPECT_NE(startWith("no id", id), id);
}

TEST_F(PlayerTest, PlaysOnWhenTheDiskRefuses) {
	// A file now occupies the folder's path, so saving fails, yet the player still gets a usable
	// id and the failure is logged as a warning.
	Files::WriteAllText(storage, "a file where the folder should be");
	EXPECT_TRUE(IsValidUUID(Start().accountId()));
	EXPECT_TRUE(log.Has(LogKind::Warning, "[Player] Failed to save data due to IO error: "));
}

TEST(UUIDTest, TakesTheWholeTextOnly) {
	EXPECT_TRUE(IsValidUUID("0F8fad5b-d9cb-469f-a165-70867728950E"));
	// The first three are empty, one character short and one too long. The others have the right
	// length of 36 but contain braces, a letter in place of a hyphen, or a letter that is no hex
	// digit.
	for (const char* text : {"", "0f8fad5b-d9cb-469f-a165-70867728950", "0f8fad5b-d9cb-469f-a165-70867728950e1",
			 "{0f8fad5b-d9cb-469f-a165-7086772895}", "0f8fad5bad9cb-469f-a165-70867728950e",
			 "0f8fad5b-d9cb-469f-a165-70867728950g"})
		EXPECT_FALSE(IsValidUUID(text)) << text;
}

TEST(JWTHelperTest, ReadsClaimsAndNamesFailuresWithoutTheToken) {
	RecordingLog log;
	const auto threading = Make<PlatformThreading>();
	const auto logger = PlatformLoggerBuilder({}, threading).Build();
	// The payload below uses the URL alphabet, with an underscore, and its 38 characters come
	// without padding, so the helper must cope with both.
	const JWTHelper helper(logger);
	// {"sub":"1234","name":"ÿ?>"}
	EXPECT_EQ((*helper.DecodePayload("e30.eyJzdWIiOiIxMjM0IiwibmFtZSI6IsO_Pz4ifQ.x"))["sub"].AsText(), "1234");

	// Empty parts count when the token is split: "a..c" has three parts and fails only at the
	// empty payload. The five characters of "bbbbb" can't be Base64, as no valid text leaves one
	// over after groups of four.
	const struct {
		const char* token;
		const char* message;
	} cases[] = {{"", "[JWTHelper] JWT token is null or empty"},
		{"only.two", "[JWTHelper] Invalid JWT structure. Expected 3 parts, got 2"},
		{"a.b.c.d", "[JWTHelper] Invalid JWT structure. Expected 3 parts, got 4"},
		{"a..c", "[JWTHelper] JWT payload part is empty"},
		{"a.bbbbb.c", "[JWTHelper] Invalid Base64 format in JWT payload. Exception: "},
		{"a.c2VjcmV0.c", "[JWTHelper] Invalid JSON format in JWT payload. Exception: "},
		{"a.bnVsbA.c", "[JWTHelper] Deserialized payload is null"}};
	for (const auto& each : cases) {
		log.lines.clear();
		EXPECT_FALSE(helper.DecodePayload(each.token)) << each.token;
		// Stops the test if nothing was logged, because back() on an empty list would be
		// undefined.
		ASSERT_EQ(log.Count(LogKind::Error), 1) << each.token;
		EXPECT_TRUE(log.lines.back().message.starts_with(each.message)) << log.lines.back().message;
		EXPECT_FALSE(log.Has(LogKind::Error, "secret"));
	}
}
