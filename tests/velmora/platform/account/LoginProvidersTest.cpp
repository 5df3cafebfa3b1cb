/*
 * Runs the login providers against scripted services and checks how their answers become a user or
 * a problem text. Tests set the answer on the fake service or the local server, then log in and
 * read the outcome as a single string. Fields left unchanged carry over to the next login, so the
 * order of the steps inside a test matters. The last test goes through the account manager instead
 * and links a provider after authentication.
 */
#include "velmora/platform/account/AccountFixture.h"
#include "velmora/platform/account/apple/IAppleSignInSdk.h"
#include "velmora/platform/account/apple/SignInWithApple.h"
#include "velmora/platform/account/providers/FacebookProvider.h"
#include "velmora/platform/account/providers/GooglePlayGamesProvider.h"
#include "velmora/platform/account/providers/GoogleSignInProvider.h"
#include "velmora/platform/account/providers/SimpleProviders.h"

namespace {

using Texts = std::vector<std::string>;

class LoginProvidersTest : public AccountFixture {
protected:
	void SetUp() override {
		AccountFixture::SetUp();
		// Gives work queued by the start a chance to run before a test changes the fakes.
		engine.Step(0.1);
	}

	// "user id: token", or the problem.
	std::string Login(ILoginProvider& provider) {
		// Filled by whichever callback runs, so that success and failure can be compared as one
		// text.
		std::optional<std::string> answer;
		provider.Login([&](const PlayerInfoFromProvider& user) { answer = user.id + ": " + user.token; },
			[&](const std::string& problem) { answer = problem; });
		EXPECT_TRUE(StepUntil([&] { return answer.has_value(); }));
		return answer.value_or("no answer");
	}
	static FacebookSdk::AccessToken TokenOf(const std::string& userId, const std::string& token) {
		FacebookSdk::AccessToken accessToken;
		accessToken.userId = userId;
		accessToken.tokenString = token;
		return accessToken;
	}
};

} // namespace

TEST_F(LoginProvidersTest, SetFacebookUpOnceAndTellItAboutTracking) {
	int initialized = 0;
	const auto wrapper = Make<Facebook>(logger->Extend());
	// This call and the one made by the provider below both come before setup has finished. Their
	// callbacks are held back, hence 0 right afterwards and 2 later.
	wrapper->Init([&] { ++initialized; });
	const auto provider = Make<FacebookProvider>(
		logger->Extend(), tracking, wrapper, Texts{"email"}, [&] { ++initialized; });
	EXPECT_EQ(initialized, 0);
	// The tracking flag is an optional, so this waits until a preference has been passed on at
	// all; its value is checked next.
	ASSERT_TRUE(StepUntil([&] { return initialized == 2 && facebookSdk->isTrackingEnabled; }));
	EXPECT_FALSE(*facebookSdk->isTrackingEnabled);
	// Setup is complete by now, so the callback runs inside the call, without a step.
	wrapper->Init([&] { ++initialized; });
	EXPECT_EQ(initialized, 3);
	// The fixture's own platform has set it up as well.
	EXPECT_EQ(facebookSdk->initializations, 2);

	Login(*provider);
	// The provider was given "email" alone and added "public_profile" itself. Without a list, as
	// in the next login, it asks for its three defaults.
	EXPECT_EQ(facebookSdk->requestedPermissions, (Texts{"email", "public_profile"}));
	Login(*Make<FacebookProvider>(logger->Extend(), tracking, wrapper));
	EXPECT_EQ(facebookSdk->requestedPermissions, (Texts{"public_profile", "email", "user_friends"}));
	EXPECT_THROW(
		wrapper->LoginWithTrackingPreference(static_cast<FacebookLoginTracking>(7), {}, {}), ArgumentException);
}

TEST_F(LoginProvidersTest, ReadFacebooksAnswers) {
	const auto provider = Make<FacebookProvider>(logger->Extend(), tracking, facebook);
	// A reference into the fake, changed bit by bit. Each change removes one obstacle and uncovers
	// the next: error, cancellation, missing token, blank user id.
	FacebookSdk::LoginResult& answer = facebookSdk->answer;
	EXPECT_EQ(Login(*provider), "Facebook is unavailable on this device");
	answer.error.clear();
	EXPECT_EQ(Login(*provider), "Login process was cancelled");
	answer.rawResult = "{}";
	EXPECT_EQ(Login(*provider), "Token was null");
	answer.accessToken = TokenOf(" ", "token");
	EXPECT_EQ(Login(*provider), "UserID was null");
	EXPECT_FALSE(provider->IsWaitingLoginResponse());
	provider->Logout();

	answer.accessToken = TokenOf("ada", "token");
	EXPECT_EQ(Login(*provider), "ada: token");
	answer.accessToken = TokenOf("bob", "token");
	// Still "ada": a provider that is logged in does not ask again, so bob's token has no effect
	// before a logout.
	EXPECT_EQ(Login(*provider), "ada: token");
	provider->Logout();
	EXPECT_FALSE(provider->IsLogged());
	// Logging out ends the session but keeps the last user id, so IsLogged is the one to ask about
	// the state.
	EXPECT_EQ(provider->GetUserId(), "ada");

	// Signed out again before the answer was handled.
	std::string problem;
	provider->Login({}, [&](const std::string& given) { problem = given; });
	// Takes the token away between the call and the handling of its answer, which must then end as
	// a problem instead of a login.
	facebookSdk->accessToken.reset();
	ASSERT_TRUE(StepUntil([&] { return !problem.empty(); }));
	EXPECT_EQ(problem, "User is not logged in");
}

TEST_F(LoginProvidersTest, ExchangeTheGamesServicesCode) {
	const auto provider = Make<GooglePlayGamesProvider>(
		logger, std::make_shared<GooglePlayGamesTokenExchanger>(networking, identification));
	games->answer = GamesSignInStatus::Canceled;
	EXPECT_EQ(Login(*provider), "Canceled");

	games->answer = GamesSignInStatus::Success;
	games->player = {"ada", "Ada", "game"};
	games->access.authCode = "code";
	// Three answers, used in turn by the three logins below: refused, an array where an object is
	// expected, and a valid one.
	server.Answer("POST", "/exchange", {.status = 401});
	server.Answer("POST", "/exchange", {.body = "[]"});
	server.Answer("POST", "/exchange", {.body = R"({"token":"t","accessToken":"a","metadata":{"age":7}})"});
	EXPECT_TRUE(Login(*provider).ends_with(" (401)"));
	EXPECT_TRUE(Login(*provider).starts_with("Failed to deserialize the server response. Error="));
	// The id comes from the games service's player, the token from the exchange.
	EXPECT_EQ(Login(*provider), "ada: t");
	EXPECT_EQ(provider->GetUserAccessToken(), "a");
	// Compared as text, so the order of the keys counts too.
	EXPECT_EQ(server.requests("/exchange").at(0).body,
		R"({"tenant_id":"tarnivo:production","code":"code","provider":"googleplay"})");
	// Logout reports success, yet the provider stays logged in.
	EXPECT_TRUE(provider->Logout() && provider->IsLogged());
	// The games service still answers with success here, so it is the missing exchanger that ends
	// the login, as a problem text.
	EXPECT_EQ(Login(*Make<GooglePlayGamesProvider>(logger, nullptr)), "Missing token exchanger");
}

TEST_F(LoginProvidersTest, TakeTheGoogleUserFromTheToken) {
	signIn->initializes = false;
	const auto absent = Make<GoogleSignInProvider>(logger->Extend());
	// Being enabled says nothing about the bridge; its absence shows up at login.
	EXPECT_TRUE(absent->IsEnabled());
	EXPECT_EQ(Login(*absent), "Bridge not initialized");

	signIn->initializes = signIn->available = true;
	// The flag was false when the first provider was made, so a new one is made after the change.
	const auto provider = Make<GoogleSignInProvider>(logger->Extend());
	EXPECT_EQ(Login(*provider), "Signing in is unavailable on this device");
	// {"sub":"123"}
	signIn->answer = {"abc", "e30.eyJzdWIiOiIxMjMifQ.x", ""};
	std::string second;
	// Left pending on purpose, so that the next call meets a login in progress and is refused at
	// once, without a step.
	provider->Login({}, {});
	provider->Login({}, [&](const std::string& problem) { second = problem; });
	EXPECT_EQ(second, "Login already in progress");
	ASSERT_TRUE(StepUntil([&] { return provider->IsLogged(); }));
	// The id is read from the token's "sub", not from the "abc" in the answer. A token without
	// "sub", used at the end, falls back to "abc".
	EXPECT_EQ(provider->GetUserId(), "123");
	EXPECT_TRUE(provider->Logout());
	// Logout takes effect with the next engine step; until then the user id can still be read.
	EXPECT_EQ(provider->GetUserId(), "123");
	engine.Step(0.1);
	EXPECT_EQ(provider->GetUserId(), "");
	// Nobody is logged in any more, so there is nothing to log out.
	EXPECT_FALSE(provider->Logout());
	// {}
	signIn->answer.token = "e30.e30.x";
	EXPECT_EQ(Login(*provider), "abc: e30.e30.x");
}

TEST_F(LoginProvidersTest, StandInWhereThereIsNoService) {
	DeviceIdProvider device(identification);
	EXPECT_FALSE(device.IsLogged());
	EXPECT_TRUE(Login(device).starts_with(identification->deviceId() + ": "));
	EXPECT_TRUE(device.Logout() && !device.IsLogged());

	UnavailableProvider none(ProviderType::GameCenter, logger->Extend(), "too old");
	EXPECT_EQ(Login(none), "Not available for the current platform");
	EXPECT_TRUE(log.Has(LogKind::Error, "[GameCenter] Not available for the current platform: too old"));
	none.SetAssociated(true);
	// The attempt to mark it as associated is ignored.
	EXPECT_FALSE(none.isAssociated());
	NotAvailableProvider older(logger->Extend());
	EXPECT_EQ(Login(older), "Login not available for the current platform");
	EXPECT_EQ(older.GetProviderName(), "");
	EXPECT_EQ(log.Count(LogKind::Error, "NotAvailableProvider: Not available for the current platform"), 2);
}

TEST_F(LoginProvidersTest, AskAppleOneThingAtATime) {
	// Keeps the receivers instead of answering, so the test decides when a reply comes and can
	// send one twice or too late.
	struct Sdk : IAppleSignInSdk {
		std::function<void(int result, const ISignInWithApple::UserInfo& user)> login;
		std::function<void(UserCredentialState state)> state;
		void Login(std::function<void(int result, const ISignInWithApple::UserInfo& user)> receiver) override {
			login = std::move(receiver);
		}
		void GetCredentialState(const std::string&, std::function<void(UserCredentialState state)> receiver) override {
			state = std::move(receiver);
		}
	};
	const auto sdk = std::make_shared<Sdk>();
	const Replaced<IAppleSignInSdk> replaced(sdk);
	const auto apple = Make<SignInWithApple>();
	Texts heard;
	const auto note = [&](const ISignInWithApple::CallbackArgs& answer) {
		// Either part may be empty, so an entry shows the user or the error. "Canceled" without
		// "ada" shows that the user id is dropped on failure.
		heard.push_back(answer.userInfo.userId + answer.error);
	};
	apple->onLogin().Bind(note);
	apple->onError().Bind(note);
	// The callback is also bound to both events, yet "Canceled" is heard once: a callback given to
	// Login receives the outcome in place of the events.
	apple->Login(note);
	EXPECT_THROW(apple->Login(note), InvalidOperationException);
	sdk->login(0, {.userId = "ada", .error = "Canceled"});
	// The login ended with the previous reply, so this second one is ignored.
	sdk->login(1, {.userId = "late"});
	// Without a callback the outcome goes to onError or onLogin.
	apple->Login();
	sdk->login(0, {.error = "Offline"});
	apple->Login();
	sdk->login(1, {.userId = "ada"});
	EXPECT_EQ(heard, (Texts{"Canceled", "Offline", "ada"}));

	apple->GetCredentialState("ada", note);
	// Disposed while a question is open: the reply that follows must not reach the callback, so
	// the list stays at three.
	apple->Dispose();
	sdk->state(UserCredentialState::Revoked);
	EXPECT_EQ(heard.size(), 3u);
}

TEST_F(LoginProvidersTest, LinkTheGamesServiceWithoutAskingOnce) {
	std::vector<std::string> results;
	PlatformAccountManagerOptions options;
	options.googlePlayGamesOptions = GooglePlayGamesOptions{
		true, [&](const Result<>& result) {
			// Reduces each attempt to "linked" or the message of its exception, so the list also
			// shows how often linking was tried.
			results.push_back(result.IsSuccessful() ? "linked" : Describe(result.exception()).message);
		}};
	AnswerCreation();
	server.Answer("POST", "/accounts:authenticate", {.body = "{}"});
	// Replaces the platform from SetUp, which was built without these options.
	Start(options);
	Authenticate();
	// Linking goes on after authentication has been answered, so its result has to be awaited
	// separately.
	ASSERT_TRUE(StepUntil([&] { return results.size() == 1; }));
	EXPECT_EQ(results[0], "Google Play Games auto association failed");

	games->answer = GamesSignInStatus::Success;
	server.Answer("POST", "/exchange", {.body = R"({"token":"t","accessToken":"a"})"});
	server.Answer(
		"POST", "/providers/googleplay/accounts", {.body = R"({"providers":[{"providerName":"googleplay"}]})"});
	// The account is known this time, and the earlier failure does not stop linking from being
	// tried again.
	Start(options);
	Authenticate();
	ASSERT_TRUE(StepUntil([&] { return results.size() == 2; }));
	EXPECT_EQ(results[1], "linked");
	EXPECT_TRUE(manager->IsAssociated(ProviderType::GooglePlayGames));
}
