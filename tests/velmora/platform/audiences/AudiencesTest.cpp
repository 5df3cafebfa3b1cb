#include "kit/OnlineFixture.h"
#include "services/AudienceService.h"
#include "velmora/platform/audiences/AudienceException.h"
#include "velmora/platform/audiences/AudienceOptions.h"
#include "velmora/platform/audiences/IAudiences.h"
#include "velmora/platform/liveops/LiveOpsOptions.h"

class AudiencesTest : public OnlineFixture {
protected:
	IAudiences& Start() { return *SignIn(Builder().WithAudience({}).WithLiveOps({1, "token"}))->audiences; }
};

TEST_F(AudiencesTest, GivesTheSegmentsThatFit) {
	services.Get<AudienceService>()->AddSegment({7, {{"payer", true}}});
	services.Get<AudienceService>()->AddSegment({1, {}});
	IAudiences& audiences = Start();
	EXPECT_EQ(Await(audiences.Fetch({{"payer", true}})).value(), (std::vector<Audience>{{7, false}, {1, true}}));
	EXPECT_EQ(Await(audiences.Fetch({})).value(), (std::vector<Audience>{{1, true}}));
	const ServerRequest request = services.requests("/api/v1/segments/evaluate").back();
	EXPECT_EQ(request.Header("Authorization"), "keypair token");
	EXPECT_EQ(
		request.body, R"({"tenant_id":"project:production","player_id":")" + accountId() + R"(","attributes":{}})");
}

TEST_F(AudiencesTest, AnythingButAReadable200IsAFailure) {
	const struct {
		Fault fault;
		std::int32_t status;
		const char* message;
	} cases[] = {
		{{.kind = FaultKind::Error, .status = 401}, 401, "unauthorized access: "},
		{{.kind = FaultKind::Error, .status = 201}, 201, "unknown error: raw data: "},
		{{.kind = FaultKind::Garbage}, 500, "internal server error: "},
		{{.kind = FaultKind::Down}, 0, "unknown error: raw data: ; error message: "},
	};
	IAudiences& audiences = Start();
	for (const auto& [fault, status, message] : cases) {
		services.ClearFaults();
		services.Inject(fault);
		const auto result = Await(audiences.Fetch({}));
		ASSERT_FALSE(result.IsSuccessful()) << message;
		try {
			std::rethrow_exception(result.exception());
		} catch (const AudienceException& failure) {
			EXPECT_EQ(failure.statusCode(), status);
			EXPECT_TRUE(failure.message().starts_with(message)) << failure.message();
		}
	}
}

TEST_F(AudiencesTest, NeedsLiveOps) { EXPECT_FALSE(Build(Builder().WithAudience({}))->audiences); }
