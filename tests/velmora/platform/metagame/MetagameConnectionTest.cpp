/*
 * Drives a metagame connection end to end against a game server that runs inside the test, with
 * routes that echo, stay silent or raise errors. The fixture starts the server first, a test then
 * sets the shared options, and the first Connect() builds the connection from them unless the test
 * built it earlier. Connection callbacks add a word to one event list, which tells the tests what
 * happened and in which order. Requests return tasks to await, so a failure shows up in a result,
 * in that list or in both.
 */
#include "core/services/example/protos/items.pb.h"
#include "http/Responder.h"
#include "kit/OnlineFixture.h"
#include "services/AccountService.h"
#include "services/LocalGameServer.h"
#include "velmora/base/time/SystemClock.h"
#include "velmora/engine/device/Files.h"
#include "velmora/platform/connection/IMetagameConnection.h"
#include "velmora/platform/connection/MetagameConnectionOptions.h"
#include "velmora/platform/connection/StaticKorvaneBinding.h"
#include "velmora/platform/metagame/requests/KorvaneReq.h"
#include "velmora/platform/metagame/requests/MetagameRequestHandler.h"

#include <google/protobuf/empty.pb.h>

using core::services::example::protos::Items;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

struct Gift {
	std::int32_t itemCount = 0;
	// Listed as ItemCount, it still travels in snake case: Gift{2} comes back from the echo route
	// as {"item_count":2}.
	void List(Members& m) { m("ItemCount", itemCount); }
};

// Rethrows the stored exception to get at its concrete type and returns a copy. An exception of
// another type passes through and fails the test, as does a result that succeeded.
template<class Error>
Error ErrorOf(const ResultState& result) {
	if (result.IsSuccessful()) throw InvalidOperationException("It succeeded");
	try {
		std::rethrow_exception(result.exception());
	} catch (const Error& error) {
		return error;
	}
}

// The real transport, with a backoff that a test can sit out.
struct ImpatientLibrary : IGameServerLibrary {
	std::unique_ptr<IGameServerTransport> CreateClient(
		TransportOptions options, std::shared_ptr<ITransportListener> listener) override {
		// The listener and the other options pass through unchanged, so reconnecting behaves as
		// usual except that the first delay is one millisecond.
		options.firstReconnectDelay = std::chrono::milliseconds(1);
		return real->CreateClient(std::move(options), std::move(listener));
	}
	// Taken while this object is being made, so it has to be made before it is installed as the
	// current library. Otherwise CreateClient() would call itself.
	const std::shared_ptr<IGameServerLibrary> real = CurrentShared();
};

class MetagameConnectionTest : public OnlineFixture {
protected:
	void SetUp() override { StartServer({}); }
	void TearDown() override {
		// Some tests build no connection. Where there is one, it ends while its server still runs;
		// the other way round it would notice a lost server and start to reconnect.
		if (connection) connection->Dispose();
		server.reset();
	}

	void StartServer(LocalGameServer::Options serverOptions) {
		// Destroys a server that is still there before making the new one. Routes belong to the
		// server object, which is why they are added again below.
		server.emplace(services, serverOptions);
		server->AddRoute("echo", [](const GameCall& call) { return call.body; });
		// Leaves the request in flight until something else ends it, such as the disposal of the
		// platform.
		server->AddRoute("silent", [](const GameCall&) -> std::string { throw NoResponse(); });
		// The digits 409 make this a critical error under the default policy, so in the queue it
		// drops whatever waits behind it.
		server->AddRoute(
			"refuse", [](const GameCall&) -> std::string { throw GameError{"GAME-409", "no", {{"why", "late"}}}; });
		// Has no message on purpose. GAME-200 with a message would count as critical, and the
		// queue would not be kept.
		server->AddRoute("demur", [](const GameCall&) -> std::string { throw GameError{"GAME-200"}; });
	}

	// Takes the port from the current server, so a test that replaces the server on another port
	// has to build its connection afterwards.
	void BuildConnection(const std::string& host = "127.0.0.1") { BuildConnection(host, server->port()); }
	void BuildConnection(const std::string& host, std::uint16_t port) {
		connection = Build(Builder().WithMetagameConnection(host, port, "test", options))->metagameConnection;
		connection->onConnected().Bind([this] { events.push_back("connected"); });
		connection->onKicked().Bind([this] { events.push_back("kicked"); });
		connection->onFailedToConnect().Bind([this](const MetagameConnectionError&) { events.push_back("failed"); });
		// An error is passed when the connection broke, and none when this side ended it. That is
		// the whole difference between "lost" and "closed".
		connection->onDisconnected().Bind([this](const std::optional<MetagameConnectionError>& error) {
			events.push_back(error ? "lost" : "closed");
		});
	}

	void Connect() {
		// A connection that exists is used again, so a second call reconnects the same object with
		// its queue and subscriptions. A failed assertion below leaves this helper but not the
		// test that called it.
		if (!connection) BuildConnection();
		const Result<> result = Await(connection->Connect());
		ASSERT_TRUE(result.IsSuccessful()) << result.ToText();
	}

	// The number is handed over as a producer, which runs when the request's turn comes and not
	// when it is queued.
	QueuedRequest<int> Queue(std::string route, int number = 0, QueuedRequestOptions requestOptions = {}) {
		return connection->QueueRequest<int>(std::move(route), [number] { return number; }, requestOptions);
	}
	// Whatever the server sent before has arrived afterwards.
	void RoundTrip() { ASSERT_EQ(Await(connection->Request<int>("echo", 1)).value(), 1); }
	// Counts from the start of the test, not from the call. It accepts more events than asked for,
	// so an exact list still needs ElementsAre afterwards.
	void WaitForEvents(std::size_t count) {
		WaitFor([&] { return events.size() >= count; });
	}

	// Self-signed, so it is its own authority. The file holds the key as well.
	std::string MakeCertificate(const std::string& name, const std::string& subjectAltName) {
		const std::string path = Files::Join(folder.path(), name);
		// With -keyout - the key goes to standard output, where the certificate goes too for want
		// of -out, and the redirection puts both into one file. Error output is dropped, so the
		// exit status is the one sign of a failure.
		const std::string command = Format(
			"openssl req -x509 -newkey ec -pkeyopt ec_paramgen_curve:P-256 -nodes -days 1 "
			"-subj /CN={0} -addext subjectAltName={1} -keyout - >'{2}' 2>/dev/null",
			name, subjectAltName, path);
		EXPECT_EQ(std::system(command.c_str()), 0);
		return path;
	}

	// Optional, so that a test can take the server away in mid-connection and later start another
	// on the same port.
	std::optional<LocalGameServer> server;
	MetagameConnectionOptions options;
	std::shared_ptr<IMetagameConnection> connection;
	std::vector<std::string> events;
};

} // namespace

TEST_F(MetagameConnectionTest, AuthenticatesAndThenProvesTheAccountInTheHandshake) {
	Connect();
	EXPECT_TRUE(connection->isConnected());
	const JsonValue handshake = server->handshakes().at(0)["user"];
	EXPECT_EQ(handshake["stack"], "test");
	EXPECT_EQ(handshake["accountID"], accountId());
	// Checks that these keys are there and leaves their values open.
	for (const char* key : {"fiu", "bundleId", "deviceType", "language", "osVersion", "region", "tenantID"})
		EXPECT_TRUE(handshake.Find(key)) << key;
}

TEST_F(MetagameConnectionTest, DoesNotConnectWithoutAuthentication) {
	services.Inject({FaultKind::Error, "/"});
	BuildConnection();
	EXPECT_THAT(
		ErrorOf<MetagameConnectionError>(Await(connection->Connect())).message(), HasSubstr("authentication failed"));
	EXPECT_THAT(events, ElementsAre("failed"));
	// Signing in comes before the handshake, so its failure ends the attempt before the game
	// server hears of it.
	EXPECT_TRUE(server->handshakes().empty());
}

TEST_F(MetagameConnectionTest, RetriesARefusedHandshakeAndReportsItOnce) {
	LocalServices otherAccounts;
	// This server checks accounts against a different set of services, which does not know the
	// account that the connection signs in with.
	server.emplace(otherAccounts);
	options.connectionRetries = 2;
	BuildConnection();
	EXPECT_EQ(ErrorOf<MetagameConnectionError>(Await(connection->Connect())).code(), "Handshake Refused");
	// One first attempt and two retries make three handshakes, but the failure is reported once.
	EXPECT_EQ(server->handshakes().size(), 3u);
	EXPECT_THAT(events, ElementsAre("failed"));
	// The server was given otherAccounts, which goes out of scope at the end of this body and thus
	// before TearDown().
	server.reset();
}

TEST_F(MetagameConnectionTest, EveryConnectEnds) {
	Connect();
	// Clears what was subscribed to on routes. The connection callbacks stay bound, as the second
	// "connected" below shows.
	connection->ClearAllSubscriptions();
	Connect();
	RoundTrip();
	EXPECT_THAT(events, ElementsAre("connected", "connected"));

	connection->Disconnect(false);
	// Left unawaited so that the Disconnect() below meets it halfway. The task must then end with
	// an error instead of staying open for good.
	const auto interrupted = connection->Connect();
	connection->Disconnect(false);
	EXPECT_EQ(ErrorOf<MetagameConnectionError>(Await(interrupted)).message(), "Connection was canceled.");

	CancellationSource source;
	// Cancelling the token ends the wait of this one caller.
	const auto cancelled = connection->Connect(source.token());
	source.Cancel();
	EXPECT_EQ(ErrorOf<MetagameConnectionError>(Await(cancelled)).message(), "Connection was canceled.");
	WaitFor([&] { return connection->isConnected(); }); // the attempt goes on
}

TEST_F(MetagameConnectionTest, ASilentServerTimesOut) {
	// Accepts the connection and reads until the other side closes, without an answer. The attempt
	// can thus fail neither by refusal nor by reset, which leaves the timeout.
	const Responder silent(Responder::Kind::Tcp, [](int socket) {
		for (char ignored = 0; ::read(socket, &ignored, 1) > 0;) {
		}
	});
	options.connectionTimeoutInSeconds = 1;
	BuildConnection("127.0.0.1", silent.port());
	EXPECT_EQ(ErrorOf<MetagameConnectionError>(Await(connection->Connect())).code(), "Timeout");
	EXPECT_THAT(events, ElementsAre("failed"));
}

TEST_F(MetagameConnectionTest, GivesUpReconnectingAndKeepsTheQueueForTheNextConnect) {
	StaticKorvaneBinding::SetLogLevel(KorvaneLogLevel::Debug); // process-wide, and every start of the game sets it
	// Must be in place before Connect() builds the connection, and stays current until the end of
	// the test.
	const Replaced<IGameServerLibrary> library(std::make_shared<ImpatientLibrary>());
	Connect();
	// Kept because the connection was built for this port and will look for the next server there.
	const std::uint16_t port = server->port();
	server.reset();
	WaitForEvents(2);
	EXPECT_THAT(events, ElementsAre("connected", "failed"));
	EXPECT_EQ(log.Count(LogKind::Information, "Could not reconnect"), 7);

	// Queued while there is no server at all. It has to outlast the failed reconnection and go out
	// after the next Connect().
	const auto waiting = Queue("echo", 5);
	StartServer({.port = port});
	Connect();
	EXPECT_EQ(Await(waiting.result).value(), 5);
}

TEST_F(MetagameConnectionTest, TheLateOutcomeOfAnEarlierAttemptDoesNotEndTheNext) {
	Connect();
	connection->Disconnect(false);
	connection->Connect().Forget();
	const Stopwatch patience;
	while (!connection->isConnected()) ASSERT_LT(patience.seconds(), 20); // no frame passes, so nobody has been told
	// The attempt has succeeded by now, but its outcome waits for a frame to deliver it.
	// Disconnecting here makes that outcome stale.
	connection->Disconnect(false);

	// Declared outside the block, because it can be awaited only after the block has let go of the
	// account service.
	std::optional<Task<Result<>>> next;
	{
		const auto accounts = services.Get<AccountService>(); // holds up the server's handshake
		next = connection->Connect();
		// This frame delivers the stale success. If it were taken for the new attempt's outcome,
		// the task would have ended here, although the server has not finished the handshake.
		engine.Step(FrameLength);
		EXPECT_FALSE(next->isEnded());
	}
	EXPECT_TRUE(Await(*next).IsSuccessful());
	EXPECT_TRUE(connection->isConnected());
}

TEST_F(MetagameConnectionTest, TellsHowAConnectionEnded) {
	// With reconnection on, the cut below would be repaired without a "lost".
	options.isAutomaticReconnectionEnabled = false;
	Connect();
	// With false, the end is not reported: the list goes from one "connected" straight to the
	// next. With true, a "closed" stands between them.
	connection->Disconnect(false);
	Connect();
	connection->Disconnect(true);
	WaitForEvents(3);
	Connect();
	server->Kick();
	WaitForEvents(5);
	Connect();
	server->CutConnections();
	WaitForEvents(7);
	EXPECT_THAT(events, ElementsAre("connected", "connected", "closed", "connected", "kicked", "connected", "lost"));
}

TEST_F(MetagameConnectionTest, PushesArriveAcrossAReconnectionUntilTheRouteIsCleared) {
	Connect();
	std::vector<int> heard;
	// Two subscribers on one route. The factors tell them apart and show their order: a gift of 3
	// is heard as 3 and then as 30.
	for (const int factor : {1, 10})
		connection->Subscribe<Gift>(
			"gifts", [&heard, factor](const Gift& gift) { heard.push_back(gift.itemCount * factor); });
	server->CutConnections();
	// The second event is the "connected" of the reconnection. The subscriptions are not made
	// again after it.
	WaitForEvents(2);
	Await(connection->Request<Gift>("push.gifts", Gift{3}));
	connection->ClearRouteSubscriptions("gifts");
	server->Push("gifts", R"({"item_count": 4})");
	// The push of 4 was sent before this answer, so had it been heard, it would be in the list by
	// now.
	RoundTrip();
	EXPECT_THAT(heard, ElementsAre(3, 30));
	EXPECT_THAT(events, ElementsAre("connected", "connected"));
}

TEST_F(MetagameConnectionTest, SpeaksTheSerializerThatTheServerNames) {
	for (const std::string serializer : {"json", "protobuf"}) {
		// The serializer belongs to the server, so each round needs a new server and then a new
		// connection to its port.
		StartServer({.serializer = serializer});
		BuildConnection();
		int pushedLevel = 0;
		connection->Subscribe<Items>("items", [&](const Items& items) { pushedLevel = items.items(0).level(); });
		Connect();

		Items items;
		items.add_items()->set_level(7);
		// Push() takes the body as it goes over the wire, so the test encodes it by hand to suit
		// the serializer.
		server->Push("items", serializer == "json" ? R"({"items": [{"level": 7}]})" : items.SerializeAsString());
		EXPECT_EQ(Await(connection->Request<Items>("echo", items)).value().items(0).level(), 7);
		// No wait is needed, since the push was sent ahead of the echoed answer.
		EXPECT_EQ(pushedLevel, 7);
		const auto example = connection->Request<Items>(
			"metagame.examplehandler.getplayeritems", google::protobuf::Empty());
		EXPECT_EQ(Await(example).value().items_size(), 3);
		EXPECT_EQ(ErrorOf<MetagameServerError>(Await(connection->Request<Items>("refuse", items))).ToText(),
			"MetagameServerError: Code=GAME-409, Metadata={why: late}, Exception=MetagameServerError: no");
	}
}

TEST_F(MetagameConnectionTest, RequestsMadeOfflineAreSentOnceConnected) {
	BuildConnection();
	const auto queued = Queue("echo", 5);
	const auto independent = connection->Request<JsonValue>("echo", Gift{2});
	// Queued and independent requests share one counter: the two above took 1 and 2.
	EXPECT_EQ(Queue("echo").metadata.identifier, 3);
	Connect();
	EXPECT_EQ(Await(queued.result).value(), 5);
	EXPECT_EQ(Await(independent).value().Write(), R"({"item_count":2})");
}

TEST_F(MetagameConnectionTest, AnUnreadableResponseIsAnError) {
	Connect();
	// The server answers properly with the number 1, which cannot be read as a Gift. The error
	// therefore arises on this side.
	EXPECT_EQ(ErrorOf<MetagameServerError>(Await(connection->Request<Gift>("echo", 1))).code(), "KRV-LIB-DEC");
}

TEST_F(MetagameConnectionTest, AThousandQueuedRequestsSurviveCutConnections) {
	constexpr int Count = 1000;
	constexpr int CutEvery = 97;
	std::atomic<int> received = 0;
	server->AddRoute("count", [&received](const GameCall& call) {
		// Counted before the cut, so a request whose connection is cut has still been received.
		// Were it sent again, the numbers would shift and the next body would not match.
		const int number = received++;
		EXPECT_EQ(call.body, std::to_string(number));
		// Hits 0, 97, 194 and so on up to 970, which makes 11 cuts.
		if (number % CutEvery == 0) throw CutConnection();
		return call.body;
	});
	Connect();

	std::vector<Task<Result<int>>> results;
	for (int number = 0; number < Count; ++number) {
		const auto produce = [&received, number] {
			EXPECT_EQ(received, number) << "an earlier one is still in flight";
			return number;
		};
		// Without this flag the first cut would go to the queue's error handling, which may drop
		// or hold the rest.
		results.push_back(connection->QueueRequest<int>("count", produce, {.shouldHandleError = false}).result);
	}
	for (int number = 0; number < Count; ++number) {
		const Result<int> result = Await(results[number]);
		if (number % CutEvery == 0)
			EXPECT_EQ(ErrorOf<MetagameServerError>(result).code(), "Reset");
		else
			EXPECT_EQ(result.value(), number);
	}
	EXPECT_EQ(received, Count);
}

TEST_F(MetagameConnectionTest, ACriticalFailureEmptiesTheQueueAndDisconnects) {
	Connect();
	const auto failing = Queue("refuse");
	const auto dropped = Queue("echo");
	EXPECT_EQ(ErrorOf<MetagameServerError>(Await(failing.result)).code(), "GAME-409");
	// Read without waiting: the queue has been emptied by the time the failing result can be
	// awaited.
	EXPECT_EQ(dropped.result.outcome(), TaskOutcome::Cancelled);
	WaitForEvents(2);
	EXPECT_EQ(events.back(), "closed");
}

TEST_F(MetagameConnectionTest, AnotherFailureKeepsTheQueueForTheNextConnection) {
	Connect();
	const auto failing = Queue("demur");
	const auto kept = Queue("echo", 2);
	// The failure is followed by a second connection event, after which the kept request stays
	// unsent until the next Connect().
	WaitForEvents(2);
	EXPECT_FALSE(Await(failing.result).IsSuccessful());
	EXPECT_FALSE(kept.result.isEnded());
	Connect();
	EXPECT_EQ(Await(kept.result).value(), 2);
}

TEST(MetagameErrorPolicyTest, JudgesACodeByItsLastThreeDigits) {
	// Three final digits from 400 upwards are critical, and so is a code without three final
	// digits, such as "20" or an empty one.
	for (const char* code : {"GAME-404", "500", "400", "KRV-LIB-INT", "20", ""})
		EXPECT_TRUE(MetagameQueueServerErrorHandler::IsCriticalError({code, ""})) << code;
	EXPECT_TRUE(MetagameQueueServerErrorHandler::IsCriticalError({"GAME-200", "a message"}));
	// Judged by 399, not by 1399, and it has no message.
	EXPECT_FALSE(MetagameQueueServerErrorHandler::IsCriticalError({"1399", ""}));
}

TEST_F(MetagameConnectionTest, TheHostsErrorHandlerHoldsTheQueueUntilItCancels) {
	struct Handler : IMetagameConnectionQueueServerErrorHandler {
		// Notes the request and does nothing more, so the queue stays held at the failed one.
		void HandleQueuedRequestFailure(const QueuedRequestMetadata& request, const MetagameServerError&) override {
			failed = request.identifier;
		}
		std::int32_t failed = 0;
	};
	const auto handler = std::make_shared<Handler>();
	options.customQueueServerErrorHandler = handler;
	options.removeCanceledQueuedRequests = true;
	Connect();
	const auto failing = Queue("refuse");
	const auto skipped = Queue("silent");
	const auto next = Queue("echo", 3);
	connection->CancelQueuedRequest(skipped.metadata.identifier);
	EXPECT_FALSE(Await(failing.result).IsSuccessful());
	// An independent request gets through while the queue is held. It also gives the queue time to
	// move on by mistake before the next check.
	RoundTrip();
	EXPECT_FALSE(next.result.isEnded());

	// Cancelling the failed request releases the queue. The silent one was cancelled earlier and
	// is skipped; had it been sent, the queue would hang on it.
	connection->CancelQueuedRequest(handler->failed);
	EXPECT_EQ(Await(next.result).value(), 3);
	EXPECT_EQ(skipped.result.outcome(), TaskOutcome::Cancelled);
}

TEST_F(MetagameConnectionTest, AThrowingProducerDoesNotHoldTheQueue) {
	Connect();
	const auto throwing = connection->QueueRequest<int>("echo", []() -> int { throw ArgumentException("no"); });
	EXPECT_EQ(Await(Queue("echo", 2).result).value(), 2);
	// The producer's own exception comes out of the task itself, unlike server errors, which
	// arrive inside a result.
	EXPECT_THROW(throwing.result.result(), ArgumentException);
}

TEST_F(MetagameConnectionTest, CallbacksHearWhatIsNotCancelledAndTheRecorderHearsAll) {
	Connect(); // leaves the credentials in the options' handshake parameters
	options.host = "127.0.0.1";
	options.port = server->port();
	// A second client next to the fixture's connection, so the handler can be used directly with
	// callbacks and a recorder.
	const auto client = Make<MetagameClient>(
		options.ToMetagameClientOptions(), *platform->deviceInfo, *platform->identification, platform->logger, nullptr);
	std::vector<std::string> recorded, heard;
	const auto handler = Make<MetagameRequestHandler>(client, platform->logger, false,
		[&](const KorvaneRecord& record) { recorded.push_back(Recorders::KorvaneReq(record).payload); });
	client->Reconnect();
	WaitFor([&] { return client->IsConnected(); });

	const auto number = [](int value) { return [value] { return Payload::Of(value); }; };
	const auto onSuccess = [&](int response) { heard.push_back(std::to_string(response)); };
	const auto onFailure = [&](const MetagameError& error) { heard.push_back(error.ToText()); };
	EXPECT_EQ(handler->RequestOffQueue<int>("echo", number(1), onSuccess, onFailure), 1);
	// Cancelled right after it was made. The request still goes out and is recorded, but neither
	// callback runs.
	handler->CancelRequest(handler->RequestOffQueue<int>("refuse", number(2), onSuccess, onFailure));
	handler->Request<int>("demur", {.shouldHandleError = false}, number(3), onSuccess, onFailure);
	handler->CancelRequest(handler->Request<int>("echo", number(4), onSuccess, onFailure));
	handler->Request<int>("echo", number(5), onSuccess, onFailure);
	// A critical error: it disconnects the client and drops 7 before its payload is produced,
	// which is why the recorder stops at 6.
	handler->Request<int>("refuse", number(6), onSuccess, onFailure);
	handler->Request<int>("echo", number(7), onSuccess, onFailure); // dropped with the queue
	WaitFor([&] { return client->IsDisconnected(); });
	EXPECT_THAT(heard, ElementsAre("1", "GAME-200: ", "5", "GAME-409: no"));
	EXPECT_THAT(recorded, ElementsAre("1", "2", "3", "4", "5", "6"));
}

TEST_F(MetagameConnectionTest, RequestsAndDisconnectionsAreMeasured) {
	TelemetryOptions telemetry;
	telemetry.SetSamplingRate(1);
	telemetry.flushInterval = 100;
	// Built here and not by BuildConnection(), since it needs telemetry. Connect() finds it and
	// uses it, and no events are collected.
	connection = Build(Builder().WithTelemetry(telemetry).WithMetagameConnection("127.0.0.1", server->port(), "test"))
					 ->metagameConnection;
	Connect();
	Await(connection->Request<int>("demur", 0));
	connection->Disconnect(false);
	for (const char* text : {"sdk.metagame.request_duration", "demur", "sdk.metagame.disconnections"}) {
		// The texts may be spread over several uploads, so each is looked for in whatever has
		// arrived so far.
		const auto holdsIt = [&](const ServerRequest& each) { return each.body.contains(text); };
		WaitFor([&] { return std::ranges::any_of(services.requests("/v1/metrics"), holdsIt); });
	}
}

TEST_F(MetagameConnectionTest, DisposingThePlatformEndsEveryRequest) {
	Connect();
	const auto inFlight = connection->Request<int>("silent", 0);
	const auto head = Queue("silent", 0, {.shouldHandleError = false});
	const auto waiting = Queue("echo");
	platform->Dispose();
	// Requests that were already sent end with an error, while the one still waiting in the queue
	// and those made later are cancelled.
	EXPECT_EQ(ErrorOf<MetagameServerError>(inFlight.result()).code(), "KRV-LIB-INT");
	EXPECT_EQ(ErrorOf<MetagameServerError>(head.result.result()).code(), "KRV-LIB-INT");
	EXPECT_EQ(waiting.result.outcome(), TaskOutcome::Cancelled);
	EXPECT_EQ(connection->Request<int>("echo", 0).outcome(), TaskOutcome::Cancelled);
	EXPECT_EQ(Queue("echo").result.outcome(), TaskOutcome::Cancelled);
}

TEST_F(MetagameConnectionTest, TrustsOnlyTheRightAuthorityAndHost) {
	StaticKorvaneBinding::SetLogLevel(KorvaneLogLevel::Debug); // process-wide, and every start of the game sets it
	// Certificates are given by bare name in the options, so the folder they are made in has to
	// stand in for the shipped one.
	Folders::Current().shipped = folder.path();
	MakeCertificate("foreign.pem", "DNS:localhost");
	StartServer({.pemFile = MakeCertificate("ours.pem", "DNS:localhost")});
	// Each row has a single fault: another authority for the right host, the right authority for a
	// host it does not name, and a file that does not exist.
	const struct {
		const char* host;
		const char* trusted;
		const char* reason;
	} refused[] = {{"localhost", "foreign.pem", "self-signed"}, {"127.0.0.1", "ours.pem", "mismatch"},
		{"localhost", "missing.pem", "No such file"}};
	for (const auto& [host, trusted, reason] : refused) {
		options.certificateName = trusted;
		BuildConnection(host);
		EXPECT_FALSE(Await(connection->Connect()).IsSuccessful()) << host << " " << trusted;
		EXPECT_TRUE(log.Has(LogKind::Information, reason)) << reason;
	}
	EXPECT_TRUE(server->handshakes().empty());

	options.certificateName = "ours.pem";
	BuildConnection("localhost");
	Connect();
	RoundTrip();
}

TEST_F(MetagameConnectionTest, SendsNothingInTheClearBeyondTheLoopback) {
	BuildConnection("0.0.0.0"); // reaches this machine, though it is no loopback address
	// This server has no certificate, and other tests reach one like it through 127.0.0.1. The
	// host alone makes the difference.
	EXPECT_FALSE(Await(connection->Connect()).IsSuccessful());
	EXPECT_TRUE(server->handshakes().empty());
}
