#include "game/rules/AppDateTime.h"

#include "base/text/Numbers.h"
#include "platform/time/AppDateTime.h"

namespace critters {

namespace {

std::function<DateTime()>& Source() {
	static std::function<DateTime()> source;
	return source;
}

} // namespace

DateTime AppDateTime::UtcNow() { return Source() ? Source()() : velmora::AppDateTime::UtcNow(); }

void AppDateTime::SetSource(std::function<DateTime()> source) { Source() = std::move(source); }

DateTime ToDate(DateTime date) { return date.date().As(DateTimeKind::Unspecified); }

DateTime AppToday() { return ToDate(AppDateTime::UtcNow()); }

std::int64_t AsUnixSeconds(DateTime date) {
	return RoundHalfToEven<std::int64_t>((date - DateTime::UnixEpoch).totalSeconds());
}

} // namespace critters
