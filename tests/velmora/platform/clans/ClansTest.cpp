#include "kit/OnlineFixture.h"
#include "velmora/engine/device/Files.h"
#include "velmora/engine/device/Folders.h"
#include "velmora/platform/analytics/AnalyticsOptions.h"
#include "velmora/platform/clans/ClanErrors.h"
#include "velmora/platform/clans/ClansCenter.h"

using enum ClanErrorType;

namespace {

struct EventLog : IAnalyticsLogger {
	void LogEvent(const std::string& id, const AnalyticsParameters& parameters, bool) override {
		events[id] = parameters;
	}
	std::map<std::string, AnalyticsParameters> events;
};

bool ValueOf() { return true; }
const auto& ValueOf(const auto& value) { return value; }

class ClansTest : public OnlineFixture {
protected:
	// Hands the device to one of two players.
	ClansCenter& As(const std::string& player) {
		Build(Builder()
				.WithCustomStoragePath(Files::Join(Folders::Current().persistent, player))
				.WithPlayer(player)
				.WithAnalytics(AnalyticsOptions{{analytics}})
				.WithClans({}));
		WaitFor([this] { return platform->clans->isInitialized(); });
		return static_cast<ClansCenter&>(*platform->clans);
	}
	// Runs an operation to its end. Gives its result, and leaves its error in `error`.
	template<class T = bool, class Operation, class... Arguments>
	T Do(Operation operation, const Arguments&... arguments) {
		std::optional<T> result;
		error.reset();
		(*platform->clans.*operation)(
			arguments..., [&](const auto&... value) { result = ValueOf(value...); },
			[&](const ClanError& failure) { error = failure.error; });
		WaitFor([&] { return result || error; });
		return result.value_or(T());
	}

	const std::string ann = "aaaaaaaa-0000-4000-8000-000000000001";
	const std::string bob = "bbbbbbbb-0000-4000-8000-000000000002";
	std::shared_ptr<EventLog> analytics = std::make_shared<EventLog>();
	std::optional<ClanErrorType> error;
};

TEST_F(ClansTest, AClanGoesThroughItsWholeLife) {
	As(ann);
	Clan clan = Do<Clan>(&IClansCenter::CreateClan,
		ClanBuilder("Owls & Co").WithPrivacySettings(PrivacySettings::Private).WithRegion("BR").Build());
	EXPECT_EQ(clan.maxMembers, 30);

	As(bob);
	EXPECT_EQ(Do<std::vector<ClanSummary>>(&IClansCenter::SearchClans, ClanQuery{"s & C"}).at(0).clanID, clan.id);
	const auto recommended =
		Do<std::vector<ClanSummary>>(&IClansCenter::GetClanRecommendation, ClanRecommendationFilter()).at(0);
	EXPECT_EQ(services.requests("/clans/games").at(0).body, R"({"clanMaxPlayers":30,"size":20})");
	EXPECT_EQ(recommended.region, "BR");
	EXPECT_FALSE(recommended.description);
	EXPECT_EQ(Do<JoinClanResult>(&IClansCenter::JoinClan, clan.id, "member", "Hoot"), JoinClanResult::PendingApproval);
	EXPECT_EQ(Do<std::vector<ClanMembershipRequest>>(&IClansCenter::GetPlayerMembershipRequests, bob).size(), 1u);
	EXPECT_FALSE(Do(&IClansCenter::ApproveMembership, clan.id, bob));
	EXPECT_EQ(error, Forbidden);

	EXPECT_TRUE(As(ann).cache().IsOwner(clan.id));
	EXPECT_EQ(Do<std::vector<ClanMembership>>(&IClansCenter::GetPlayerMemberships, ann).at(0).clanID, clan.id);
	EXPECT_EQ(Do<std::vector<ClanMembershipRequest>>(&IClansCenter::GetClanMembershipRequests, clan.id).at(0).message,
		"Hoot");
	EXPECT_TRUE(Do(&IClansCenter::ApproveMembership, clan.id, bob));
	Do(&IClansCenter::DenyMembership, clan.id, bob);
	EXPECT_EQ(error, AlreadyProcessed);
	Do(&IClansCenter::DemoteMember, clan.id, bob);
	EXPECT_EQ(error, MinLevelReached);
	EXPECT_THAT(ToJson(analytics->events.at("Clans:MemberDemotedFailed")),
		testing::EndsWith(
			R"("previousLevel":"","error":"Error MinLevelReached: Cannot demote member that is already level 1","placement":""})"));
	EXPECT_TRUE(Do(&IClansCenter::PromoteMember, clan.id, bob));
	clan.privacySettings = PrivacySettings::Public;
	EXPECT_TRUE(Do(&IClansCenter::UpdateClan, clan));
	const Clan fetched = Do<Clan>(&IClansCenter::GetClanById, clan.id);
	EXPECT_EQ(fetched.privacySettings, PrivacySettings::Public);
	EXPECT_EQ(fetched.roster.at(0).membershipLevelTitle, "Owner");
	EXPECT_EQ(fetched.roster.at(1).membershipLevel, 2);

	EXPECT_TRUE(Do(&IClansCenter::TransferOwnership, clan.id, bob));
	EXPECT_EQ(
		Do<std::vector<ClanMembership>>(&IClansCenter::GetPlayerMemberships, ann).at(0).membershipLevel, "coleader");
	EXPECT_TRUE(Do(&IClansCenter::LeaveClan, clan.id));
	As(bob);
	EXPECT_EQ(analytics->events.at("Clans:PlayerSyncSucceeded").At("clanNames"), "Owls & Co");
	Do(&IClansCenter::RemoveMember, clan.id, ann);
	EXPECT_EQ(error, MembershipNotFound);
	EXPECT_TRUE(Do(&IClansCenter::LeaveClan, clan.id));
	Do<Clan>(&IClansCenter::GetClanById, clan.id);
	EXPECT_EQ(error, ClanNotFound);
	Do<Clan>(&IClansCenter::GetClanById, "..");
	EXPECT_EQ(error, Forbidden);
}

TEST_F(ClansTest, ALostResponseIsNoFailure) {
	const auto loseOne = [this] { services.Inject({FaultKind::Cut, "/games", "POST", 1}); };
	As(ann);
	loseOne();
	const Clan clan = Do<Clan>(&IClansCenter::CreateClan, ClanBuilder("Owls").Build());
	ASSERT_EQ(error, std::nullopt);

	As(bob);
	loseOne();
	services.Inject({.kind = FaultKind::Error, .method = "POST", .count = 1, .status = 409}); // bob took the last place
	EXPECT_EQ(Do<JoinClanResult>(&IClansCenter::JoinClan, clan.id, "member", ""), JoinClanResult::Approved);
	EXPECT_EQ(error, std::nullopt);
	loseOne();
	EXPECT_TRUE(Do(&IClansCenter::LeaveClan, clan.id));
	Do<JoinClanResult>(&IClansCenter::JoinClan, clan.id, "member", "");

	As(ann);
	loseOne();
	EXPECT_TRUE(Do(&IClansCenter::TransferOwnership, clan.id, bob));
	As(bob);
	loseOne();
	EXPECT_TRUE(Do(&IClansCenter::LeaveClan, clan.id));
	EXPECT_TRUE(As(ann).cache().IsOwner(clan.id));
}

TEST_F(ClansTest, WhatOneCallHasLeftOpenTheNextOneKnows) {
	As(ann);
	const Clan clan = Do<Clan>(&IClansCenter::CreateClan, ClanBuilder("Owls").Build());
	As(bob);
	Do<JoinClanResult>(&IClansCenter::JoinClan, clan.id, "member", "");
	for (const std::string& player : {bob, ann}) {
		As(player);
		services.Inject({FaultKind::Cut, "/games", "POST", 1});
		services.Inject({.kind = FaultKind::Error, .method = "POST", .count = 1, .status = 429});
		EXPECT_FALSE(Do(&IClansCenter::LeaveClan, clan.id));
		EXPECT_TRUE(Do(&IClansCenter::LeaveClan, clan.id)) << player;
	}
}

TEST(ClanErrorsTest, FollowTheStatusAndTheWordsOfTheReason) {
	const std::tuple<int, const char*, const char*> cases[] = {
		{404, R"({"reason":"CLAN WAS NOT FOUND"})", "ClanNotFound: CLAN WAS NOT FOUND"},
		{500, R"({"reason":"text index required"})", "AppNotFound: text index required"},
		{503, R"({"reason":"text index required"})", "ServerError: text index required"},
		{400, "", "InvalidInputData: Unknown reason"}, {502, "<html>", "ServerError: Unknown reason"},
		{502, "[1]", "ServerError: Unknown reason"}, {401, "", "Forbidden: Unauthorized request to Clans service"},
		{0, "", "ServerError: ConnectionError"}};
	for (const auto& [status, body, text] : cases)
		EXPECT_EQ(ConvertResponseErrorToClansError({{body, status, NetworkResponseError{"ConnectionError"}}, {}, {}})
					  .ToText(),
			text);
}

} // namespace
