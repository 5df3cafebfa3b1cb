#include "velmora/platform/korvane/KorvaneClient.h"

#include "kit/OnlineFixture.h"
#include "services/AccountService.h"
#include "services/LocalGameServer.h"
#include "velmora/platform/metagame/MetagameClient.h"

namespace {

struct Item {
	std::int32_t userID = 0;
	void List(Members& m) { m("userID", userID).Required(); }
};

struct Bag {
	std::vector<Item> looseItems;
	OrderedMap<std::string, Item> byOwner;
	std::optional<Item> bestItem;
	JsonValue extraData;
	void List(Members& m) {
		m("LooseItems", looseItems)("ByOwner", byOwner)("BestItem", bestItem)("ExtraData", extraData);
	}
};

class KorvaneClientTest : public OnlineFixture {};

} // namespace

TEST(JsonPayloadSerializerTest, RenamesMembersAtAnyDepthButNoKeys) {
	const std::string wire = R"({"loose_items":[{"user_i_d":1},{"user_i_d":2}],"by_owner":{"AdaL":{"user_i_d":3}},)"
							 R"("best_item":{"user_i_d":4},"extra_data":{"KeepMe":5}})";
	const JsonPayloadSerializer serializer(&ToSnakeCase);
	const Payload bag = Payload::Of<Bag>();
	serializer.Decode(wire, bag);
	EXPECT_EQ(bag.As<Bag>().looseItems.at(1).userID, 2);
	EXPECT_EQ(serializer.Encode(bag), wire);
}

TEST_F(KorvaneClientTest, AnUnansweredRequestTimesOutAndHoldsUpNoOther) {
	SignIn();
	LocalGameServer server(services);
	server.AddRoute("silent", [](const GameCall&) -> std::string { throw NoResponse(); });
	const auto client = KorvaneClient::Create({});
	const std::string token = services.Get<AccountService>()->IssueToken(accountId());
	client->Connect("127.0.0.1", server.port(), {{"accountID", accountId()}, {"securityToken", token}});
	WaitFor([&] { return client->state() == KorvaneClientState::Connected; });

	std::map<std::string, std::string> codes;
	for (const std::string route : {"silent", "unknown"}) {
		const auto remember = [&codes, route](const KorvaneError& error) { codes[route] = error.code; };
		client->Request(route, {}, {}, {}, remember, route == "silent" ? 1 : KorvaneClient::DefaultTimeout);
	}
	WaitFor([&] { return codes.size() == 2; });
	EXPECT_EQ(codes["silent"], "Timeout");
	EXPECT_EQ(codes["unknown"], "KRV-404");
}

TEST_F(KorvaneClientTest, RefusesWorkWhileOfflineAndAfterDisposal) {
	const auto client = KorvaneClient::Create({});
	std::string message;
	client->Request("echo", {}, {}, {}, [&](const KorvaneError& error) { message = error.msg; });
	EXPECT_EQ(message, "Failed to send request");
	client->Dispose();
	EXPECT_THROW(client->Connect("127.0.0.1", 1, {}), InvalidOperationException);
}
