/*
 * Counts down in whole seconds and writes the remaining time to a label. OnStarted reduces the end
 * date or countdown to a number of seconds, and OnUpdate subtracts elapsed frame time from it, so
 * the system clock is read only at the start.
 */
#include "velmora/platform/popuppages/renderer/Timer.h"

#include "velmora/base/text/Format.h"
#include "velmora/base/text/Numbers.h"
#include "velmora/engine/Time.h"
#include "velmora/engine/scene/Object.h"

namespace velmora::Popups {

std::string Timer::FormatTime(double seconds, std::string_view format) {
	const auto whole = CutToWhole<std::int64_t>(seconds);
	if (format == "seconds") return ToText(whole);
	std::string text;
	// Parts that are 0 are left out: 90061 seconds give "1d 1h 1m 1s", 3605 give "1h 5s".
	if (const auto days = whole / 86400 % 365; days > 0) text += Format("{0}d ", days);
	if (const auto hours = whole / 3600 % 24; hours > 0) text += Format("{0}h ", hours);
	if (const auto minutes = whole / 60 % 60; minutes > 0) text += Format("{0}m ", minutes);
	return text + Format("{0}s", whole % 60);
}

void Timer::OnStarted() {
	const bool hasDeadline = timerDeadline > DateTime::MinValue;
	remaining = std::max<double>(0, hasDeadline ? (timerDeadline - DateTime::UtcNow()).totalSeconds() : countdownTime);
	timeText->SetText(FormatTime(remaining, timerFormat));
}

void Timer::OnUpdate() {
	sinceTick += Clock().frameTime;
	const double ticks = std::floor(sinceTick);
	if (ticks < 1) return;
	// Keeping the fraction prevents drift: 2.4 seconds count as 2 and leave 0.4.
	sinceTick -= ticks;
	remaining -= ticks;
	if (remaining <= 0) return TimerEnded();
	timeText->SetText(FormatTime(remaining, timerFormat));
}

void Timer::TimerEnded() {
	SetEnabled(false);
	if (endTimeBehavior != "hide") return;
	// The text is on a child object, so hiding the page element means hiding the parent.
	Object* element = object().parent();
	const bool hidesElement = element && (element->name() == "timer" || element->name() == "span");
	(hidesElement ? *element : object()).SetActive(false);
}

} // namespace velmora::Popups
