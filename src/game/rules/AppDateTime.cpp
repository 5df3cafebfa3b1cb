/*
 * Supplies the game's current time from a replaceable source, or from the engine's clock while
 * none is set, and derives waits, dates and Unix seconds.
 */
#include "game/rules/AppDateTime.h"

#include "velmora/base/text/Numbers.h"
#include "velmora/engine/tasks/Waits.h"
#include "velmora/platform/time/AppDateTime.h"

#include <algorithm>

namespace critters {

namespace {

constexpr double SecondsBetweenLooks = 1;

std::function<DateTime()>& Source() {
	static std::function<DateTime()> source;
	return source;
}

} // namespace

DateTime AppDateTime::UtcNow() { return Source() ? Source()() : velmora::AppDateTime::UtcNow(); }

bool AppDateTime::isTrusted() { return Source() || velmora::AppDateTime::IsTrusted(); }

// Rereads the clock at least about once a second, so a changed clock is noticed soon. A time in
// the past still awaits one delay of zero.
Task<> AppDateTime::Until(DateTime time, CancellationToken cancellation) {
	do {
		const double secondsLeft = (time - UtcNow()).totalSeconds();
		co_await Delay(std::clamp(secondsLeft, 0.0, SecondsBetweenLooks), cancellation);
	} while (UtcNow() < time);
}

void AppDateTime::SetSource(std::function<DateTime()> source) { Source() = std::move(source); }

DateTime ToDate(DateTime date) { return date.date().As(DateTimeKind::Unspecified); }

DateTime AppToday() { return ToDate(AppDateTime::UtcNow()); }

std::int64_t AsUnixSeconds(DateTime date) {
	// Exact halves go to the even second: 10.5 gives 10 and 11.5 gives 12.
	return RoundHalfToEven<std::int64_t>((date - DateTime::UnixEpoch).totalSeconds());
}

} // namespace critters
