#include "velmora/platform/popups/rules/CounterStorage.h"

#include "velmora/base/json/Json.h"
#include "velmora/platform/core/serialization/Bytes.h"

namespace velmora::Popups {

namespace {

using Counters = CounterStorage::Counters;

constexpr std::uint8_t ListStart = 0x25;
constexpr std::uint8_t DayItem = 0x3E;
constexpr std::uint8_t DayEnd = 0x4D;
constexpr std::uint8_t SessionItem = 0x92;
constexpr std::uint8_t SessionEnd = 0xC9;
constexpr std::uint8_t FileEnd = 0x8B;

void Increase(Counters& counters, std::int64_t timeFrame, std::size_t limit) {
	if (counters.empty() || counters.front().timeFrameValue != timeFrame) counters.push_front({timeFrame, 0});
	++counters.front().countValue;
	if (counters.size() > limit) counters.pop_back();
}

std::int64_t Sum(const Counters& counters, std::int64_t now, std::int64_t maxAge) {
	std::int64_t sum = 0;
	for (const auto& [timeFrame, count] : counters) {
		if (now - timeFrame > maxAge) break;
		sum += count;
	}
	return sum;
}

std::string Write(const Counters& counters, std::uint8_t itemMark, std::uint8_t endMark) {
	std::string bytes;
	for (const auto& [timeFrame, count] : counters)
		bytes += NumberBytes(itemMark) + NumberBytes(timeFrame) + NumberBytes(count);
	return bytes + NumberBytes(endMark);
}

Counters Read(ByteReader& input, std::uint8_t itemMark) {
	Counters counters;
	while (input.ReadByte() == itemMark)
		counters.push_back({input.ReadNumber<std::int64_t>(), input.ReadNumber<std::int64_t>()});
	return counters;
}

JsonValue JsonOf(const Counters& counters) {
	JsonValue list = JsonValue::Array();
	for (const auto& [timeFrame, count] : counters)
		list.Add({}).Members() = {{"timeFrameValue", timeFrame}, {"countValue", count}};
	return list;
}

} // namespace

void CounterStorage::Store(const std::string& key, std::int64_t today, std::int64_t session) {
	CounterHolder& holder = holders[key];
	Increase(holder.days, today, MaxDayCounters);
	Increase(holder.sessions, session, MaxSessionCounters);
}

std::int64_t CounterStorage::CountOverDays(const std::string& key, std::int64_t today, std::int64_t days) const {
	const CounterHolder* holder = holders.Find(key);
	return holder ? Sum(holder->days, today, days) : 0;
}

std::int64_t CounterStorage::CountOverSessions(
	const std::string& key, std::int64_t session, std::int64_t sessions) const {
	const CounterHolder* holder = holders.Find(key);
	return holder && sessions > 0 ? Sum(holder->sessions, session, sessions - 1) : 0;
}

std::string CounterStorage::Serialize() const {
	if (holders.empty()) return {};
	std::string bytes;
	for (const auto& [key, holder] : holders) {
		bytes += NumberBytes(ListStart) + TextBytes(key);
		bytes += Write(holder.days, DayItem, DayEnd) + Write(holder.sessions, SessionItem, SessionEnd);
	}
	return bytes + NumberBytes(FileEnd);
}

CounterStorage CounterStorage::Deserialize(std::string_view bytes) {
	CounterStorage storage;
	if (bytes.empty()) return storage;
	for (ByteReader input(bytes); input.ReadByte() == ListStart;) {
		const std::string key = input.ReadText();
		storage.holders.Set(key, {Read(input, DayItem), Read(input, SessionItem)});
	}
	return storage;
}

std::string CounterStorage::ToJson() const {
	JsonValue json = JsonValue::Object();
	for (const auto& [key, holder] : holders)
		json[key].Members() = {{"days", JsonOf(holder.days)}, {"sessions", JsonOf(holder.sessions)}};
	return json.Write();
}

} // namespace velmora::Popups
