// The game server transport: WebSocket over TLS with the messages defined in Envelope.h. All classes are in this file,
// since the WebSocket library is slow to compile.

#include "velmora/engine/net/Origin.h"
#include "velmora/platform/connection/StaticKorvaneBinding.h"
#include "velmora/platform/korvane/transport/Envelope.h"
#include "velmora/platform/korvane/transport/IGameServerLibrary.h"
#include "velmora/platform/korvane/transport/NetworkThread.h"
#include "velmora/platform/korvane/transport/WebSocketChannel.h"

#include <boost/asio/steady_timer.hpp>

namespace velmora {

namespace {

namespace asio = boost::asio;
using namespace std::chrono_literals;

constexpr auto DefaultTimeout = 30s;
// With the default first delay of 100 ms, the waits are 100, 200, 400 and so on up to 12800 ms,
// 25.5 seconds in all, plus the time that the attempts themselves take.
constexpr int MaxReconnectAttempts = 8;

std::chrono::seconds TimeoutOf(std::int32_t seconds) {
	return seconds > 0 ? std::chrono::seconds(seconds) : DefaultTimeout;
}

bool IsLoopback(const std::string& host) {
	// The parsed host must equal the whole text, so a longer text that merely contains a loopback
	// name does not count. The address ::1 is compared directly, since a URL needs brackets around
	// it.
	const Origin origin("http://" + host);
	return host == "::1" || (origin.host == host && origin.isLoopback());
}

// Verifies that the certificate was issued for this host by a trusted CA. Throws when the CA file cannot be read.
TlsSocket MakeTlsSocket(asio::io_context& context, const std::string& host, const std::string& caFile) {
	asio::ssl::context tls(asio::ssl::context::tls_client); // the socket keeps a reference of its own
	SSL_CTX_set_min_proto_version(tls.native_handle(), TLS1_2_VERSION);
	if (caFile.empty())
		tls.set_default_verify_paths();
	else
		tls.load_verify_file(caFile);

	TlsSocket socket(context, tls);
	socket.set_verify_mode(asio::ssl::verify_peer);
	X509_VERIFY_PARAM* expected = SSL_get0_param(socket.native_handle());
	// A certificate lists names and IP addresses in separate entries, so the matching kind of
	// check must be set. For an address literal make_address succeeds and the address is expected;
	// for a name it sets the error code and the name is expected.
	boost::system::error_code isName;
	asio::ip::make_address(host, isName);
	if (isName)
		X509_VERIFY_PARAM_set1_host(expected, host.c_str(), host.size());
	else
		X509_VERIFY_PARAM_set1_ip_asc(expected, host.c_str());
	SSL_set_tlsext_host_name(socket.native_handle(), host.c_str());
	return socket;
}

// The state machine of a connection: handshake, pending requests, timeouts and reconnects. Runs on the network thread.
class Session : public std::enable_shared_from_this<Session> {
	// Wraps a handler so that it holds the session only weakly. The session owns its timers and
	// channel, whose handlers would otherwise keep it alive in a cycle. The locked pointer keeps
	// the session alive while the handler runs.
	template<class Function>
	auto WhileAlive(Function function) {
		return [weak = weak_from_this(), function](const auto&... arguments) {
			if (const auto self = weak.lock()) function(arguments...);
		};
	}

public:
	struct Target {
		std::string host;
		std::int32_t port = 0;
		JsonValue handshakeOptions;
		bool operator==(const Target&) const = default;
	};

	Session(asio::io_context& context, TransportOptions options, std::shared_ptr<ITransportListener> listener)
		: context(context), options(std::move(options)), listener(std::move(listener)), timer(context) {}

	void Connect(Target newTarget) {
		// A repeated Connect to the same target keeps the connection and only reports success
		// again. Any other target drops the current connection, and its pending requests fail with
		// Reset.
		if (state == KorvaneClientState::Connected && newTarget == target) return Report(TransportEvent::Connected);
		target = std::move(newTarget);
		reconnectAttempts = 0;
		Drop(KorvaneClientState::Connecting);
		Open();
	}

	void Disconnect() {
		if (state == KorvaneClientState::Inited) return;
		Drop(KorvaneClientState::Inited);
		Report(TransportEvent::Disconnected);
	}

	TransportResult Request(const Envelope& request, std::int32_t timeout) {
		if (state != KorvaneClientState::Connected) return TransportResult::NotConnected;
		const auto [entry, isNew] = inFlight.try_emplace(request.id, context, TimeoutOf(timeout));
		if (!isNew) return TransportResult::InvalidArgument;
		// Whoever removes the entry from inFlight reports the outcome: this timer, Receive or
		// Drop. If a response is handled after the timer has expired but before this handler runs,
		// Receive has erased the entry, so erase returns 0 here and no timeout is reported.
		entry->second.async_wait(WhileAlive([this, id = request.id](boost::system::error_code cancelled) {
			if (!cancelled && inFlight.erase(id)) listener->OnRequestError(id, TransportResult::Timeout, {});
		}));
		channel->Send(request.Serialize());
		return TransportResult::Ok;
	}

	// Closes the connection without notifying the listener.
	void End() {
		// Emptied first, so that Drop finds no request to report.
		inFlight.clear();
		Drop(KorvaneClientState::Inited);
	}

	// Written on the network thread but read from others without waiting for it, hence atomic.
	std::atomic<KorvaneClientState> state = KorvaneClientState::Inited;
	std::string serializer = "json";

private:
	// The generation number detects outdated calls, since an expired timer can no longer be cancelled.
	void After(std::chrono::milliseconds delay, std::function<void()> action) {
		timer.expires_after(delay);
		// The error code can be ignored, since StopTimer and a newer After both raise the
		// generation when they cancel a wait. If a handler numbered 4 is already queued when
		// StopTimer raises the number to 5, it finds the mismatch and does nothing.
		timer.async_wait(WhileAlive([this, action, mine = ++timerGeneration](boost::system::error_code) {
			if (mine == timerGeneration) action();
		}));
	}

	void StopTimer() {
		++timerGeneration;
		timer.cancel();
	}

	void Open() {
		// One limit covers the whole attempt, from resolving the name to the server's handshake
		// answer; FinishHandshake or Drop stops it.
		After(TimeoutOf(options.connectionTimeout), [this] { FailAttempt("Timeout", "The server did not answer"); });
		try {
			// With enableTls off, a host that is not loopback still gets TLS.
			if (options.enableTls || !IsLoopback(target.host))
				OpenOver(MakeTlsSocket(context, target.host, options.caFile));
			else
				OpenOver(Tcp::socket(context));
		} catch (const boost::system::system_error& error) {
			GiveUp("TLS Error", error.what());
		}
	}

	template<class Socket>
	void OpenOver(Socket socket) {
		const auto opening = std::make_shared<WebSocketChannel<Socket>>(std::move(socket));
		opening->onOpen = WhileAlive([this] { SendHandshake(); });
		opening->onMessage = WhileAlive([this](const std::string& message) { Receive(message); });
		opening->onBroken = WhileAlive([this](const std::string& reason) { Break("Connection Error", reason); });
		channel = opening;
		opening->Connect(target.host, std::to_string(target.port));
	}

	void SendHandshake() {
		JsonValue body;
		body["sys"]["platform"] = options.platform;
		body["sys"]["buildNumber"] = options.buildNumber;
		body["sys"]["version"] = options.version;
		body["user"] = target.handshakeOptions;
		channel->Send(Envelope{.kind = EnvelopeKind::Handshake, .body = body.Write()}.Serialize());
	}

	void Receive(const std::string& message) {
		const std::optional<Envelope> envelope = Envelope::TryParse(message);
		if (!envelope) return RejectMessage();
		if (state == KorvaneClientState::Connecting) return FinishHandshake(*envelope);

		switch (envelope->kind) {
		case EnvelopeKind::Response:
			if (inFlight.erase(envelope->id)) listener->OnResponse(envelope->id, envelope->body);
			return;
		case EnvelopeKind::Error:
			if (inFlight.erase(envelope->id))
				listener->OnRequestError(envelope->id, TransportResult::ServerError, envelope->body);
			return;
		case EnvelopeKind::Push: return listener->OnPush(envelope->route, envelope->body);
		case EnvelopeKind::Kick: Drop(KorvaneClientState::Inited); return Report(TransportEvent::Kicked);
		default: return RejectMessage();
		}
	}

	void FinishHandshake(const Envelope& answer) {
		// A refusal is final, even during a reconnect with attempts left.
		if (answer.kind == EnvelopeKind::Error) return GiveUp("Handshake Refused", answer.body);
		if (answer.kind != EnvelopeKind::Handshake) return RejectMessage();
		StopTimer();
		serializer = answer.body;
		reconnectAttempts = 0;
		// Set before the report, so that a listener can send requests from within the event.
		state = KorvaneClientState::Connected;
		Report(TransportEvent::Connected);
	}

	void RejectMessage() {
		constexpr const char* Error = "Protocol Error";
		constexpr const char* Description = "The server sent an unreadable message";
		// A listener may call Disconnect during this event; Break then finds the state Inited and
		// returns.
		Report(TransportEvent::ProtocolError, Error, Description);
		Break(Error, Description);
	}

	void Break(const std::string& error, const std::string& description) {
		if (state == KorvaneClientState::Inited) return;
		if (state == KorvaneClientState::Connecting) return FailAttempt(error, description);
		// Both branches fail the pending requests before ConnectionLost is reported. By then the
		// state is Connecting if a reconnect is scheduled, otherwise Inited.
		if (options.enableReconnect)
			ReconnectLater();
		else
			Drop(KorvaneClientState::Inited);
		Report(TransportEvent::ConnectionLost, error, description);
	}

	// Retries only after a lost connection. If the first attempt fails, retrying is up to the caller.
	void FailAttempt(const std::string& error, const std::string& description) {
		// The count is 0 for the first attempt after Connect and 8 once the last retry has failed.
		// In between, failures are only logged and the listener gets no event.
		if (reconnectAttempts == 0 || reconnectAttempts == MaxReconnectAttempts) return GiveUp(error, description);
		StaticKorvaneBinding::LogTransport(KorvaneLogLevel::Warn, "Could not reconnect: " + description);
		ReconnectLater();
	}

	// With exponential backoff.
	void ReconnectLater() {
		Drop(KorvaneClientState::Connecting);
		if (state != KorvaneClientState::Connecting) return; // a listener called Disconnect
		After(options.firstReconnectDelay * (1 << reconnectAttempts++), [this] { Open(); });
	}

	void GiveUp(const std::string& error, const std::string& description) {
		StaticKorvaneBinding::LogTransport(
			KorvaneLogLevel::Error, Format("Could not connect to {0}:{1}: {2}", target.host, target.port, description));
		Drop(KorvaneClientState::Inited);
		// Drop leaves the count alone, so it still tells a failed reconnect from a failed first
		// attempt.
		Report(
			reconnectAttempts > 0 ? TransportEvent::ReconnectFailed : TransportEvent::ConnectError, error, description);
	}

	// Fails pending requests. They are never resent, since the server may already have executed them.
	void Drop(KorvaneClientState next) {
		// Set first, so that a request made by a listener in the loop below gets NotConnected.
		state = next;
		StopTimer();
		if (const auto closing = std::exchange(channel, nullptr)) closing->Close();
		// The map is moved out before the loop, since a listener may call back into the session
		// and change inFlight.
		for (const auto& [id, timeout] : std::exchange(inFlight, {}))
			listener->OnRequestError(id, TransportResult::Reset, {});
	}

	void Report(TransportEvent event, const std::string& error = {}, const std::string& description = {}) {
		listener->OnEvent(event, error, description);
	}

	asio::io_context& context;
	const TransportOptions options;
	const std::shared_ptr<ITransportListener> listener;
	Target target;
	std::shared_ptr<MessageChannel> channel;
	std::map<std::uint32_t, asio::steady_timer> inFlight; // timeout timers by request id
	asio::steady_timer timer; // for the connection timeout and the backoff
	std::uint64_t timerGeneration = 0;
	int reconnectAttempts = 0;
};

// Forwards calls from any thread to the session on the network thread.
class WebSocketTransport : public IGameServerTransport {
public:
	WebSocketTransport(std::shared_ptr<NetworkThread> thread, std::shared_ptr<Session> session)
		: thread(std::move(thread)), session(std::move(session)) {}
	~WebSocketTransport() override {
		// Ends and releases the session on the network thread and waits for that, so a destructor
		// called from another thread does not return while a handler is still reporting.
		thread->Call([this] { std::exchange(session, nullptr)->End(); });
	}

	TransportResult Connect(std::string host, std::int32_t port, std::string handshakeOptions) override {
		Session::Target target{std::move(host), port, JsonValue::Object()};
		try {
			// Checked before the session is touched: unreadable text, or valid JSON such as [1]
			// that is no object, leaves an existing connection as it is. Empty text keeps the
			// empty object.
			if (!handshakeOptions.empty()) target.handshakeOptions = JsonValue::Parse(handshakeOptions);
		} catch (const JsonException&) {
			return TransportResult::InvalidJson;
		}
		if (!target.handshakeOptions.IsObject()) return TransportResult::InvalidJson;
		// The local target can be captured by reference because Call waits. Events may be reported
		// before Connect returns.
		thread->Call([&target, session = session] { session->Connect(std::move(target)); });
		return TransportResult::Ok;
	}

	void Disconnect() override {
		thread->Call([session = session] { session->Disconnect(); });
	}

	TransportResult Request(
		std::string route, std::string body, std::uint32_t requestId, std::int32_t timeout) override {
		const Envelope request{EnvelopeKind::Request, requestId, std::move(route), std::move(body)};
		return thread->Call([&] { return session->Request(request, timeout); });
	}

	KorvaneClientState state() const override { return session->state; }
	std::string serializer() const override {
		return thread->Call([this] { return session->serializer; });
	}

private:
	const std::shared_ptr<NetworkThread> thread;
	std::shared_ptr<Session> session;
};

// Creates clients that all share one network thread.
class WebSocketLibrary : public IGameServerLibrary {
public:
	std::unique_ptr<IGameServerTransport> CreateClient(
		TransportOptions options, std::shared_ptr<ITransportListener> listener) override {
		return std::make_unique<WebSocketTransport>(
			thread, std::make_shared<Session>(thread->context, std::move(options), std::move(listener)));
	}

private:
	// Listeners are called on this thread, so one that blocks delays every client of the library.
	const std::shared_ptr<NetworkThread> thread = std::make_shared<NetworkThread>();
};

} // namespace

std::shared_ptr<IGameServerLibrary> IGameServerLibrary::MakeDefault() { return std::make_shared<WebSocketLibrary>(); }

} // namespace velmora
