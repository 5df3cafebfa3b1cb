#pragma once

#include "base/events/BindableEvent.h"
#include "base/time/DateTime.h"
#include "engine/tasks/Task.h"
#include "platform/time/SafeDateTimeClockSyncData.h"

#include <functional>
#include <optional>

namespace Velmora {

// One way to learn the time from the network. Asking happens on a worker; whoever asked looks each frame whether the
// answer is there. An attempt that fails is not repeated.
class TimeSource : public Owned {
public:
	// A question already under way is forgotten.
	void Sync();
	bool IsReady() const { return answer.has_value(); }
	// The source's time at this moment, counted on from its answer: that may be long ago when the app was paused since.
	DateTime GetServerTime() const;
	IEventBinder<SafeDateTimeClockSyncData>& onFinishSync() { return onFinishSync_; }

protected:
	// The message about a failed attempt begins with the text given.
	explicit TimeSource(std::string problem) : problem(std::move(problem)) {}

	// Runs on a worker. Absent: the attempt ends without a word.
	using Question = std::function<std::optional<DateTime>(const CancellationToken& token)>;
	virtual Question NextQuestion() = 0; // null when there is nobody to ask

private:
	struct Answer {
		DateTime serverTime;
		TimeSpan uptime; // of the device when it came
	};
	static std::optional<Answer> Put(const Question& question, const CancellationToken& token);
	Task<> Ask(Question question, int number);

	const std::string problem;
	std::optional<Answer> answer;
	int lastNumber = 0;
	BindableEvent<SafeDateTimeClockSyncData> onFinishSync_{true};
};

// Asks public time servers in turn by the Simple Network Time Protocol.
class NtpClock : public TimeSource {
public:
	NtpClock(std::vector<std::string> servers, std::int32_t port, std::string problem)
		: TimeSource(std::move(problem)), servers(std::move(servers)), port(port) {}

	// Throws unless the reply is from a server that knows the time.
	static DateTime ReadTransmitTime(std::string_view reply);

protected:
	Question NextQuestion() override;

private:
	const std::vector<std::string> servers;
	const std::int32_t port;
	std::size_t lastServer = 0;
};

// Asks the maker's time service.
class HttpClock : public TimeSource {
public:
	HttpClock(std::string address, std::string problem) : TimeSource(std::move(problem)), address(std::move(address)) {}

protected:
	Question NextQuestion() override;

private:
	const std::string address;
};

} // namespace Velmora
