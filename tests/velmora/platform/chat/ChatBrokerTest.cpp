#include "kit/TestClock.h"
#include "services/chat/LocalChatBroker.h"
#include "velmora/engine/net/Http.h"
#include "velmora/engine/net/HttpTransport.h"
#include "velmora/platform/chat/ChatFixture.h"
#include "velmora/platform/chat/TestBroker.h"
#include "velmora/platform/chat/internal/ChatMessage.h"
#include "velmora/platform/chat/mqtt/MqttClient.h"
#include "velmora/platform/core/Failures.h"

using testing::ElementsAre;
using testing::HasSubstr;

namespace {

struct Diary : IChatRoomObserver {
	std::vector<std::string> entries;
	bool throws = false;

	void OnMessageReceived(const ChatMessagePtr& message) override { Write(message->message()); }
	void OnRoomJoined(const std::string& roomId) override { Write("joined " + roomId); }
	void OnRoomLeft(const std::string& roomId) override { Write("left " + roomId); }
	void OnMessageBlocked(const ChatMessagePtr& message, BlockReason reason) override {
		Write(NameOf(reason) + ": " + message->message());
	}
	void Write(std::string entry) {
		entries.push_back(std::move(entry));
		if (throws) throw InvalidOperationException("out of ink");
	}
};

// Drops "spam" and softens "darn".
struct WordFilter : IChatMiddleware {
	bool Process(ChatMessagePtr& message) override {
		if (message->message() == "darn")
			message = std::make_shared<ChatMessage>(
				OutgoingChatMessage{message->roomId(), "****"}, message->playerId());
		return message->message() != "spam";
	}
};

class ChatBrokerTest : public ChatFixture {
protected:
	ChatBrokerTest() { options.customServer.emplace().port = broker.port(); }

	Task<Result<>> Connect(IChatClient& chat, const std::string& name = "ann") {
		return chat.Connect(name, TestBroker::Password);
	}
	std::shared_ptr<IChatClient> Connected(const std::string& name) {
		const auto chat = ChatOf(name == "ann" ? annId : bobId);
		EXPECT_TRUE(Await(Connect(*chat, name)).IsSuccessful());
		return chat;
	}
	// Bob without a chat client, to see and send bare payloads.
	std::shared_ptr<MqttClient> BareClient() {
		const auto client = Make<MqttClient>();
		Await(client->Connect({"127.0.0.1", broker.port(), "bare", "project:bob", TestBroker::Password}, {}));
		return client;
	}
	void Say(IChatClient& chat, std::string roomId, std::string text) {
		EXPECT_TRUE(Await(chat.SendMessage({std::move(roomId), std::move(text)})).IsSuccessful());
	}
	void WaitForEntry(const std::string& entry) {
		WaitFor([&] { return !diary->entries.empty() && diary->entries.back() == entry; });
	}

	TestBroker broker{folder.path()};
	const std::shared_ptr<Diary> diary = std::make_shared<Diary>();
};

TEST_F(ChatBrokerTest, TwoPlayersExchangeTenThousandMessagesInOrder) {
	constexpr std::size_t Total = 10'000;
	constexpr std::size_t Burst = 500;
	const std::shared_ptr<IChatClient> players[] = {Connected("ann"), Connected("bob")};
	const std::shared_ptr<Diary> diaries[] = {diary, std::make_shared<Diary>()};
	for (const int each : {0, 1}) Await(players[each]->Subscribe("lobby", diaries[each]));

	std::vector<std::string> sent[2];
	for (std::size_t count = 1; count <= Total; ++count) {
		sent[count % 2].push_back(Format("{0}/{1}", count % 2, count));
		players[count % 2]->SendMessage({"lobby", sent[count % 2].back()}).Forget();
		if (count % Burst != 0) continue;
		WaitFor([&] { return diaries[0]->entries.size() > count && diaries[1]->entries.size() > count; });
	}
	for (const auto& each : diaries) {
		std::vector<std::string> heard[2];
		for (std::size_t i = 1; i < each->entries.size(); ++i)
			heard[each->entries[i].starts_with('1')].push_back(each->entries[i]);
		EXPECT_TRUE(heard[0] == sent[0] && heard[1] == sent[1]);
	}
}

TEST_F(ChatBrokerTest, RoomsAreJoinedAgainAndMessagesHeardOnceAfterEachReconnection) {
	options.retry.message.enabled = false;
	const auto ann = Connected("ann");
	Await(ann->Subscribe("a", diary));
	Await(ann->Subscribe("clan/b", diary));

	EXPECT_TRUE(Await(ann->Disconnect()).IsSuccessful());
	EXPECT_EQ(ann->connectionStatus(), ChatConnectionStatus::Disconnected);
	EXPECT_EQ(Failure(ann->SendMessage({"a", "lost"})).errorType(), ChatErrorType::NotConnected);
	Await(Connect(*ann));
	Say(*ann, "a", "one");
	WaitForEntry("one");

	broker.Stop();
	EXPECT_EQ(ErrorOf(Failure(ann->Subscribe("c", diary)).inner()).message(), "Failed to join chat room c");
	EXPECT_EQ(Failure(ann->SendMessage({"a", "lost"})).message(), "Failed to send message");
	EXPECT_EQ(ann->connectionStatus(), ChatConnectionStatus::Connected);
	broker.Start();
	Await(Connect(*ann));
	Say(*ann, "a", "two");
	Say(*ann, "clan/b", "three");
	WaitForEntry("three");
	EXPECT_THAT(diary->entries, ElementsAre("joined a", "joined clan/b", "one", "two", "three"));

	EXPECT_TRUE(Await(Connect(*ann)).IsSuccessful());
	EXPECT_EQ(services.requests("/api/v1/game/project/player/ann/register").size(), 3u);
}

TEST_F(ChatBrokerTest, ConnectingWhileTheDisconnectionIsUnderWayConnectsAnew) {
	options.autoRegistration = false;
	const auto ann = Connected("ann");
	Await(ann->Subscribe("a", diary));
	Await(ann->Subscribe("b", diary))->Dispose();
	const auto leaving = ann->Disconnect();
	EXPECT_TRUE(Await(Connect(*ann)).IsSuccessful());
	EXPECT_TRUE(Await(leaving).IsSuccessful());
	ASSERT_EQ(ann->connectionStatus(), ChatConnectionStatus::Connected);
	Say(*ann, "a", "back");
	WaitForEntry("back");
	EXPECT_FALSE(log.Has(LogKind::Error, "Failed to leave"));
}

TEST_F(ChatBrokerTest, ConnectingInTheFrameInWhichASendFailedConnectsAnew) {
	options.retry.message.enabled = false;
	const auto ann = Connected("ann");
	broker.Stop();
	// No frame passes, so only a send that fails at once can end.
	const Stopwatch patience;
	while (!ann->SendMessage({"a", "lost"}).isEnded()) {
		ASSERT_LT(patience.seconds(), 20);
		std::this_thread::sleep_for(std::chrono::milliseconds(1));
	}
	broker.Start();
	EXPECT_TRUE(Await(Connect(*ann)).IsSuccessful());
	Say(*ann, "a", "back");
}

TEST_F(ChatBrokerTest, AWrongHostNameAForeignCaAndAWrongPasswordAreRefused) {
	options.retry.connection.enabled = false;
	const auto ann = ChatOf(annId);
	EXPECT_EQ(Failure(ann->Connect("ann", "guess")).message(), "MQTT connection failed: NotAuthorized");

	options.customServer->host = "127.1"; // the same address, but not as the certificate names it
	EXPECT_THAT(MessageOfFailure(Failure(Connect(*ChatOf(annId))).inner()), HasSubstr("host name verification failed"));

	options.customServer->host = "127.0.0.1";
	EXPECT_TRUE(Await(Connect(*ChatOf(annId))).IsSuccessful());
	const TrustedCa foreign(broker.MakeCertificate("foreign"));
	EXPECT_THAT(MessageOfFailure(Failure(Connect(*ChatOf(annId))).inner()), HasSubstr("local issuer certificate"));
	EXPECT_EQ(platform->chat->connectionStatus(), ChatConnectionStatus::Disconnected);
}

TEST_F(ChatBrokerTest, HttpTrustsTheSameAuthority) {
	// A server that speaks TLS but no HTTP still shows whether its certificate is accepted.
	const auto failure = [&] {
		const Replaced<IHttpTransport> transport(IHttpTransport::MakeDefault());
		return Await(GetHttp(Format("https://127.0.0.1:{0}", broker.port()))).error;
	};
	EXPECT_THAT(failure(), testing::Not(HasSubstr("certificate")));
	const TrustedCa foreign(broker.MakeCertificate("foreign"));
	EXPECT_THAT(failure(), HasSubstr("certificate"));
}

TEST_F(ChatBrokerTest, AttemptsAreBoundedAndRegisterOnce) {
	broker.Stop();
	const auto ann = ChatOf(annId);
	std::string statuses;
	ann->onConnectionStatusChanged().Bind([&](const auto& change) { statuses += NameOf(change.newStatus).front(); });
	EXPECT_EQ(Failure(Connect(*ann)).ToText(),
		"ChatException [NetworkError]: Failed to connect after 3 attempts | Context: [operation, Connect], [attempts, "
		"3]");
	EXPECT_EQ(statuses, "CDCDCD");
	EXPECT_EQ(services.requests("/api/v1/game").size(), 1u);
	EXPECT_EQ(Failure(ann->SendMessage({"a", "hi"})).message(), "Failed to send message after 3 attempts");
	EXPECT_EQ(log.Count(LogKind::Warning, "Message send failed"), 2);

	CancellationSource source;
	auto sending = ann->SendMessage({"a", "hi"}, source.token());
	source.Cancel();
	EXPECT_THROW(Await(std::move(sending)), Cancelled);

	options.retry.connection.maxRetries = 0;
	EXPECT_EQ(Failure(Connect(*ChatOf(annId))).message(), "Failed to connect after 0 attempts");
	EXPECT_EQ(log.Count(LogKind::Error, Format("127.0.0.1:{0}: The broker cannot be reached", broker.port())), 3);
}

TEST_F(ChatBrokerTest, ASilentBrokerHoldsNobodyForEver) {
	options.autoRegistration = false;
	options.retry.connection.enabled = false;
	const auto ann = Connected("ann");
	broker.Freeze();
	auto joining = ann->Subscribe("a", diary);
	ann->Dispose();
	EXPECT_EQ(ErrorOf(Failure(std::move(joining)).inner()).errorType(), ChatErrorType::OperationCancelled);

	const auto bob = ChatOf(bobId);
	CancellationSource source;
	auto cancelled = bob->Connect("bob", TestBroker::Password, source.token());
	source.Cancel();
	EXPECT_TRUE(IsCancelled(Failure(std::move(cancelled)).inner()));

	const auto client = Make<MqttClient>();
	EXPECT_THAT([&] { Await(client->Connect({"127.0.0.1", broker.port(), "bob", "", "", 15, 0.1}, {})); },
		testing::ThrowsMessage<MqttException>(HasSubstr("in time")));
	EXPECT_TRUE(services.requests("/api/v1/game").empty());
}

TEST_F(ChatBrokerTest, TheFirstObserverJoinsAndTheLastLeaves) {
	const auto ann = Connected("ann");
	const auto clumsy = std::make_shared<Diary>();
	clumsy->throws = true;
	const auto first = Await(ann->Subscribe("a", clumsy));
	const auto second = Await(ann->Subscribe("a", diary));
	Say(*ann, "a", "one");
	WaitForEntry("one");
	first->Dispose();
	second->Dispose();
	second->Dispose();
	EXPECT_FALSE(second->isActive());

	int heard = 0;
	ann->onNewMessage().Bind([&] { ++heard; });
	Await(ann->Subscribe("b", diary));
	Say(*ann, "a", "unheard");
	Say(*ann, "b", "two");
	WaitForEntry("two");
	EXPECT_EQ(heard, 1);
	EXPECT_THAT(clumsy->entries, ElementsAre("joined a", "one"));
	EXPECT_THAT(diary->entries, ElementsAre("one", "left a", "joined b", "two"));

	for (const char* roomId : {" ", "#", "clan/+"})
		EXPECT_EQ(Failure(ann->Subscribe(roomId, diary)).errorType(), ChatErrorType::InvalidInput) << roomId;
	EXPECT_EQ(Failure(ann->Subscribe("a", nullptr)).message(), "Observer cannot be null");
	EXPECT_EQ(ErrorOf(Failure(ann->Subscribe("vip", diary)).inner()).message(), "Failed to join chat room vip");
}

TEST_F(ChatBrokerTest, ThePipelineDropsReplacesAndReportsOwnMessagesAsBlocked) {
	options.middlewares.initialGlobalMiddlewares = {std::make_shared<WordFilter>()};
	const auto ann = Connected("ann");
	int blocked = 0;
	ann->onMessageBlocked().Bind([&] { ++blocked; });
	ann->MutePlayer("troll");
	Await(ann->Subscribe("a", diary));

	const auto bob = BareClient();
	const std::string payloads[] = {"null", "{oops", "", R"({"player_id":"troll","message":"boo"})",
		R"({"player_id":"bob","message":"spam"})", R"({"player_id":"bob","message":"rude","blocked":true})",
		R"({"player_id":")" + annId + R"(","message":"rude","blocked":true})",
		R"({"player_id":"bob","message":"hi","topic":"chat/project/room/b","metadata":null,"more":1})"};
	for (const std::string& payload : payloads) Await(bob->Publish("chat/project/room/a", payload, {}));
	WaitForEntry("hi");
	for (const char* text : {"spam", "", "darn"}) Say(*ann, "a", text);
	WaitForEntry("****");

	EXPECT_THAT(diary->entries,
		ElementsAre("joined a", "CustomFilter: rude", "hi", "CustomFilter: spam", "CustomFilter: ", "****"));
	EXPECT_EQ(blocked, 3);
	EXPECT_TRUE(log.Has(LogKind::Error, "Failed to deserialize message from topic: chat/project/room/a"));
	EXPECT_TRUE(log.Has(LogKind::Error, "Error handling incoming message - "));
}

TEST_F(ChatBrokerTest, ThePublishedPayloadHasItsKeysInOrder) {
	const auto ann = Connected("ann");
	const auto bob = BareClient();
	Await(bob->Subscribe("chat/project/room/a", {}));
	const TestClock clock;
	Await(ann->SendMessage({.roomId = "a", .message = "olá", .metadata = {{"level", 7}}}));
	const MqttMessage& received = bob->onMessageReceived().value();
	WaitFor([&] { return !received.payload.empty(); });
	const std::string id = JsonValue::Parse(received.payload)["id"].AsText();
	EXPECT_EQ(id.size(), 36u);
	EXPECT_EQ(received.payload,
		R"({"id":")" + id + R"(","type":"text","timestamp":1748779200,"player_id":")" + annId +
			R"(","message":"olá","should_moderate":true,"metadata":{"level":7}})");
}

TEST_F(ChatBrokerTest, ASessionIsMeasured) {
	TelemetryOptions telemetry;
	telemetry.SetSamplingRate(1);
	telemetry.flushInterval = 100;
	const auto ann = Build(Builder().WithTelemetry(telemetry).WithChat(options))->chat;
	Await(Connect(*ann));
	Await(ann->Subscribe("a", diary));
	Say(*ann, "a", "hi");
	WaitForEntry("hi");
	Await(ann->Disconnect());
	for (const std::string name : {"connection_duration_seconds", "messages_sent_successfully", "messages_received"}) {
		const auto namesIt = [&](const ServerRequest& each) { return each.body.contains("sdk.chat." + name); };
		WaitFor([&] { return std::ranges::any_of(services.requests("/v1/metrics"), namesIt); });
	}
}

class LocalChatBrokerTest : public ChatFixture {};

TEST_F(LocalChatBrokerTest, AdmitsWhoRegistersAndKeepsTheHistoryAcrossARestart) {
	options.retry.connection.enabled = false;
	for (const std::size_t start : {1, 2}) {
		const LocalChatBroker broker(services, folder.path() + "/broker");
		const TrustedCa trust(broker.caFile());
		options.customServer.emplace().port = broker.port();
		const auto ann = ChatOf(annId);
		ASSERT_TRUE(Await(ann->Connect("ann", "secret")).IsSuccessful());
		EXPECT_EQ(Failure(ChatOf(bobId)->Connect("ann", "guess")).message(), "MQTT connection failed: NotAuthorized");

		const auto diary = std::make_shared<Diary>();
		Await(ann->Subscribe("clan/a", diary));
		Await(ann->SendMessage({"clan/a", "hello"}));
		WaitFor([&] { return diary->entries.back() == "hello"; });
		WaitFor([&] { return Await(platform->chat->GetMessageHistory("clan/a", "bob")).value().size() == start; });
		options.autoRegistration = false;
	}
}

} // namespace
