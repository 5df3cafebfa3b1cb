#pragma once

#include "velmora/base/events/BindableEvent.h"
#include "velmora/base/time/DateTime.h"
#include "velmora/engine/tasks/Task.h"
#include "velmora/platform/time/SafeDateTimeClockSyncData.h"

#include <functional>
#include <optional>

namespace velmora {

// A network time source. Sync sends a query on a worker; poll IsReady for the result. Failed queries are not retried.
class TimeSource : public Owned {
public:
	// Starts a new query. The answer to a pending one is as good.
	void Sync();
	bool IsReady() const { return answer.has_value(); }
	// Whether a query since the last Sync ended without an outcome, because the game restarted.
	bool isInterrupted() const { return isInterrupted_; }
	// The server's time now: its response plus the time elapsed since.
	DateTime GetServerTime() const;
	IEventBinder<SafeDateTimeClockSyncData>& onFinishSync() { return onFinishSync_; }

protected:
	// `problem` is the first part of error messages.
	explicit TimeSource(std::string problem) : problem(std::move(problem)) {}

	// Executed on a worker. An empty result ends the query silently.
	using Question = std::function<std::optional<DateTime>(const CancellationToken& token)>;
	virtual Question NextQuestion() = 0; // null if there is no server to query

private:
	struct Answer {
		DateTime serverTime;
		TimeSpan uptime; // the device's uptime when the response arrived
	};
	static std::optional<Answer> Put(const Question& question, const CancellationToken& token);
	Task<> Ask(Question question);

	const std::string problem;
	std::optional<Answer> answer;
	bool isInterrupted_ = false;
	BindableEvent<SafeDateTimeClockSyncData> onFinishSync_{true};
};

// Queries NTP servers in turn, with the Simple Network Time Protocol (SNTP).
class NtpClock : public TimeSource {
public:
	NtpClock(std::vector<std::string> servers, std::int32_t port, std::string problem)
		: TimeSource(std::move(problem)), servers(std::move(servers)), port(port) {}

	// Throws when the response is invalid or the server is not synchronized.
	static DateTime ReadTransmitTime(std::string_view reply);

protected:
	Question NextQuestion() override;

private:
	const std::vector<std::string> servers;
	const std::int32_t port;
	std::size_t lastServer = 0;
};

// Queries the publisher's own time service over HTTP.
class HttpClock : public TimeSource {
public:
	HttpClock(std::string address, std::string problem) : TimeSource(std::move(problem)), address(std::move(address)) {}

protected:
	Question NextQuestion() override;

private:
	const std::string address;
};

} // namespace velmora
