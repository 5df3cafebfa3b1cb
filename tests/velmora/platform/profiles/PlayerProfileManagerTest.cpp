#include "velmora/platform/profiles/PlayerProfileManager.h"
#include "kit/OnlineFixture.h"
#include "services/DocumentService.h"
#include "velmora/platform/profiles/PlayerProfile.h"

namespace {

class PlayerProfileManagerTest : public OnlineFixture {
protected:
	PlayerProfileManagerTest() {
		ada->SetName("Ada");
		ada->SetMetadata({{"avatar_id", "fox"}});
	}

	// Both give the error's code, or 200.
	int Publish() {
		return CodeOf([this](auto success, auto error) { manager().PublishPlayerProfile(ada, success, error); });
	}
	int FetchOwn() {
		return CodeOf([this](auto success, auto error) { manager().FetchPlayerProfile(success, error); });
	}
	template<class Operation>
	int CodeOf(Operation operation) {
		std::optional<int> code;
		operation([&](const auto&) { code = 200; }, [&](const PlayerProfileError& error) { code = error.errorCode; });
		WaitFor([&] { return code.has_value(); });
		return *code;
	}
	IPlayerProfileManager& manager() { return *platform->playerProfileManager; }

	const std::shared_ptr<PlayerProfile> ada = std::make_shared<PlayerProfile>();
};

} // namespace

TEST_F(PlayerProfileManagerTest, NothingChangesBeforeSignIn) {
	Build();
	EXPECT_EQ(Publish(), 400);
	EXPECT_EQ(FetchOwn(), 400);
	EXPECT_EQ(ada->accountId(), "");
	EXPECT_FALSE(manager().playerProfile());
}

TEST_F(PlayerProfileManagerTest, TheOwnProfileIsKnownAfterARestartAndCompletedByAFetch) {
	SignIn();
	EXPECT_EQ(FetchOwn(), 404);
	EXPECT_EQ(Publish(), 200);
	EXPECT_EQ(JsonValue::Parse(services.requests("/public-documents").at(0).body)["document"].Write(),
		R"({"Name":"Ada","AccountID":")" + accountId() +
			R"(","Region":null,"PictureURL":null,"Metadata":{"avatar_id":"fox"}})");

	SignIn();
	EXPECT_EQ(manager().playerProfile()->name(), "Ada");
	EXPECT_EQ(manager().playerProfile()->accountId(), accountId());
	EXPECT_TRUE(manager().playerProfile()->metadata().empty());
	EXPECT_EQ(FetchOwn(), 200);
	EXPECT_EQ(manager().playerProfile()->metadata().At("avatar_id"), "fox");
}

TEST_F(PlayerProfileManagerTest, AFailedPublishKeepsTheLocalCopy) {
	SignIn();
	services.Inject({FaultKind::Error, "/public-documents"});
	EXPECT_EQ(Publish(), 500);
	EXPECT_EQ(Build()->playerProfileManager->playerProfile()->name(), "Ada");
}

TEST_F(PlayerProfileManagerTest, ALateProfileReplacesNoNewerOne) {
	SignIn();
	EXPECT_EQ(Publish(), 200);
	services.Inject({.kind = FaultKind::Slow, .path = "/get-public-documents", .count = 1, .delay = 0.3});
	std::string fetched;
	manager().FetchPlayerProfile([&](const auto& profile) { fetched = profile->name(); }, {});
	WaitFor([this] { return !services.requests("/get-public-documents").empty(); });
	ada->SetName("Ada Lovelace");
	EXPECT_EQ(Publish(), 200);
	WaitFor([&] { return !fetched.empty(); });
	EXPECT_EQ(fetched, "Ada Lovelace");
	EXPECT_EQ(manager().playerProfile()->name(), "Ada Lovelace");
}

TEST_F(PlayerProfileManagerTest, MissingAndUnreadableProfilesAreLeftOut) {
	const auto store = [this](const char* id, const char* json) {
		services.Get<DocumentService>()->Store(
			DocumentService::Visibility::Public, id, PlayerProfileManager::DocumentId, JsonValue::Parse(json));
	};
	store("bo", R"({"name":"Bo","Metadata":null,"Published":true})");
	store("broken", R"({"Metadata":[1]})");
	SignIn();
	std::optional<IPlayerProfileManager::Profiles> profiles;
	manager().FetchPublicPlayerProfiles({"nobody", "broken", "bo"}, [&](const auto& found) { profiles = found; }, {});
	WaitFor([&] { return profiles.has_value(); });
	ASSERT_EQ(profiles->size(), 1u);
	EXPECT_EQ(profiles->At("bo")->name(), "Bo");
}
