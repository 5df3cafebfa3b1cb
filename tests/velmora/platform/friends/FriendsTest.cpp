#include "kit/OnlineFixture.h"
#include "kit/TestDevice.h"
#include "velmora/engine/device/Files.h"
#include "velmora/engine/device/Folders.h"
#include "velmora/engine/phone/desktop/DesktopLinks.h"
#include "velmora/platform/core/Failures.h"
#include "velmora/platform/deeplinks/IDeepLinkService.h"
#include "velmora/platform/friends/IFriendsService.h"

namespace {

class FriendsTest : public OnlineFixture {
protected:
	// Hands the device to one of two players. Requests wait for the authentication by themselves.
	IFriendsService& As(const std::string& player) {
		const FriendsOptions options{[this](const auto& result) { claimed = result; }};
		return *Build(Builder()
						  .WithCustomStoragePath(Files::Join(Folders::Current().persistent, player))
						  .WithPlayer(player)
						  .WithDeepLink()
						  .WithFriends(options))
					->friends;
	}
	Relationships Of(const std::string& player) { return Await(As(player).ListAllRelationships()).value().items; }

	const std::string ann = "aaaaaaaa-0000-4000-8000-000000000001";
	const std::string bob = "bbbbbbbb-0000-4000-8000-000000000002";
	std::optional<Result<FriendshipStarted>> claimed;
	TestDevice device;
};

TEST_F(FriendsTest, AFriendshipGoesThroughItsWholeLife) {
	EXPECT_TRUE(Await(As(ann).CreateRelationshipInvite(bob)).IsSuccessful());
	EXPECT_EQ(Of(ann).outgoing.at(0).accountId, bob);
	EXPECT_EQ(Of(bob).incoming.at(0).accountId, ann);
	EXPECT_TRUE(Await(As(bob).RejectRelationshipInvite(ann)).IsSuccessful());
	EXPECT_EQ(MessageOfFailure(Await(As(ann).CancelRelationshipInvite(bob)).exception()), "precondition failed");

	Await(As(ann).CreateRelationshipInvite(bob));
	EXPECT_TRUE(Await(As(bob).AcceptRelationshipInvite(ann)).value().isFirstTime);
	EXPECT_GT(Of(ann).friends.at(0).since, DateTime::UnixEpoch);
	EXPECT_THAT(Await(As(ann).ListAllRelationships()).ToText(), testing::HasSubstr(R"("accountId":")" + bob));
	EXPECT_TRUE(Await(As(ann).DestroyFriendRelationship(bob)).IsSuccessful());
	EXPECT_TRUE(Of(bob).friends.empty());

	Await(As(bob).CreateBlockRelationship(ann));
	EXPECT_EQ(Of(bob).blocks.at(0).accountId, ann);
	EXPECT_FALSE(Await(As(ann).CreateRelationshipInvite(bob)).IsSuccessful());
	EXPECT_TRUE(Await(As(bob).DestroyBlockRelationship(ann)).IsSuccessful());

	Await(As(bob).ListAllRelationships("a&b=c"));
	EXPECT_EQ(services.requests("/api/v1/relationships").back().Parameter("cursor"), "a&b=c");
}

TEST_F(FriendsTest, ALostResponseIsNoFailure) {
	services.Inject({FaultKind::Cut, "/api/v1/invites/create", "POST", 1});
	EXPECT_TRUE(Await(As(ann).CreateRelationshipInvite(bob)).IsSuccessful());
	services.Inject({FaultKind::Cut, "/api/v1/invites/accept", "POST", 1});
	const auto accepted = Await(As(bob).AcceptRelationshipInvite(ann)).value();
	EXPECT_TRUE(accepted.isFirstTime && accepted.isUncertain);
	EXPECT_EQ(Of(bob).friends.at(0).accountId, ann);
}

TEST_F(FriendsTest, WhatOneCallHasLeftOpenTheNextOneKnows) {
	Await(As(ann).CreateRelationshipInvite(bob));
	auto& friends = As(bob);
	services.Inject({FaultKind::Cut, "/api/v1/invites/accept", "POST", 1});
	services.Inject({.kind = FaultKind::Error, .path = "/api/v1/invites/accept", .count = 1, .status = 429});
	EXPECT_FALSE(Await(friends.AcceptRelationshipInvite(ann)).IsSuccessful());
	const auto accepted = Await(friends.AcceptRelationshipInvite(ann)).value();
	EXPECT_TRUE(accepted.isFirstTime && accepted.isUncertain);
}

TEST_F(FriendsTest, ARepeatedRequestUndoesNoLaterOne) {
	auto& friends = As(ann);
	services.Inject({FaultKind::Cut, "/api/v1/blocks/create", "POST", 1});
	auto blocked = friends.CreateBlockRelationship(bob);
	WaitFor([this] { return services.requests("/api/v1/blocks/create").size() == 1; });
	EXPECT_TRUE(Await(friends.DestroyBlockRelationship(bob)).IsSuccessful());
	EXPECT_TRUE(Await(std::move(blocked)).IsSuccessful());
	EXPECT_TRUE(Await(friends.ListAllRelationships()).value().items.blocks.empty());

	// The second request for the invite is refused, and by then nobody can see whether the first one counted.
	services.Inject({FaultKind::Cut, "/api/v1/invites/create", "POST", 1});
	auto invited = friends.CreateRelationshipInvite(bob);
	WaitFor([this] { return services.requests("/api/v1/invites/create").size() == 1; });
	EXPECT_TRUE(Await(friends.CancelRelationshipInvite(bob)).IsSuccessful());
	EXPECT_THAT(MessageOfFailure(Await(std::move(invited)).exception()), testing::HasSubstr("may have done it"));
}

TEST_F(FriendsTest, ALateListBringsNoFormerFriendBack) {
	Await(As(ann).CreateRelationshipInvite(bob));
	Await(As(bob).AcceptRelationshipInvite(ann));
	auto& friends = As(ann);
	services.Inject({.kind = FaultKind::Slow, .path = "/api/v1/relationships", .count = 1, .delay = 0.3});
	auto late = friends.ListAllRelationships();
	WaitFor([this] { return !services.requests("/api/v1/relationships").empty(); });
	EXPECT_TRUE(Await(friends.DestroyFriendRelationship(bob)).IsSuccessful());
	EXPECT_TRUE(Await(std::move(late)).value().items.friends.empty());
}

TEST_F(FriendsTest, AHotelsLoginPageMakesNoFriends) {
	const Fault page{.kind = FaultKind::Error,
		.path = "/api/v1/",
		.status = 200,
		.body = "<!DOCTYPE html><title>Welcome to our hotel</title>"};
	services.Inject(page);
	auto& friends = As(ann);
	EXPECT_FALSE(Await(friends.CreateRelationshipInvite(bob)).IsSuccessful());
	EXPECT_FALSE(Await(friends.AcceptRelationshipInvite(bob)).IsSuccessful());
	EXPECT_FALSE(Await(friends.GenerateInviteLink()).IsSuccessful());
	EXPECT_TRUE(Await(friends.ListAllRelationships()).value().items.friends.empty());

	services.ClearFaults();
	services.Inject({.kind = FaultKind::Error, .path = "/api/v1/", .count = 1, .status = 502});
	services.Inject(page);
	EXPECT_FALSE(Await(friends.CancelRelationshipInvite(bob)).IsSuccessful());
}

TEST_F(FriendsTest, AnInviteLinkThatStartsTheAppMakesFriends) {
	const std::string url = Await(As(ann).GenerateInviteLink()).value();
	EXPECT_EQ(device.clipboard(), url);
	EXPECT_EQ(services.requests("/api/v1/invites/token").at(0).body, "");
	{
		const Replaced<ILinks> launched(std::make_shared<DesktopLinks>(url));
		services.Inject({FaultKind::Down, "/accounts"});
		As(bob);
		WaitFor([this] { return !platform->deepLink->onDeepLink().value().shortId.empty(); });
		services.ClearFaults();
		services.Inject({FaultKind::Cut, "/api/v1/invites/token/claim", "POST", 1});
		As(bob); // restarted before the sign-in
		WaitFor([this] { return claimed.has_value(); });
	}
	// The response to the first attempt was lost.
	EXPECT_TRUE(claimed->value().isFirstTime && claimed->value().isUncertain);
	EXPECT_EQ(Of(ann).friends.at(0).accountId, bob);
}

TEST_F(FriendsTest, AnInviteIsKeptUntilTheServiceAnswers) {
	const auto links = std::make_shared<DesktopLinks>("");
	const Replaced<ILinks> opened(links);
	const std::string url = Await(As(ann).GenerateInviteLink()).value();
	As(bob);
	struct Case {
		int status;
		std::string body;
		bool isFinal;
	};
	const Case cases[] = {{503, "", false}, {429, "", false},
		{200, "\xEF\xBB\xBF<html>Welcome to our hotel</html>", false}, {404, "", true}};
	for (const auto& [status, body, isFinal] : cases) {
		SCOPED_TRACE(status);
		claimed.reset();
		services.Inject({.kind = FaultKind::Error, .path = "/api/v1/invites", .status = status, .body = body});
		links->Open(url);
		WaitFor([this] { return claimed.has_value(); });
		EXPECT_FALSE(std::exchange(claimed, {})->IsSuccessful());
		services.ClearFaults();
		for (int second = 0; second < 60 && !claimed; ++second) engine.Step(FrameLength);
		if (!isFinal) WaitFor([this] { return claimed.has_value(); });
		EXPECT_EQ(claimed && claimed->IsSuccessful(), !isFinal);
	}
}

TEST_F(FriendsTest, NoInviteWaitsForAnother) {
	const auto links = std::make_shared<DesktopLinks>("");
	const Replaced<ILinks> opened(links);
	std::string urls[2];
	for (std::string& url : urls) url = Await(As(ann).GenerateInviteLink()).value();
	As(bob);
	services.Inject({.kind = FaultKind::Error, .path = "/api/v1/invites", .status = 429});
	for (const std::string& url : urls) {
		claimed.reset();
		links->Open(url);
		WaitFor([this] { return claimed.has_value(); });
	}

	services.ClearFaults();
	services.Inject({.kind = FaultKind::Error, .path = "/api/v1/invites", .count = 1, .status = 429});
	services.Inject({.kind = FaultKind::Slow, .path = "/api/v1/invites", .count = 1, .delay = 0.3});
	const auto claims = [this] { return services.requests("/api/v1/invites/token/claim").size(); };
	const std::size_t before = claims();
	links->Open(urls[1]);
	WaitFor([&] { return claims() == before + 2; });
	links->Open(urls[0]); // again, while the service answers the second
	WaitFor([this] { return claimed->IsSuccessful(); });
	claimed.reset();
	EXPECT_TRUE(StepUntil(engine, 0, [this] { return claimed.has_value(); })) << "it waits for the next attempt";
}

} // namespace
