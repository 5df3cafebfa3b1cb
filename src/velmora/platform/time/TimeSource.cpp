/*
 * Asks NTP or HTTP servers for the time and keeps the answer running. Sync gets a question from
 * the derived class, and Ask runs it on a worker through Put, which pairs the server's time with
 * the device's uptime. From then on GetServerTime depends on the uptime alone, so setting the
 * device's clock does not move it.
 */
#include "velmora/platform/time/TimeSource.h"

#include "velmora/base/Exception.h"
#include "velmora/base/text/Numbers.h"
#include "velmora/engine/Log.h"
#include "velmora/engine/device/Device.h"
#include "velmora/engine/net/Http.h"
#include "velmora/engine/net/Udp.h"
#include "velmora/engine/tasks/WorkerPool.h"

namespace velmora {

namespace {

constexpr double NtpTimeoutInSeconds = 5;
constexpr int HttpTimeoutInSeconds = 10;

// Reads four bytes, highest first: 0, 0, 1, 2 gives 258. The cast to unsigned char keeps bytes
// from 0x80 up from being sign-extended over the other bits.
std::uint64_t NumberAt(std::string_view bytes, std::size_t offset) {
	std::uint64_t number = 0;
	for (const char byte : bytes.substr(offset, 4)) number = number << 8 | static_cast<unsigned char>(byte);
	return number;
}

std::optional<DateTime> AskServer(const std::string& server, std::int32_t port, const CancellationToken& token) {
	constexpr char versionFourClient = 0x23;
	std::string request(48, '\0');
	request[0] = versionFourClient;
	try {
		// Only the address errors below end the query silently. Others, such as the
		// FormatException for a bad reply, reach Ask and are reported.
		return NtpClock::ReadTransmitTime(
			ExchangeDatagram(server, static_cast<std::uint16_t>(port), request, NtpTimeoutInSeconds, token));
	} catch (const NoAddressException&) {
		Log::Warning("No NTP server found!");
		return std::nullopt;
	} catch (const UnknownHostException& exception) {
		Log::Warning("Exception occurred acquiring NTP server: " + exception.message());
		return std::nullopt;
	}
}

DateTime AskService(const std::string& address, const CancellationToken& token) {
	HttpRequest request(address);
	request.SetTimeout(HttpTimeoutInSeconds);
	request.Send();
	const HttpResponse& answer = request.Wait(token);
	if (!answer.isSuccess()) throw Exception(answer.error);
	// The range ends in 2106. Near the end of the calendar a clock could not go on, and its stored offset would fail
	// each later start.
	std::uint32_t seconds = 0;
	if (!TryParse(answer.body, seconds)) throw FormatException("failed to parse text to date " + answer.body);
	return DateTime::FromUnixSeconds(seconds);
}

} // namespace

void TimeSource::Sync() {
	// Makes IsReady false, so that whoever polls does not take the previous answer for the new
	// one. It stays false if there is no question.
	answer.reset();
	isInterrupted_ = false;
	if (Question question = NextQuestion()) Ask(std::move(question)).Forget();
}

DateTime TimeSource::GetServerTime() const {
	// Requires IsReady(). An answer of 12:00:00 received at an uptime of 500 s gives 12:00:30 at
	// 530 s.
	return answer->serverTime + (Device::Current().uptime() - answer->uptime);
}

std::optional<TimeSource::Answer> TimeSource::Put(const Question& question, const CancellationToken& token) {
	const std::optional<DateTime> serverTime = question(token);
	if (!serverTime) return std::nullopt;
	// Read on the worker right after the reply, so that a delay before the task resumes does not
	// make the time late.
	return Answer{*serverTime, Device::Current().uptime()};
}

Task<> TimeSource::Ask(Question question) {
	// Cancelled when the task is destroyed at the end of the app, which therefore does not wait for a worker that is
	// waiting for a server.
	struct Attempt : CancellationSource {
		~Attempt() { Cancel(); }
	} attempt;
	SafeDateTimeClockSyncData outcome;
	try {
		const std::optional<Answer> answer = co_await RunOnPool(
			[question, token = attempt.token()] { return Put(question, token); });
		// An empty result leaves IsReady false and raises no event.
		if (!answer) co_return;
		this->answer = answer;
		outcome.success = true;
	} catch (const Cancelled&) {
		// Raises no event either; the flag tells the owner that it has to call Sync again.
		isInterrupted_ = true;
		throw;
	} catch (const std::exception& exception) {
		outcome.message = problem + exception.what();
		outcome.exceptionData = std::current_exception();
	}
	onFinishSync_.Set(outcome);
}

DateTime NtpClock::ReadTransmitTime(std::string_view reply) {
	constexpr std::size_t transmitTime = 40;
	// Seconds from here up mean 1968 to 2036, smaller ones 2036 to 2104. A value of 100 becomes
	// 2^32 + 100, in February 2036.
	constexpr std::uint64_t halfEra = 0x80000000;
	constexpr std::uint64_t era = 0x100000000;

	// A reply that is too short gets mode 0 and fails the check below before its other fields are
	// read.
	const int mode = reply.size() < 48 ? 0 : reply[0] & 7;
	const int stratum = mode == 0 ? 0 : static_cast<unsigned char>(reply[1]);
	// Mode 4 is a server's reply. Stratum 0 marks a refusal and 16 an unsynchronized server.
	const bool isFromServer = mode == 4 && stratum >= 1 && stratum <= 15;
	if (!isFromServer || NumberAt(reply, transmitTime) == 0) throw FormatException("The reply tells no time.");
	std::uint64_t seconds = NumberAt(reply, transmitTime);
	// NTP counts seconds since 1900 in 32 bits, which overflow in 2036.
	if (seconds < halfEra) seconds += era;
	// The fraction counts units of 1/2^32 s, so 0x80000000 gives 500 ms. Multiplying first keeps
	// the integer division from yielding 0.
	const std::uint64_t milliseconds = seconds * 1000 + NumberAt(reply, transmitTime + 4) * 1000 / era;
	return DateTime(1900, 1, 1, 0, 0, 0, DateTimeKind::Utc) +
		TimeSpan(static_cast<std::int64_t>(milliseconds) * TimeSpan::TicksPerMillisecond);
}

TimeSource::Question NtpClock::NextQuestion() {
	if (servers.empty()) return nullptr;
	lastServer = (lastServer + 1) % servers.size();
	// Copies the server and port, so that the worker does not access this object.
	return [server = servers[lastServer], port = port](
			   const CancellationToken& token) { return AskServer(server, port, token); };
}

TimeSource::Question HttpClock::NextQuestion() {
	if (address.empty()) return nullptr;
	return [address = address](const CancellationToken& token) { return AskService(address, token); };
}

} // namespace velmora
