/*
 * Checks whom PlatformAuthenticationHandler tells about a sign-in or its failure, and when. Ask
 * leaves a pair of callbacks that write into `calls`, and Authenticate or Failed delivers the
 * outcome, before or after the question. The account is also expected in the local persistence and
 * the crash reporter.
 */
#include "game/account/PlatformAuthenticationHandler.h"

#include "game/account/FakePlatformPlayer.h"
#include "game/preferences/LocalPersistenceDevice.h"
#include "kit/Replaced.h"
#include "kit/TestFolder.h"
#include "velmora/engine/phone/CrashReporter.h"
#include "velmora/platform/account/IPlatformAccountManager.h"

#include <gtest/gtest.h>

namespace {

struct Reporter : ICrashReporter {
	bool Prepare() override { return true; }
	void SetCollectionEnabled(bool) override {}
	void SetReportUncaughtExceptionsAsFatal(bool) override {}
	void Log(std::string_view) override {}
	void Report(const CrashReport&) override {}
	void SetUserId(std::string_view id) override { userId = id; }
	// Keeps the account apart from the other keys, which overwrite one another in `other`.
	void SetKey(std::string_view key, std::string_view value) override {
		(key == "AccountId" ? account : other) = value;
	}
	std::string userId, account, other;
};

struct PlatformAuthenticationHandlerTest : testing::Test {
	// The outcome belongs to the class rather than to one handler, so it is cleared before and
	// after each test; otherwise one test's player would answer the next test's questions.
	PlatformAuthenticationHandlerTest() { PlatformAuthenticationHandler::ResetAuthentication(); }
	~PlatformAuthenticationHandlerTest() override { PlatformAuthenticationHandler::ResetAuthentication(); }

	void Authenticate(const std::string& account, const std::string& token) {
		handler->Authenticate({std::make_shared<FakePlatformPlayer>(account, token), {}});
	}
	// Leaves both callbacks, which write into calls.
	void Ask(const std::string& name) {
		// If the outcome is already known, the callback runs during this call; otherwise it waits
		// for one.
		handler->OnAuthenticateCallback(
			[this, name](const auto& player) { calls += name + player->accountId() + " "; });
		handler->OnAuthenticationFailCallback([this, name] { calls += name + "failed "; });
	}

	TestFolder folder;
	// The reporter takes its place before the handler is made and, as members are destroyed in
	// reverse, keeps it until the handler member is gone.
	std::shared_ptr<Reporter> reporter = std::make_shared<Reporter>();
	Replaced<ICrashReporter> replaced{reporter};
	std::shared_ptr<PlatformAuthenticationHandler> handler = Make<PlatformAuthenticationHandler>();
	std::string calls;
};

} // namespace

TEST_F(PlatformAuthenticationHandlerTest, TellsWhoeverWaitedAndWhoeverAsksLater) {
	Ask("1");
	Authenticate("a", "token");
	Ask("2");
	// A second sign-in replaces the account everywhere but does not call the callbacks again, as
	// each has had its answer.
	Authenticate("b", "token");
	EXPECT_EQ(calls, "1a 2a ");
	EXPECT_EQ(handler->accountId(), "b");
	EXPECT_EQ(LocalPersistenceDevice::cachedPlayerId(), "b");
	EXPECT_EQ(reporter->userId, "b");
	EXPECT_EQ(reporter->account, "b");

	PlatformAuthenticationHandler::ResetAuthentication();
	// After the reset there is no outcome to tell, so this question stays open.
	Ask("3");
	EXPECT_EQ(calls, "1a 2a ");
}

TEST_F(PlatformAuthenticationHandlerTest, TellsOfAFailureToo) {
	Ask("1");
	handler->Failed();
	Ask("2");
	EXPECT_EQ(calls, "1failed 2failed ");
	EXPECT_TRUE(handler->authenticationFailed());
	handler->Reset();
	EXPECT_FALSE(handler->authenticationFailed());

	// A sign-in after a failure replaces it: the third question hears of the account and not of
	// the failure.
	handler->Failed();
	Authenticate("a", "token");
	Ask("3");
	EXPECT_EQ(calls, "1failed 2failed 3a ");
}

TEST_F(PlatformAuthenticationHandlerTest, CountsAPlayerWithoutATokenAsNotSignedIn) {
	Ask("1");
	// Blanks count as no token. Whoever waited is told of a failure, and the crash reporter gets
	// "undefined" as the user.
	Authenticate(" ", " ");
	EXPECT_EQ(calls, "1failed ");
	EXPECT_FALSE(PlatformAuthenticationHandler::authenticated());
	EXPECT_EQ(reporter->userId, "undefined");
	// Unlike after Failed, a later question is not answered at once. It waits through the empty
	// result too and gets the next real player, while the first question, already answered, hears
	// nothing more.
	Ask("2");
	EXPECT_EQ(calls, "1failed ");
	handler->Authenticate({});
	Authenticate("a", "token");
	EXPECT_EQ(calls, "1failed 2a ");
}
