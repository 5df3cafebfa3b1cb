/*
 * Exercises the account manager against the local server: creating, authenticating, recovering and
 * switching accounts, and disposal in the middle of a request. Tests script the server's answers,
 * let the manager act, and compare the outcome with what reached the server, the disk, the headers
 * and the counters. Calling Start between two steps separates what was merely in memory from what
 * was stored. Request counts matter as much as results, since several cases depend on nothing
 * being sent.
 */
#include "velmora/platform/account/AccountFixture.h"

#include "velmora/engine/net/Http.h"

#include <semaphore>

namespace {

using Texts = std::vector<std::string>;

class AccountManagerTest : public AccountFixture {
protected:
	// Serves both as the wrong id in a service's answer and as the target of a switch.
	static constexpr const char* otherId = "99999999-2222-3333-4444-555555555555";

	// Without a token the manager uses the stored account or creates one; with a token it fetches
	// the account from the service.
	PlatformAuthenticationResult Switch(const std::string& id, const std::optional<std::string>& token = {}) {
		std::optional<PlatformAuthenticationResult> result;
		manager->SwitchAccount(id, token, [&](const PlatformAuthenticationResult& given) { result = given; });
		EXPECT_TRUE(StepUntil([&] { return result.has_value(); }));
		return result.value_or(PlatformAuthenticationResult());
	}
};

} // namespace

TEST_F(AccountManagerTest, CreatesAnAccountThenAuthenticatesItAtTheNextStart) {
	AnswerCreation();
	// The "x" is not adopted: after the restart the result still carries the player's own id.
	server.Answer("POST", "/accounts:authenticate", {.body = R"({"accountId":"x"})"});
	const std::string id = playerId();
	Texts order;
	// When this event fires, the account is already on disk and its token already in the request
	// headers, so a listener can send requests straight away.
	manager->onCurrentPlayerAccountUpdated().Bind([&] {
		EXPECT_TRUE(Files::Exists(AccountFile(id)));
		EXPECT_EQ(networking->GetPlatformHeaders().At("velmora-platform-player-token").value, "secret");
		order.push_back("updated");
	});
	manager->onAuthenticated().Bind([&] {
		EXPECT_EQ(manager->authenticationStatus(), AuthenticationStatus::Authenticated);
		order.push_back("authenticated");
	});
	std::optional<PlatformAuthenticationResult> result;
	// The callback runs between the two events, while the status is still Authenticating. Code
	// that needs the final status has to wait for onAuthenticated.
	manager->CreateOrAuthenticate([&](const PlatformAuthenticationResult& given) {
		EXPECT_EQ(manager->authenticationStatus(), AuthenticationStatus::Authenticating);
		order.push_back("answered");
		result = given;
	});
	ASSERT_TRUE(StepUntil([&] { return result.has_value(); }));
	EXPECT_EQ(order, (Texts{"updated", "answered", "authenticated"}));
	EXPECT_EQ(result->player->authenticationToken(), "secret");
	EXPECT_EQ(manager->account()->id(), id);
	EXPECT_EQ(Counted("authentication.accounts_created"), Texts{""});
	// The file exists, as checked in the handler above, but must not hold the token in plain text.
	EXPECT_FALSE(Files::ReadAllText(AccountFile(id)).contains("secret"));
	const JsonValue request = JsonValue::Parse(server.requests("/accounts").at(0).body);
	EXPECT_EQ(request["tenantId"].AsText(), "tarnivo:production");
	EXPECT_EQ(request["accountData"]["platform"].AsText(), "android");
	EXPECT_EQ(request["accountData"]["fiu"].AsText(), identification->deviceId());

	// Known by now: nobody is asked.
	Authenticate();
	EXPECT_EQ(server.requests().size(), 1u);

	// From here on the account comes from the folder, so it is proved with the stored token
	// instead of being created.
	Start();
	EXPECT_EQ(Authenticate().player->accountId(), id);
	EXPECT_EQ(
		JsonValue::Parse(server.requests("/accounts:authenticate").at(0).body)["securityToken"].AsText(), "secret");
	// One entry although three calls succeeded: neither the creation nor the repeated call counts
	// as an authentication.
	EXPECT_EQ(Counted("authentication.accounts_authenticated"), Texts{""});
}

// A call made while another is pending adds a listener, not a request: two starts with two calls
// each give four outcomes from two requests.
TEST_F(AccountManagerTest, ASecondCallWaitsForTheOutcomeOfTheFirst) {
	Texts outcomes;
	// Turns an outcome into one word or two: the error code such as "401", or the token, preceded
	// by "new " if the account was just created.
	const auto note = [&](const PlatformAuthenticationResult& result) {
		outcomes.push_back(result.error ? ToText(result.error->code)
										: (result.isNewAccount ? "new " : "") + result.player->authenticationToken());
	};
	AnswerCreation();
	server.Answer("POST", "/accounts:authenticate", {.status = 401});
	for (int start = 1; start <= 2; ++start) {
		manager->CreateOrAuthenticate(note);
		manager->CreateOrAuthenticate(note);
		// Waits for 2 outcomes in the first round and 4 in the second, so that no call is pending
		// when the platform is rebuilt.
		ASSERT_TRUE(StepUntil([&] { return std::ssize(outcomes) == 2 * start; }));
		Start();
	}
	EXPECT_EQ(outcomes, (Texts{"new secret", "new secret", "401", "401"}));
	EXPECT_EQ(server.requests().size(), 2u);
}

TEST_F(AccountManagerTest, TellsWhyAnAccountCannotBeMade) {
	const std::string unreadable = "Failed to deserialize server response. Account was not persisted.";
	// Five of the cases arrive with a successful status but no usable account, and are still
	// reported as 500. The last one is cut off in the middle of the body, so there is no complete
	// response and the code is 0.
	const struct {
		TestAnswer answer;
		std::int32_t code;
		// Compared with the end of the message, so the text in front of it is free to vary.
		std::string message;
	} cases[] = {{{.status = 500}, 500, "(500)"}, {{.body = "<html>"}, 500, unreadable},
		{{.body = "{}"}, 500, unreadable}, {{}, 500, unreadable},
		{{.body = R"({"account":{"id":""}})"}, 500, unreadable},
		{{.body = R"({"account":{"id":"../../../escaped"}})"}, 500, unreadable},
		{{.body = R"({"account":)" + AccountJson(otherId) + "}"}, 500, "The service answered with another account."},
		{{.body = R"({"account":)", .isCut = true}, 0, "(0)"}};
	const std::string id = playerId();
	TestAnswer answer;
	// Registered once and bound to the variable by reference; the loop changes the answer before
	// each request.
	server.AnswerBy("POST", "/accounts", [&answer](const TestRequest&) { return answer; });
	for (const auto& each : cases) {
		answer = each.answer;
		const PlatformAuthenticationResult result = Authenticate();
		ASSERT_TRUE(result.error && !result.player) << each.answer.body;
		EXPECT_EQ(result.error->code, each.code) << each.answer.body;
		EXPECT_TRUE(result.error->message.ends_with(each.message)) << result.error->message;
		EXPECT_EQ(manager->authenticationStatus(), AuthenticationStatus::Unauthenticated);
		// The counter gathers entries over all the cases, so the latest one belongs to this round.
		EXPECT_EQ(Counted("authentication.account_creation_failures").back(), "status_code=" + ToText(each.code));
	}
	EXPECT_FALSE(manager->account());
	// The id outlives the failures, so a later attempt asks for the same account again.
	EXPECT_EQ(playerId(), id);
	// An additional folder, for instance for the foreign account, would raise this number.
	EXPECT_EQ(Files::FoldersIn(Files::Join(folder.path(), "AccountManager")).size(), 1u);
}

TEST_F(AccountManagerTest, KeepsTheStoredAccountWhenItIsRefused) {
	AnswerCreation();
	Authenticate();
	// Answers for one route are used in the order in which they were queued: refused, unreadable,
	// then accepted, one for each of the three attempts after the restart.
	server.Answer("POST", "/accounts:authenticate", {.status = 401});
	server.Answer("POST", "/accounts:authenticate", {.body = "nonsense"});
	server.Answer("POST", "/accounts:authenticate", {.body = "{}"});
	Start();
	const PlatformAuthenticationResult refused = Authenticate();
	EXPECT_EQ(refused.error->code, 401);
	EXPECT_TRUE(refused.error->message.ends_with(" (401)"));
	// The caller hears 500, the counter what the service sent.
	EXPECT_EQ(Authenticate().error->code, 500);
	EXPECT_EQ(Counted("authentication.account_authentication_failures"), (Texts{"status_code=401", "status_code=200"}));
	// A refusal does not discard the token, which is what lets the next attempt succeed.
	EXPECT_EQ(identification->player()->authenticationToken(), "secret");
	EXPECT_TRUE(Authenticate().player);
}

TEST_F(AccountManagerTest, FetchesTheAccountWhoseFileIsDamaged) {
	AnswerCreation();
	Authenticate();
	const std::string id = playerId();
	// The fetched account has an empty token and the file is cut off before its own, so the
	// "secret" expected below must have been kept outside that file.
	server.Answer("GET", "/accounts/" + id, {.body = R"({"account":)" + AccountJson(id, "") + "}"});
	Files::WriteAllText(AccountFile(id), R"({"id":")");
	Start();
	EXPECT_EQ(Authenticate().player->authenticationToken(), "secret");
	// The path is matched exactly, so the GET for /accounts/ plus the id does not count here.
	EXPECT_EQ(server.requests("/accounts").size(), 1u); // no second one is created
	// The file is whole again.
	server.Answer("POST", "/accounts:authenticate", {.body = "{}"});
	Start();
	EXPECT_TRUE(Authenticate().player);
	// One request after two restarts: fetching the account took the place of authenticating it the
	// first time.
	EXPECT_EQ(server.requests("/accounts:authenticate").size(), 1u);
}

TEST_F(AccountManagerTest, AnswersAtOnceWithoutAnAccountToProve) {
	std::optional<PlatformAccountError> error;
	// The engine is not stepped before the error is read, so the callback has to run inside the
	// call itself.
	manager->Authenticate({}, [&](const PlatformAccountError& given) { error = given; });
	EXPECT_EQ(error->code, 400);
	EXPECT_EQ(manager->authenticationStatus(), AuthenticationStatus::Unauthenticated);
	EXPECT_EQ(Counted("authentication.account_authentication_failures"), Texts{"status_code=400"});
}

TEST_F(AccountManagerTest, FailsAtOnceWithoutAServiceAddress) {
	// Takes the place of the fixture's settings after the manager was built, so the case relies on
	// the address being looked up at the time of the call.
	const Replaced<PlatformSettings> none(std::make_shared<PlatformSettings>(JsonValue::Object()));
	std::optional<PlatformAuthenticationResult> result;
	manager->CreateOrAuthenticate([&](const PlatformAuthenticationResult& given) { result = given; });
	// One step is enough, since there is no response to wait for.
	engine.Step(0.1);
	ASSERT_TRUE(result);
	EXPECT_EQ(result->error->code, 0);
}

TEST_F(AccountManagerTest, SwitchesToKnownUnknownAndForeignAccounts) {
	AnswerCreation();
	const std::string firstId = playerId();
	Authenticate();
	// Switching to the account in use succeeds without a request.
	EXPECT_TRUE(Switch(firstId).player);
	EXPECT_EQ(server.requests().size(), 1u);

	// Unknown here: made.
	EXPECT_EQ(Switch(otherId).player->accountId(), otherId);
	EXPECT_EQ(manager->account()->id(), otherId);
	// Known here: proved by its own token.
	server.Answer("POST", "/accounts:authenticate", {.body = "{}"});
	EXPECT_EQ(Switch(firstId).player->accountId(), firstId);
	// Of another device: fetched with the token given.
	server.Answer(
		"GET", "/accounts/" + std::string(otherId), {.body = R"({"account":)" + AccountJson(otherId, "stale") + "}"});
	// This account is already stored from the earlier switch, yet a given token still leads to a
	// fetch, and it wins over the "stale" one in the answer. The characters +, / and = would show
	// up any escaping on the way to the header.
	EXPECT_EQ(Switch(otherId, "a+b/c=").player->authenticationToken(), "a+b/c=");
	const TestRequest fetched = server.requests().back();
	EXPECT_EQ(fetched.Header("Velmora-Platform-Player-Token"), "a+b/c=");
	EXPECT_EQ(fetched.Header("Velmora-Platform-Player-Id"), otherId);
	EXPECT_EQ(fetched.Parameter("tenantId"), "tarnivo:production");
	// Four switches but three entries: the one to the account already in use is not counted.
	EXPECT_EQ(Counted("authentication.accounts_switched"), Texts(3, "source=Local"));
}

TEST_F(AccountManagerTest, AFailedSwitchLeavesThePlayerSignedOutButUnchanged) {
	AnswerCreation();
	const std::string id = playerId();
	Authenticate();
	std::vector<AuthenticationStatus> seen;
	// Records the status as a listener sees it, which shows that it changes before the event
	// fires.
	manager->onFailedToAuthenticate().Bind([&] { seen.push_back(manager->authenticationStatus()); });
	EXPECT_EQ(Switch("../x y", "token").error->code, 404);
	// The id is escaped as a single path segment: the slash becomes %2F and the space %20, so an
	// id cannot lead to another route.
	EXPECT_EQ(server.requests().back().path, "/accounts/..%2Fx%20y");
	EXPECT_EQ(seen, std::vector{AuthenticationStatus::Unauthenticated});
	EXPECT_EQ(Counted("authentication.account_switch_failures"), Texts{"status_code=404"});
	// The status is Unauthenticated, but the previous account and player id stay in place.
	EXPECT_EQ(manager->account()->id(), id);
	EXPECT_EQ(playerId(), id);
}

TEST_F(AccountManagerTest, DropsAnswersToAPlatformThatWasDisposed) {
	// Holds the answer back until the platform is gone. It is shared with the handler, which may
	// outlast this function's locals.
	const auto disposed = std::make_shared<std::binary_semaphore>(0);
	server.AnswerBy("POST", "/accounts", [disposed](const TestRequest&) {
		// The time limit keeps a test that failed earlier from blocking the server for good.
		disposed->try_acquire_for(std::chrono::seconds(20));
		return TestAnswer{.body = "{}"};
	});
	int answers = 0;
	manager->CreateOrAuthenticate([&answers](const PlatformAuthenticationResult&) { ++answers; });
	// Disposal has to meet a request that is already on its way, so wait until the server has
	// received it.
	ASSERT_TRUE(StepUntil([&] { return !server.requests().empty(); }));
	networking->Dispose();
	manager = nullptr;
	disposed->release();
	// The response to a later request comes after the one that is dropped.
	const auto later = GetHttp(server.url("/later"));
	// Without this wait, zero answers could simply mean that the response had not arrived yet.
	ASSERT_TRUE(StepUntil([&] { return later.isEnded(); }));
	EXPECT_EQ(answers, 0);
}

TEST_F(AccountManagerTest, LeavesNothingBehindHoweverOftenItIsBuilt) {
	AnswerCreation();
	// One answer serves the nine builds after the first, because the last answer queued for a
	// route is used again.
	server.Answer("POST", "/accounts:authenticate", {.body = "{}"});
	int live = 0;
	for (int build = 0; build < 10; ++build) {
		Start();
		EXPECT_TRUE(Authenticate().player);
		engine.Step(0.1);
		// Build 0 creates the account and build 1 is the first to authenticate a stored one, so
		// the count is taken there. Builds 2 to 9 follow the same path and must end with the same
		// number.
		if (build == 1) live = Owned::liveCount();
	}
	EXPECT_EQ(Owned::liveCount(), live);
}
