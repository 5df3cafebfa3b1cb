#include "kit/OnlineFixture.h"
#include "velmora/platform/core/Failures.h"
#include "velmora/platform/mailbox/IMailbox.h"

using testing::HasSubstr;

class MailboxTest : public OnlineFixture {};

TEST_F(MailboxTest, ReadsNewsAndClaimsAGrantOnce) {
	auto& mailbox = static_cast<IMailboxInternal&>(*SignIn(Builder().WithMailbox({"game:live"}))->mailbox);
	const auto mails = Await(mailbox.GetMails()).value().items;
	ASSERT_EQ(mails.size(), 1u);
	EXPECT_EQ(mails[0].values.At("banner"), "sunrise");
	EXPECT_EQ(services.requests("/public/game:live/news").at(0).Parameter("player"), accountId());

	const auto added = Await(mailbox.AddClaim("Sorry", {{"gems", 5}}, "support", "7")).value().claims;
	EXPECT_EQ(services.requests("/v2/games").at(0).body,
		R"({"claim":{"message":"Sorry","resources":{"gems":5}},"source":{"name":"support","id":"7"}})");
	EXPECT_TRUE(Await(mailbox.MarkAsClaimed(added.at(0).id)).IsSuccessful());
	EXPECT_EQ(MessageOfFailure(Await(mailbox.MarkAsClaimed(added[0].id)).exception()), "already claimed");
	const auto claims = Await(mailbox.GetClaims());
	EXPECT_EQ(claims.value().claims, added);
	EXPECT_TRUE(claims.value().claims.at(0).claimed);
	EXPECT_THAT(claims.ToText(), HasSubstr(R"("message":"Sorry")"));
}

TEST_F(MailboxTest, LostResponsesCostNoGrant) {
	// Claims as the guide shows, with the notes that outlive a restart.
	std::set<std::string> ungranted;
	int grants = 0;
	const auto grantAll = [&] {
		IMailbox& mailbox = *SignIn(Builder().WithMailbox())->mailbox;
		for (const Claim& claim : Await(mailbox.GetClaims()).value().claims) {
			if (!claim.claimed) {
				ungranted.insert(claim.id);
				if (!Await(mailbox.MarkAsClaimed(claim.id)).IsSuccessful()) continue;
			}
			grants += static_cast<int>(ungranted.erase(claim.id));
		}
		return grants;
	};
	const auto add = [&] {
		auto& mailbox = static_cast<IMailboxInternal&>(*SignIn(Builder().WithMailbox())->mailbox);
		Await(mailbox.AddClaim("Sorry", {{"gems", 5}}, "support", "7"));
	};
	add();
	services.Inject({FaultKind::Cut, "/games", "PUT", 1});
	EXPECT_EQ(grantAll(), 0); // the service refuses the second request, as it would after a claim by another device
	EXPECT_EQ(grantAll(), 1);
	EXPECT_EQ(grantAll(), 1);
}

TEST_F(MailboxTest, AProjectIdOfSpacesIsSentWhenReadingAndRefusedWhenWriting) {
	const auto mailbox = SignIn(Builder().WithMailbox({" "}))->mailbox;
	EXPECT_TRUE(Await(mailbox->GetClaims()).IsSuccessful());
	EXPECT_THAT(MessageOfFailure(Await(mailbox->MarkAsClaimed("1")).exception()),
		testing::StartsWith("MailboxProjectIdOverride is required."));
	EXPECT_EQ(services.requests("/games/%20/players").size(), 1u);
}

TEST_F(MailboxTest, AClaimIdStaysInItsRoute) {
	const auto mailbox = SignIn(Builder().WithMailbox())->mailbox;
	for (const char* id : {" ", ".."})
		EXPECT_EQ(MessageOfFailure(Await(mailbox->MarkAsClaimed(id)).exception()), "Claim ID cannot be null or empty");
	EXPECT_TRUE(services.requests("/games").empty());
	EXPECT_THAT(MessageOfFailure(Await(mailbox->MarkAsClaimed("../x?y")).exception()), HasSubstr("HTTP 404"));
	EXPECT_THAT(services.requests("/games").at(0).path, testing::EndsWith("/claims/..%2Fx%3Fy/claim"));

	const auto added = Await(static_cast<IMailboxInternal&>(*mailbox).AddClaim("Hi", {}, "test", "1")).value();
	services.Inject({FaultKind::Garbage, "/games"});
	EXPECT_EQ(MessageOfFailure(Await(mailbox->MarkAsClaimed(added.claims.at(0).id)).exception()),
		"Claim response data is null");
}
