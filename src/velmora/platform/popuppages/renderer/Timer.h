#pragma once

#include "velmora/base/time/DateTime.h"
#include "velmora/engine/scene/Component.h"
#include "velmora/engine/text/Label.h"

namespace velmora::Popups {

// A countdown on a popup page. It starts when the page is first shown and is updated every second. Zero is never
// displayed: the last value stays, unless the element is hidden at the end.
class Timer : public Component {
public:
	DateTime timerDeadline; // UTC; if not set, countdownTime is used
	int countdownTime = 0;
	std::string endTimeBehavior; // "hide", or empty to do nothing
	std::string timerFormat;     // "seconds", or "1d 2h 3m 4s"
	Ref<Label> timeText;

	static std::string FormatTime(double seconds, std::string_view format);

	void OnStarted() override;
	void OnUpdate() override;

private:
	void TimerEnded();

	double remaining = 0;
	double sinceTick = 0;
};

} // namespace velmora::Popups
