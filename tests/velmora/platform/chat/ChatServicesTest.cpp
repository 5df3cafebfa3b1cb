#include "velmora/platform/chat/ChatFixture.h"
#include "velmora/platform/chat/IChatManagementClient.h"
#include "velmora/platform/chat/SilentNameServer.h"
#include "velmora/platform/chat/internal/ChatEndpoints.h"
#include "velmora/platform/chat/internal/ChatUtils.h"

using testing::ElementsAre;
using testing::StartsWith;

namespace {

class ChatServicesTest : public ChatFixture {
protected:
	void AddToHistory(const std::string& roomId, const char* entry) {
		services.Get<ChatService>()->AddToHistory("chat/project/room/" + roomId, JsonValue::Parse(entry));
	}
	std::vector<std::string> Texts(Task<Result<ChatMessageList>> history) {
		const auto result = Await(std::move(history));
		EXPECT_TRUE(result.IsSuccessful());
		std::vector<std::string> texts;
		for (const ChatMessagePtr& message : result.value()) texts.push_back(message->message());
		return texts;
	}
	IChatManagementClient& Manager(ChatManagementOptions given) {
		return *Build(Builder().WithChatManagement(std::move(given)))->chatManagement;
	}
};

TEST_F(ChatServicesTest, TheHistoryIsFilteredAndMutingOutlastsARestart) {
	const std::string room = "clan/a b?";
	AddToHistory(room, R"({"timestamp":1,"player_id":"bob","message":"first"})");
	AddToHistory(room, R"({"timestamp":2,"player_id":"troll","message":"boo"})");
	AddToHistory(room, R"({"timestamp":3,"player_id":"bob","message":"rude","blocked":true})");
	AddToHistory(room, R"({"timestamp":4,"player_id":"Troll","message":"last"})");
	ChatOf(annId)->MutePlayer("troll");
	folder.RestartProcess();
	EXPECT_FALSE(ChatOf(bobId)->IsPlayerMuted("troll"));

	const auto ann = ChatOf(annId);
	EXPECT_THAT(Texts(ann->GetMessageHistory(room, "a&b")), ElementsAre("last", "first"));
	const ServerRequest request = services.requests("/v2/history").at(0);
	EXPECT_EQ(request.path, "/v2/history/chat/project/room/clan/a%20b%3F");
	EXPECT_EQ(request.query, "userid=a%26b&limit=50");

	ann->UnmutePlayer("troll");
	EXPECT_THAT(Texts(ann->GetMessageHistory(room, "ann", 2, 3)), ElementsAre("boo"));
	EXPECT_EQ(Await(ann->GetMessageHistory(room, "ann")).value().at(0)->roomId(), room);
}

TEST_F(ChatServicesTest, ADamagedMuteListIsReplacedByTheNextChange) {
	const std::string key = "chat_muted_players_project_" + annId;
	Preferences::Current().SetText(key, "{");
	ChatOf(annId)->MutePlayer("troll");
	EXPECT_TRUE(log.Has(LogKind::Warning, "Failed to load muted players: "));
	EXPECT_EQ(Preferences::Current().GetText(key), R"(["troll"])");
}

TEST_F(ChatServicesTest, HistoryFailuresAreToldApart) {
	const auto ann = ChatOf(annId);
	services.Inject({.kind = FaultKind::Error, .path = "/v2/history", .count = 1, .status = 403});
	EXPECT_EQ(Failure(ann->GetMessageHistory("a", "ann")).context().At("statusCode"), JsonValue(403));
	services.Inject({.kind = FaultKind::Garbage, .path = "/v2/history", .count = 1});
	EXPECT_EQ(Failure(ann->GetMessageHistory("a", "ann")).errorType(), ChatErrorType::SerializationFailed);
	EXPECT_EQ(Failure(ann->GetMessageHistory("a/../..", "ann")).errorType(), ChatErrorType::InvalidInput);

	CancellationSource source;
	auto history = ann->GetMessageHistory("a", "ann", 5, {}, source.token());
	source.Cancel();
	EXPECT_EQ(Failure(std::move(history)).message(), "History request was cancelled");
}

TEST_F(ChatServicesTest, AFailedRegistrationEndsConnectBeforeAnyAttempt) {
	const auto ann = ChatOf(annId);
	services.Inject({.kind = FaultKind::Error, .path = "/api/v1/game", .count = 1, .status = 403});
	EXPECT_THAT(Failure(ann->Connect("ann", "secret")).message(), StartsWith("Register failed: "));
	services.Inject(
		{.kind = FaultKind::Error, .path = "/api/v1/game", .count = 1, .status = 200, .body = "<html>Sign in</html>"});
	EXPECT_THAT(Failure(ann->Connect("ann", "secret")).message(), StartsWith("Register failed: "));
	services.Inject({.kind = FaultKind::Down, .path = "/api/v1/game"});
	EXPECT_THAT(Failure(ann->Connect("ann", "secret")).message(), StartsWith("Network error during registration: "));
	EXPECT_FALSE(log.Has(LogKind::Error, "Connection error"));

	const Replaced<PlatformSettings> unset{std::make_shared<PlatformSettings>(JsonValue::Object())};
	EXPECT_EQ(Failure(ChatOf(annId)->Connect("ann", "secret")).message(), "ChatAuthBaseUrl is not configured");
	EXPECT_EQ(Failure(platform->chat->GetMessageHistory("a", "ann")).message(), "HistoryBaseUrl is not configured");
}

TEST_F(ChatServicesTest, DisposalEndsWhatStillWaits) {
	services.Inject({.kind = FaultKind::Slow});
	const auto chat = Build(Builder().WithChat(options).WithChatManagement({}))->chat;
	const auto connecting = chat->Connect("ann", "secret");
	const auto history = chat->GetMessageHistory("a", "ann");
	const auto registering = platform->chatManagement->Register("ann", "secret");
	chat->Dispose();
	EXPECT_TRUE(connecting.isEnded() && history.isEnded());
	EXPECT_FALSE(registering.isEnded());
	platform->Dispose();
	WaitFor([&] { return registering.isEnded(); });
	EXPECT_EQ(ErrorOf(registering.result().exception()).errorType(), ChatErrorType::OperationCancelled);
}

TEST_F(ChatServicesTest, CancellingWaitsForNoNameServer) {
	const SilentNameServer nameServer;
	options.autoRegistration = false;
	options.customServer.emplace().host = SilentNameServer::Host;
	CancellationSource source;
	auto connecting = ChatOf(annId)->Connect("ann", "secret", source.token());
	WaitFor([&] { return nameServer.isAsked(); });
	source.Cancel();
	EXPECT_TRUE(nameServer.isAsked()) << "Cancel came back only after the look-up";
	EXPECT_THROW(Await(std::move(connecting)), Cancelled);
}

TEST_F(ChatServicesTest, TheManagementClientRegistersAuthorizesAndWithdraws) {
	services.Get<ChatService>()->SetServiceCredentials("service", "hush");
	IChatManagementClient& manager = Manager({.serviceUsername = "service", .servicePassword = "hush"});
	EXPECT_FALSE(platform->chat);
	EXPECT_TRUE(Await(manager.Register("a/b", "secret")).IsSuccessful());
	EXPECT_THAT(Failure(manager.Register("a/b", "secret")).message(), StartsWith("Register failed: "));
	EXPECT_TRUE(Await(manager.Authorize("a/b", {"x", "y"}, 99)).IsSuccessful());
	EXPECT_TRUE(Await(manager.Unauthorize("a/b", {"x"})).IsSuccessful());
	EXPECT_EQ(ToJson(services.Get<ChatService>()->FindPlayer("a/b")->rooms), R"({"y":99})");
	EXPECT_EQ(Failure(manager.Register("..", "secret")).errorType(), ChatErrorType::InvalidInput);

	const ChatException refused = Failure(Manager({.servicePassword = "guess"}).Authorize("a/b", {"x", "y"}, 1));
	EXPECT_EQ(refused.context().At("statusCode"), JsonValue(401));
	EXPECT_EQ(refused.context().At("rooms"), JsonValue(2));
	EXPECT_EQ(Failure(Manager({.chatAuthBaseUrl = ""}).Unauthorize("a", {})).errorType(),
		ChatErrorType::InvalidConfiguration);
}

TEST_F(ChatServicesTest, BothClientsAreAnnouncedWhileThePlatformIsBuilt) {
	std::vector<const void*> announced;
	const auto note = [&](const auto& client, const ChatException*) { announced.push_back(client.get()); };
	Build(Builder().WithChatManagement({.initialized = note}).WithChat({.initialized = note}));
	EXPECT_THAT(announced, ElementsAre(platform->chat.get(), platform->chatManagement.get()));
}

TEST(ChatEndpointsTest, TheEnvironmentFillsWhatACustomServerLeavesEmpty) {
	const Replaced<PlatformSettings> settings{std::make_shared<PlatformSettings>(JsonValue::Parse(R"({
		"ServiceHosts": {"ChatBroker": "broker", "ChatHistory": "history"},
		"Chat": {"StagingBroker": "staging-broker", "StagingHistory": "staging-history"}})"))};
	EXPECT_EQ(ChatEndpoints::Resolve(PlatformEnvironment::Production).host, "broker");
	EXPECT_EQ(ChatEndpoints::Resolve(PlatformEnvironment::Development).historyBaseUrl, "staging-history");

	CustomServer custom;
	custom.host = "";
	custom.port = 1883;
	const auto endpoints = ChatEndpoints::Resolve(PlatformEnvironment::Staging, custom);
	EXPECT_EQ(Format("{0}:{1} {2}", endpoints.host, endpoints.port, endpoints.historyBaseUrl),
		"staging-broker:1883 https://history");

	EXPECT_EQ(EnsureHttps("history"), "https://history");
	for (const char* kept : {"", "HTTPS://a", "http://a"}) EXPECT_EQ(EnsureHttps(kept), kept);
}

TEST(ChatUtilsTest, OnlyARoomTopicGivesARoomId) {
	const std::pair<const char*, const char*> cases[] = {{"chat/g1/room/a/b", "a/b"}, {"chat/g1/room/", ""},
		{"chat/g1/room", "chat/g1/room"}, {"news/g1/room/x", "news/g1/room/x"}, {"", ""}};
	for (const auto& [topic, roomId] : cases) EXPECT_EQ(ChatUtils::GetRoomIdFromTopic(topic), roomId);
}

} // namespace
