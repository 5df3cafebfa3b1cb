#pragma once

#include "base/collections/OrderedMap.h"
#include "base/records/Members.h"

#include <deque>
#include <string>

namespace Velmora::Popups {

// How often things happened, by key, on each of the last 30 days and in each of the last 10 sessions in which they did.
class CounterStorage {
public:
	static constexpr std::size_t MaxDayCounters = 30;
	static constexpr std::size_t MaxSessionCounters = 10;

	void Store(const std::string& key, std::int64_t today, std::int64_t session);
	// Today and so many days before it.
	std::int64_t CountOverDays(const std::string& key, std::int64_t today, std::int64_t days) const;
	// So many sessions, the current one among them.
	std::int64_t CountOverSessions(const std::string& key, std::int64_t session, std::int64_t sessions) const;

	// Without counters there are no bytes.
	std::string Serialize() const;
	// Throws FormatException when the bytes break off.
	static CounterStorage Deserialize(std::string_view bytes);
	// For debugging: {"7":{"days":[{"timeFrameValue":20000,"countValue":2}],"sessions":[...]}}
	std::string ToJson() const;

	struct Counter {
		std::int64_t timeFrameValue; // the number of a day or of a session
		std::int64_t countValue;
	};
	using Counters = std::deque<Counter>; // the newest first

private:
	struct CounterHolder {
		Counters days;
		Counters sessions;
	};

	OrderedMap<std::string, CounterHolder> holders;
};

} // namespace Velmora::Popups
