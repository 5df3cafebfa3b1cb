/*
 * Keeps one process-wide connection state up to date by probing a server URL in an endless
 * coroutine. Starting the checks cancels a former loop, picks the URL and launches
 * EvaluateConnectionAsync, which waits for a reachable device, awaits Probe and hands the outcome
 * to TakeSuccess or TakeFailure. These two update the shared state and return the pause before the
 * next round. The public queries read that state and send no request themselves.
 */
#include "game/account/NetworkConnection.h"

#include "game/logging/AppLogger.h"
#include "velmora/engine/assets/ShippedData.h"
#include "velmora/engine/device/Device.h"
#include "velmora/engine/net/Http.h"
#include "velmora/engine/tasks/Waits.h"
#include "velmora/platform/core/PlatformSettings.h"

#include <optional>

namespace critters {

namespace {

constexpr double ConnectionCheckDelayInMinutes = 3;
constexpr double ConnectionFailedRetryDelayInSeconds = 5;
constexpr double RetryDelayIncreaseFactor = 2;
constexpr const char* Caller = "EvaluateConnectionAsync";

struct NetworkSettings {
	std::string serverUrl; // if empty, the game counts as offline

	void List(Members& m) { m("ServerUrl", serverUrl); }
};

struct Connection {
	NetworkState state{};
	std::int32_t retries = 0;
	std::optional<CancellationSource> loop;
	BindableEvent<> reconnected;
};

Connection& Current() {
	static Connection connection;
	return connection;
}

bool IsReachable() { return Device::Current().reachability() != Reachability::NotReachable; }

Task<bool> Probe(std::string serverUrl, CancellationToken token) {
	const HttpResponse answer = co_await GetHttp(std::move(serverUrl), token);
	if (answer.outcome == HttpOutcome::Success) co_return true;
	AppLogger::Warn("Exception when trying to request server url: " + answer.error, Caller);
	co_return false;
}

// The pause grows by a fixed step without an upper limit: the first failure gives 5 + 2 * 1 = 7
// seconds, the second 9 and the tenth 25. The message is chosen before the state changes, because
// it tells a lost connection from a failed attempt.
double TakeFailure() {
	Connection& connection = Current();
	AppLogger::Warn(
		connection.state == NetworkState::Connected ? "disconnected from internet" : "failed to connect to internet",
		Caller);
	connection.state = NetworkState::Disconnected;
	++connection.retries;
	return ConnectionFailedRetryDelayInSeconds + RetryDelayIncreaseFactor * connection.retries;
}

double TakeSuccess() {
	AppLogger::Debug("Connected to internet", Caller);
	Current().state = NetworkState::Connected;
	// The counter is cleared before the event is raised, so a run of failures leads to one event,
	// and a success with no failure before it raises none.
	if (std::exchange(Current().retries, 0) > 0) Current().reconnected.Trigger();
	return ConnectionCheckDelayInMinutes * 60;
}

Task<> EvaluateConnectionAsync(std::string serverUrl, CancellationToken token) {
	while (true) {
		if (!IsReachable()) {
			Current().state = NetworkState::Disconnected;
			// Not in every frame: the answer takes a system call for each network interface.
			while (!IsReachable()) co_await Delay(1, token);
		}
		// A connected state stays during the routine recheck, so isConnected does not turn false
		// while Probe waits.
		if (Current().state != NetworkState::Connected) Current().state = NetworkState::Connecting;
		const bool succeeded = co_await Probe(serverUrl, token);
		co_await Delay(succeeded ? TakeSuccess() : TakeFailure(), token);
	}
}

} // namespace

// The stored state can be three minutes old, so the device is asked again to notice a lost network
// sooner.
bool NetworkConnection::isConnected() { return Current().state == NetworkState::Connected && IsReachable(); }

bool NetworkConnection::isConnecting() { return Current().state == NetworkState::Connecting && IsReachable(); }

IEventBinder<>& NetworkConnection::reconnected() { return Current().reconnected; }

void NetworkConnection::StartNetworkConnectionChecks() {
	StopNetworkConnectionChecks();
	// A settings file given on the command line takes precedence over the shipped one.
	std::string serverUrl = PlatformSettings::Current().Section<NetworkSettings>("Network").serverUrl;
	if (serverUrl.empty()) serverUrl = ReadShipped<NetworkSettings>("network").serverUrl;
	if (serverUrl.empty()) {
		Current().state = NetworkState::Disconnected;
		return;
	}
	EvaluateConnectionAsync(std::move(serverUrl), Current().loop.emplace().token()).Forget();
}

void NetworkConnection::StopNetworkConnectionChecks() {
	if (Current().loop) Current().loop->Cancel();
	Current().loop.reset();
}

// In any state but Connecting this returns at once: during a retry pause the answer is false,
// without waiting for the next probe.
Task<bool> NetworkConnection::WaitWhileConnecting(CancellationToken cancellation) {
	if (Current().state == NetworkState::Connecting) {
		co_await WaitUntil([] { return Current().state != NetworkState::Connecting; }, cancellation);
	}
	co_return Current().state == NetworkState::Connected;
}

} // namespace critters
