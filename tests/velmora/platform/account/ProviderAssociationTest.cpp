#include "velmora/engine/net/Http.h"
#include "velmora/platform/account/AccountFixture.h"
#include "velmora/platform/account/providers/DummyProvider.h"

#include <semaphore>

namespace {

using Texts = std::vector<std::string>;

// A sign-in service of which a test says who is signed in.
struct FakeProvider : ILoginProvider {
	std::string userId = "user";
	std::string loginProblem;
	bool isLogged = false;

	void Login(Success success, Failure failure) override {
		if (!loginProblem.empty()) return Answer(failure, loginProblem);
		isLogged = true;
		Answer(success, {userId, "t&k+n"});
	}
	bool Logout() override {
		isLogged = false;
		return true;
	}
	bool IsLogged() const override { return isLogged; }
	std::string GetUserId() const override { return userId; }
	std::string GetUserToken() const override { return "t&k+n"; }
	std::string GetProviderName() const override { return "facebook"; }
};

class ProviderAssociationTest : public AccountFixture {
protected:
	static constexpr const char* otherId = "99999999-2222-3333-4444-555555555555";
	std::shared_ptr<FakeProvider> provider = std::make_shared<FakeProvider>();
	std::shared_ptr<LoginController> controller;
	std::string id;

	void SetUp() override {
		AccountFixture::SetUp();
		controller = Make<LoginController>(networking, identification, logger);
		controller->providers().Set(ProviderType::Facebook, provider);
		const auto storage = std::make_shared<AccountManagerStorage>(logger->Extend(), *telemetry,
			std::make_shared<JsonSerializer>(), std::make_shared<FileSystem>(), folder.path());
		manager = Make<PlatformAccountManager>(networking, identification, std::make_shared<FakeDeviceInfo>(),
			*telemetry, logger->Extend(), facebook, tracking, storage, controller);
		networking->HookToAccountManager(*manager);
		identification->HookToAccountManager(*manager);
		manager->EnableAnalytics(std::make_shared<AccountManagerAnalytics>(identification, analytics));
		id = playerId();
	}
	void AnswerLinked(const char* method, const std::string& accountId, const std::string& providers) {
		server.Answer(method, "/providers/facebook/accounts",
			{.body = R"({"account":)" + AccountJson(accountId, "linked-token") + R"(,"providers":[)" + providers +
					"]}"});
	}
	static std::string User(const std::string& name, const std::string& userId = "user") {
		return R"({"providerName":")" + name + R"(","providerUserId":")" + userId + R"("})";
	}

	std::optional<AccountAssociationError> Associate() {
		std::optional<AccountAssociationError> error;
		bool isAnswered = false;
		manager->AssociateAccountWithProvider(
			ProviderType::Facebook, [&] { isAnswered = true; },
			[&](const AccountAssociationError& given) {
				error = given;
				isAnswered = true;
			});
		EXPECT_TRUE(StepUntil([&] { return isAnswered; }));
		return error;
	}
	std::optional<AccountRecoveryError> Recover() {
		std::optional<AccountRecoveryError> error;
		bool isAnswered = false;
		manager->RecoverAccountFromProvider(
			ProviderType::Facebook, [&](const std::shared_ptr<IPlatformPlayer>&) { isAnswered = true; },
			[&](const AccountRecoveryError& given) {
				error = given;
				isAnswered = true;
			});
		EXPECT_TRUE(StepUntil([&] { return isAnswered; }));
		return error;
	}
	std::string LastChange(const char* parameter) const { return analytics->events.back().parameters.At(parameter); }
};

} // namespace

TEST_F(ProviderAssociationTest, NeedsAnAccountFirst) {
	EXPECT_EQ(Associate()->errorType, AccountAssociationErrorType::InternalError);
	EXPECT_EQ(Recover()->errorType, AccountRecoveryErrorType::InternalError);
	Texts problems;
	manager->LoadAssociatedProviders(
		{}, [&](const ProviderAssociationLoadError& error) { problems.push_back(error.message); });
	manager->DisassociateAccountFromProvider(ProviderType::Facebook, {},
		[&](const AccountDisassociationError& error) { problems.push_back(error.message); });
	EXPECT_EQ(problems.size(), 2u);
	EXPECT_EQ(Counted("provider_association_failures"), Texts{"provider=facebook error_code=1101"});
	EXPECT_EQ(Counted("authentication.account_switch_failures"), Texts{"status_code=1001 source=AccountRecovery"});
	EXPECT_TRUE(server.requests().empty());
}

TEST_F(ProviderAssociationTest, LinksAUserWithoutAnAccountToThePresentOne) {
	AnswerCreation();
	Authenticate();
	// A success that tells nothing is none: the user would be signed out again.
	server.Answer("POST", "/providers/facebook/accounts", {});
	AnswerLinked("POST", id, User("Facebook"));
	EXPECT_EQ(Associate()->errorType, AccountAssociationErrorType::InternalError);
	EXPECT_TRUE(provider->isLogged);
	EXPECT_FALSE(Associate());
	EXPECT_TRUE(manager->IsAssociated(ProviderType::Facebook));
	const TestRequest lookUp = server.requests("/providers/facebook/accounts").at(0);
	EXPECT_EQ(lookUp.Parameter("providerUserToken"), "t&k+n");
	EXPECT_EQ(lookUp.Parameter("tenantId"), "tarnivo:production");
	const JsonValue link = JsonValue::Parse(server.requests("/providers/facebook/accounts").at(1).body);
	EXPECT_EQ(link["accountId"].AsText(), id);
	EXPECT_EQ(link["providerUserToken"].AsText(), "t&k+n");
	EXPECT_EQ(analytics->events.back().id, "ChangeAccountId");
	EXPECT_EQ(LastChange("isNewAccountCreation"), "true");
	EXPECT_FALSE(LastChange("sessionLengthInSeconds").contains('.'));
	EXPECT_EQ(Counted("associated_providers"), Texts{"provider=facebook"});

	AnswerLinked("GET", id, User("facebook") + "," + User("unheard-of") + "," + User("googleplay"));
	EXPECT_FALSE(Associate());
	EXPECT_EQ(LastChange("isNewAccountCreation"), "false");
	EXPECT_TRUE(log.Has(LogKind::Error, "Provider \"unheard-of\" could not be parsed."));
}

TEST_F(ProviderAssociationTest, ASignInUnderWayDoesNotUndoAChangeOfTheAccount) {
	AnswerCreation();
	Authenticate();
	AnswerLinked("GET", otherId, User("facebook"));
	server.Answer("GET", "/accounts/" + id + "/providers", {.body = "{}"});
	server.Answer("GET", "/accounts/" + id, {.body = R"({"account":)" + AccountJson(id) + "}"});
	const auto changed = std::make_shared<std::binary_semaphore>(0);
	server.AnswerBy("POST", "/accounts:authenticate", [changed](const TestRequest&) {
		changed->try_acquire_for(std::chrono::seconds(20));
		return TestAnswer{.body = "{}"};
	});
	int ended = 0;
	const auto end = [&ended](const auto&) { ++ended; };
	for (const std::string& next : {std::string(otherId), id}) {
		manager->Authenticate(end, {});
		next == id ? manager->SwitchAccount(id, "secret", end)
				   : manager->RecoverAccountFromProvider(ProviderType::Facebook, end, {});
		// The response to a later request comes after those of the change.
		const auto later = GetHttp(server.url("/later"));
		ASSERT_TRUE(StepUntil([&] { return later.isEnded(); }));
		changed->release();
		ASSERT_TRUE(StepUntil([&] { return ended == 2; }));
		EXPECT_EQ(playerId(), next);
		ended = 0;
	}
}

TEST_F(ProviderAssociationTest, RefusesAUserOfAnotherAccountAndThenRecoversIt) {
	AnswerCreation();
	Authenticate();
	AnswerLinked("GET", otherId, User("facebook"));
	server.Answer("GET", "/accounts/" + id + "/providers", {.body = "{}"});
	const auto error = Associate();
	EXPECT_EQ(error->errorType, AccountAssociationErrorType::ProviderAlreadyAssociatedWithAnotherAccount);
	EXPECT_EQ(error->alreadyAssociatedAccountId, otherId);
	EXPECT_EQ(playerId(), id);
	EXPECT_EQ(Counted("provider_association_failures"), Texts{"provider=facebook error_code=1103"});

	EXPECT_FALSE(Recover());
	EXPECT_EQ(playerId(), otherId);
	EXPECT_EQ(identification->player()->authenticationToken(), "linked-token");
	EXPECT_TRUE(manager->IsAssociated(ProviderType::Facebook));
	EXPECT_TRUE(Files::Exists(AccountFile(id)));
	EXPECT_TRUE(Files::Exists(AccountFile(otherId)));
	ASSERT_TRUE(StepUntil([&] { return !analytics->events.empty(); }));
	// The old account was linked to nothing, and proved itself when it was asked about.
	EXPECT_EQ(LastChange("isEphemeralAccountIdDiscard"), "true");
	EXPECT_EQ(server.requests("/accounts/" + id + "/providers").at(0).Header("Velmora-Platform-Player-Id"), id);
	EXPECT_EQ(Counted("authentication.accounts_switched"), Texts{"source=AccountRecovery"});
}

TEST_F(ProviderAssociationTest, TellsWhyNothingWasRecovered) {
	AnswerCreation();
	Authenticate();
	EXPECT_EQ(Recover()->errorType, AccountRecoveryErrorType::NoAccountFound);
	server.Answer("GET", "/providers/facebook/accounts", {.body = R"({"providers":[]})"});
	server.Answer("GET", "/providers/facebook/accounts", {.status = 404, .body = "<html>Welcome to our hotel</html>"});
	EXPECT_EQ(Recover()->errorType, AccountRecoveryErrorType::InternalError);
	EXPECT_EQ(Recover()->errorType, AccountRecoveryErrorType::InternalError) << "the service has said nothing";
	provider->loginProblem = "Canceled";
	const auto refused = Recover();
	EXPECT_EQ(refused->errorType, AccountRecoveryErrorType::LoginWithProviderFailed);
	EXPECT_EQ(refused->message, "Facebook: Failed to log in. Canceled");
	EXPECT_EQ(Counted("account_recovery_failures"),
		(Texts{"provider=facebook error_code=1003", "provider=facebook error_code=1001",
			"provider=facebook error_code=1001", "provider=facebook error_code=400"}));
	EXPECT_EQ(playerId(), id);
}

TEST_F(ProviderAssociationTest, ALateListUndoesNoLink) {
	AnswerCreation();
	Authenticate();
	const std::string list = "/accounts/" + id + "/providers";
	server.Answer("GET", list, {.body = R"({"providers":[]})", .delay = 0.3});
	server.Answer("GET", list, {.body = R"({"providers":[)" + User("facebook") + "]}"});
	AnswerLinked("POST", id, User("facebook"));
	std::optional<std::size_t> listed;
	manager->LoadAssociatedProviders([&](const auto& providers) { listed = providers.size(); }, {});
	ASSERT_TRUE(StepUntil([&] { return !server.requests(list).empty(); }));
	EXPECT_FALSE(Associate());
	ASSERT_TRUE(StepUntil([&] { return listed.has_value(); }));
	EXPECT_EQ(listed, 1u);
	EXPECT_TRUE(manager->IsAssociated(ProviderType::Facebook));
	EXPECT_TRUE(provider->isLogged);
}

TEST_F(ProviderAssociationTest, UnlinksAndSignsOut) {
	AnswerCreation();
	Authenticate();
	provider->isLogged = true;
	provider->SetAssociated(true);
	Texts answers;
	const auto unlink = [&] {
		const std::size_t count = answers.size();
		manager->DisassociateAccountFromProvider(
			ProviderType::Facebook, [&] { answers.push_back("unlinked"); },
			[&](const AccountDisassociationError& error) { answers.push_back(error.message); });
		EXPECT_TRUE(StepUntil([&] { return answers.size() > count; }));
	};
	unlink();
	EXPECT_TRUE(manager->IsAssociated(ProviderType::Facebook));
	AnswerLinked("PUT", id, "");
	unlink();
	EXPECT_FALSE(manager->IsAssociated(ProviderType::Facebook) || manager->IsLogged(ProviderType::Facebook));
	EXPECT_FALSE(answers[0].contains("(404)"));
	EXPECT_EQ(answers[1], "unlinked");
}

TEST_F(ProviderAssociationTest, FollowsTheProvidersOfTheCurrentAccount) {
	provider->isLogged = true;
	controller->UpdateProvidersState({});
	EXPECT_TRUE(provider->isLogged);
	controller->UpdateProvidersState({{ProviderType::Facebook, "stranger"}, {ProviderType::Facebook, "user"}});
	EXPECT_TRUE(provider->isLogged && provider->isAssociated());
	controller->UpdateProvidersState({{ProviderType::Facebook, "stranger"}});
	EXPECT_TRUE(!provider->isLogged && provider->isAssociated());
	provider->isLogged = true;
	controller->UpdateProvidersState({{ProviderType::GooglePlayGames, "user"}});
	EXPECT_FALSE(provider->isLogged || provider->isAssociated());
}

TEST_F(ProviderAssociationTest, RefusesWhatNoProviderCanDo) {
	provider->isLogged = false;
	Texts problems;
	const auto note = [&](const PlatformAccountError& error) {
		EXPECT_EQ(error.code, 400);
		problems.push_back(error.message);
	};
	controller->providers().Set(ProviderType::GooglePlayGames, provider);
	controller->Login(ProviderType::DeviceId, {}, note);
	controller->GetAccount(ProviderType::Facebook, {}, note);
	provider->isLogged = true;
	controller->GetAccount(ProviderType::GooglePlayGames, {}, note);
	Start();
	manager->LoginWithProvider(ProviderType::GameCenter, {}, note);
	EXPECT_EQ(problems,
		(Texts{"Unable to retrieve provider. ", "Facebook: User not logged in.",
			"GooglePlayGames: missing access token", "GameCenter not available for current platform."}));
	EXPECT_TRUE(server.requests().empty());
}

TEST_F(ProviderAssociationTest, TheDummyUserOfAnotherAccountSurvivesTheSwitch) {
	const auto fileOf = [this](const char* name) {
		return std::make_shared<FilePersistency>(Files::Join(folder.path(), name), std::make_shared<JsonSerializer>());
	};
	fileOf("old.json")->Write(PlayerInfoFromProvider{"old@mail", "t"});
	fileOf("new.json")->Write(PlayerInfoFromProvider{"new@mail", "t"});
	const auto dummy = Make<DummyProvider>(fileOf("old.json"));
	dummy->SetAssociated(true);
	controller->providers().Set(ProviderType::Dummy, dummy);
	controller->UpdateProviderStorage({fileOf("new.json"), nullptr});
	controller->UpdateProvidersState({});
	EXPECT_EQ(dummy->GetUserId(), "new@mail");
	EXPECT_TRUE(fileOf("new.json")->Read<PlayerInfoFromProvider>());
	EXPECT_TRUE(dummy->Logout() && dummy->Logout());
	EXPECT_FALSE(fileOf("new.json")->Read<PlayerInfoFromProvider>());
	EXPECT_EQ(dummy->GetUserId(), "");
}
