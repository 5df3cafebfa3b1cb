#pragma once

#include "velmora/base/collections/OrderedMap.h"
#include "velmora/base/records/Members.h"

#include <deque>
#include <string>

namespace velmora::Popups {

// Counts occurrences by key, for each of the last 30 days and each of the last 10 sessions in which any occurred.
class CounterStorage {
public:
	static constexpr std::size_t MaxDayCounters = 30;
	static constexpr std::size_t MaxSessionCounters = 10;

	void Store(const std::string& key, std::int64_t today, std::int64_t session);
	// The total of today and the given number of previous days.
	std::int64_t CountOverDays(const std::string& key, std::int64_t today, std::int64_t days) const;
	// The total of the given number of sessions, including the current one.
	std::int64_t CountOverSessions(const std::string& key, std::int64_t session, std::int64_t sessions) const;

	// Returns an empty text if there are no counters.
	std::string Serialize() const;
	// Throws FormatException when the data is incomplete.
	static CounterStorage Deserialize(std::string_view bytes);
	// For debugging: {"7":{"days":[{"timeFrameValue":20000,"countValue":2}],"sessions":[...]}}
	std::string ToJson() const;

	struct Counter {
		std::int64_t timeFrameValue; // the number of the day or session
		std::int64_t countValue;
	};
	using Counters = std::deque<Counter>; // newest first

private:
	struct CounterHolder {
		Counters days;
		Counters sessions;
	};

	OrderedMap<std::string, CounterHolder> holders;
};

} // namespace velmora::Popups
