#pragma once

#include "base/time/DateTime.h"
#include "engine/scene/Component.h"
#include "engine/text/Label.h"

namespace Velmora::Popups {

// The countdown of a page. It starts when the page is first shown and writes the remaining time once a second. Zero is
// never written: the last value stays, unless the element is hidden then.
class Timer : public Component {
public:
	DateTime timerDeadline; // UTC; without one, countdownTime counts
	int countdownTime = 0;
	std::string endTimeBehavior; // "hide", or nothing happens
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

} // namespace Velmora::Popups
