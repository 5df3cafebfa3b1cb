#include "kit/OnlineFixture.h"
#include "services/AccountService.h"
#include "services/DocumentService.h"
#include "velmora/platform/cloudsave/IPlatformCloudSaveInternal.h"
#include "velmora/platform/device/IPlatformIdentification.h"

#include <thread>

namespace {

// Everything that one call reported.
struct Outcomes {
	std::vector<JsonValue> successes;
	std::vector<CloudSaveError> errors;

	std::size_t count() const { return successes.size() + errors.size(); }
};

class CloudSaveTest : public OnlineFixture {
protected:
	void StartFetch(const std::string& id = "SaveData") {
		platform->cloudSave->FetchDocument(
			id, [this](const auto& document) { outcomes.successes.push_back(ToJsonValue(document)); },
			[this](const auto& error) { outcomes.errors.push_back(error); });
	}
	void StartPublish(JsonValue document, const std::string& id = "SaveData") {
		platform->cloudSave->PublishDocument(
			id, document, [this](const auto& response) { outcomes.successes.push_back(ToJsonValue(response)); },
			[this](const auto& error) { outcomes.errors.push_back(error); });
	}
	Outcomes Finish() {
		WaitFor([this] { return outcomes.count() > 0; });
		engine.Step(100);
		EXPECT_EQ(outcomes.count(), 1u);
		return std::exchange(outcomes, {});
	}

	Outcomes outcomes;
};

} // namespace

TEST_F(CloudSaveTest, FailsInsideTheCallBeforeSignIn) {
	Build();
	StartFetch();
	platform->cloudSave->FetchDocument("SaveData", {}, {});
	EXPECT_EQ(outcomes.errors.at(0).errorCode, 400);
	EXPECT_TRUE(services.requests("/documents").empty());
}

TEST_F(CloudSaveTest, ADocumentPublishedFromAWorkerComesBack) {
	SignIn();
	StartFetch();
	const CloudSaveError missing = Finish().errors.at(0);
	EXPECT_EQ(missing.errorCode, 404);
	EXPECT_TRUE(missing.errorMessage.ends_with(" (404)"));

	std::thread([this] { StartPublish(7); }).join();
	const JsonValue published = Finish().successes.at(0);
	EXPECT_EQ(services.requests("/documents/SaveData").back().body,
		Format(R"({{"tenant_id":"project:production","account_id":"{0}","device_id":"{1}","document":7}})", accountId(),
			platform->identification->deviceId()));

	StartFetch();
	const JsonValue fetched = Finish().successes.at(0);
	EXPECT_EQ(fetched["data"], 7);
	EXPECT_EQ(services.requests("/documents/SaveData").back().Header("Cache-Control"), "no-cache");
	EXPECT_EQ(fetched["timestampMilli"], published["timestampMilli"]);
}

TEST_F(CloudSaveTest, AnotherDeviceReadsTheDocumentOnlyWithTheAccountsToken) {
	SignIn();
	StartPublish("progress");
	Finish();
	const std::string account = accountId();

	SignIn(Builder().WithCustomStoragePath(folder.path() + "/tablet"));
	StartFetch();
	EXPECT_EQ(Finish().errors.at(0).errorCode, 404);

	const auto switchWith = [&](const std::string& token) {
		std::optional<PlatformAuthenticationResult> result;
		dynamic_cast<IPlatformAccountManagerInternal&>(*platform->account)
			.SwitchAccount(account, token, [&](const auto& each) { result = each; });
		WaitFor([&] { return result.has_value(); });
		return result->error ? result->error->code : 200;
	};
	EXPECT_EQ(switchWith("guessed"), 401);
	const std::string token = services.Get<AccountService>()->IssueToken(account);
	EXPECT_EQ(switchWith(token), 200);
	StartFetch();
	EXPECT_EQ(Finish().successes.at(0)["data"], "progress");
}

TEST_F(CloudSaveTest, EveryFaultEndsInOneError) {
	SignIn();
	for (const FaultKind kind : {FaultKind::Error, FaultKind::Cut, FaultKind::Garbage, FaultKind::Down}) {
		SCOPED_TRACE(NameOf(kind));
		services.Inject({kind});
		StartPublish(1);
		EXPECT_EQ(Finish().errors.size(), 1u);
		StartFetch();
		const Outcomes fetch = Finish();
		ASSERT_EQ(fetch.errors.size(), 1u);
		if (kind == FaultKind::Garbage) EXPECT_EQ(fetch.errors[0].errorCode, 500);
		services.ClearFaults();
	}
}

// Sent again after a sleep, it would replace what another device has published meanwhile.
TEST_F(CloudSaveTest, ADocumentIsSentOnlyOnce) {
	SignIn();
	services.Inject({FaultKind::Error});
	StartPublish(1);
	EXPECT_EQ(Finish().errors.size(), 1u);
	EXPECT_EQ(services.requests("/documents").size(), 1u);
}

TEST_F(CloudSaveTest, TheLaterOfTwoDocumentsStays) {
	SignIn();
	using enum DocumentService::Visibility;
	auto& cloudSave = dynamic_cast<IPlatformCloudSaveInternal&>(*platform->cloudSave);
	int published = 0;
	const auto count = [&](const auto&) { ++published; };
	for (int i = 1; i <= 40; ++i) {
		cloudSave.PublishDocument("save", i, count, {});
		cloudSave.PublishPublicDocument("profile", i, count, {});
	}
	WaitFor([&] { return published == 80; });
	for (const auto& [visibility, id] : {std::pair{Private, "save"}, {Public, "profile"}})
		EXPECT_EQ(services.Get<DocumentService>()->Find(visibility, accountId(), id)->data, 40);
}

TEST_F(CloudSaveTest, OnlyTheServiceItselfSaysThatThereIsNoDocument) {
	SignIn();
	services.Inject({.kind = FaultKind::Error, .status = 404, .body = "\n<html><body>Not here</body></html>"});
	StartFetch();
	EXPECT_EQ(Finish().errors.at(0).errorCode, 502);
}

TEST_F(CloudSaveTest, AnIdCannotChangeTheRoute) {
	SignIn();
	StartPublish(1, "a/b?c:d e");
	EXPECT_EQ(Finish().successes.at(0)["documentId"], "a/b?c:d e");
	StartPublish(1, "..");
	EXPECT_EQ(Finish().errors.at(0).errorCode, 400);
	ASSERT_EQ(services.requests("/documents").size(), 1u);
	EXPECT_EQ(services.requests("/documents")[0].path, "/documents/a%2Fb%3Fc:d%20e");
}
