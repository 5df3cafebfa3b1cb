#include "game/requests/BaseClient.h"

#include "velmora/engine/Engine.h"

#include <gtest/gtest.h>

namespace {

class RecordingClient : public BaseClient {
public:
	Task<> Request(std::string name, CancellationToken cancellation) {
		const Token turn = co_await WaitForQueue(cancellation);
		begun += name;
		turns.push_back(turn);
	}

	std::string begun;
	std::vector<Token> turns;
};

} // namespace

TEST(BaseClient, RequestsRunOneAtATimeInTheirOrder) {
	Engine engine;
	const auto client = Make<RecordingClient>();
	client->Request("a", {}).Forget();
	client->Request("b", {}).Forget();
	client->Request("c", {}).Forget();
	EXPECT_EQ(client->begun, "");
	engine.Step(0.1);
	engine.Step(0.1);
	EXPECT_EQ(client->begun, "a");

	client->turns[0]->Dispose();
	client->turns[0]->Dispose();
	EXPECT_EQ(client->begun, "a");
	engine.Step(0.1);
	engine.Step(0.1);
	EXPECT_EQ(client->begun, "ab");
	client->turns[1]->Dispose();
	engine.Step(0.1);
	EXPECT_EQ(client->begun, "abc");
}

TEST(BaseClient, AWaiterWhoIsCancelledHoldsNobodyUp) {
	Engine engine;
	const auto client = Make<RecordingClient>();
	CancellationSource screen;
	client->Request("a", {}).Forget();
	client->Request("b", screen.token()).Forget();
	client->Request("c", {}).Forget();
	engine.Step(0.1);
	screen.Cancel();
	engine.Step(0.1);
	client->turns[0]->Dispose();
	engine.Step(0.1);
	EXPECT_EQ(client->begun, "ac");
}
