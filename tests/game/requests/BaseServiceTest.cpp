#include "game/requests/BaseService.h"

#include "game/events/GameRestartEvent.h"
#include "game/requests/Answer.h"
#include "game/requests/RequestException.h"
#include "game/rewards/RewardPack.h"
#include "kit/GameLog.h"
#include "kit/TestServiceContext.h"
#include "velmora/engine/Engine.h"
#include "velmora/engine/tasks/Completion.h"

#include <gtest/gtest.h>

namespace {

class PricedService : public BaseService {
public:
	explicit PricedService(ServiceContext& context) : BaseService("PricedService", context) {}

	void Buy(Task<BaseResponse<std::int64_t>> request, std::int64_t price) {
		Expect(std::move(request), price, "Cost", "Buy", 7);
	}
	void Claim(Task<BaseResponse<std::shared_ptr<RewardPack>>> request, std::shared_ptr<RewardPack> pack) {
		Expect(std::move(request), pack, {}, "Claim", 8);
	}
	void Rename(Task<BaseResponse<>> request) { Expect(std::move(request), "Rename", 9); }
	void RestartAsExpected() { RestartForAccount(); }
	CancellationToken token() const { return disposeToken(); }
};

std::shared_ptr<RewardPack> Coins(std::int64_t amount) {
	const auto reward = std::make_shared<Reward>();
	reward->rewardAmount = amount;
	return std::make_shared<RewardPack>(RewardPack::Rewards{reward});
}

class BaseServiceTest : public testing::Test {
protected:
	TestServiceContext context;
	std::shared_ptr<PricedService> service = Make<PricedService>(context);
	GameLog log;
	std::vector<std::string> restarts;
	Token binding = GameRestartEvent::Bind([this](RestartReason reason) { restarts.push_back(NameOf(reason)); });

	~BaseServiceTest() override {
		binding->Dispose();
		service->Dispose();
	}
};

} // namespace

TEST_F(BaseServiceTest, GoesOnWhenTheAnswerIsAsExpected) {
	service->Buy(Answer<BaseResponse<std::int64_t>>([](auto& answer) { answer.Succeed(30); }), 30);
	service->Claim(
		Answer<BaseResponse<std::shared_ptr<RewardPack>>>([](auto& answer) { answer.Succeed(Coins(5)); }), Coins(5));
	service->Rename(Answer<BaseResponse<>>([](auto& answer) { answer.Succeed(); }));
	EXPECT_EQ(restarts, std::vector<std::string>());
}

TEST_F(BaseServiceTest, RestartsTheGameWhenTheAnswerDiffers) {
	service->Buy(Answer<BaseResponse<std::int64_t>>([](auto& answer) { answer.Succeed(31); }), 30);
	service->Claim(
		Answer<BaseResponse<std::shared_ptr<RewardPack>>>([](auto& answer) { answer.Succeed(Coins(5)); }), Coins(6));
	EXPECT_EQ(restarts, (std::vector<std::string>{"Failure", "Failure"}));
	EXPECT_EQ(log.lines[0], "breadcrumb: | expectedCost : 30 || actualCost : 31 |");
	EXPECT_EQ(log.lines[1], "exception: RE[403: Buy - 7]");
	EXPECT_EQ(log.lines.back(), "exception: RE[403: Claim - 8]");
}

TEST_F(BaseServiceTest, RestartsTheGameWithTheCodeOfAnError) {
	service->Rename(Answer<BaseResponse<>>([](auto&) {}));
	service->Rename(Answer<BaseResponse<>>([](auto&) { throw Exception("no disk"); }));
	service->Rename(Answer<BaseResponse<>>([](auto&) { throw Cancelled(); }));
	EXPECT_EQ(restarts, (std::vector<std::string>{"Failure", "Failure", "Failure"}));
	for (const char* code : {"400", "500", "499"})
		EXPECT_EQ(std::ranges::count(log.lines, "exception: RE[" + std::string(code) + ": Rename - 9]"), 1);
	EXPECT_EQ(std::ranges::count(log.lines, "exception: no disk"), 1);
}

TEST_F(BaseServiceTest, NobodyHearsAnAnswerWhenTheGameHasEnded) {
	constexpr auto work = [](Completion<> never) -> Task<BaseResponse<>> {
		co_await never;
		co_return BaseResponse<>();
	};
	{
		Engine engine;
		service->Rename(Answer(work({})));
	}
	EXPECT_EQ(restarts, std::vector<std::string>());
}

TEST_F(BaseServiceTest, AnExpectedRestartHasNoContext) {
	service->RestartAsExpected();
	EXPECT_EQ(restarts, std::vector<std::string>{"AnotherAccount"});
	EXPECT_EQ(log.lines, std::vector<std::string>{"exception: Expected game restart"});
}

TEST(BaseResponse, OnlyCodesFrom200To299AreSuccesses) {
	EXPECT_TRUE(BaseResponse<>().error());
	for (const auto& [code, success] : {std::pair(199, false), {200, true}, {299, true}, {300, false}}) {
		EXPECT_EQ(BaseResponse<>{code}.success(), success) << code;
	}
}
