#pragma once

#include "base/text/Format.h"
#include "base/time/TimeSpan.h"
#include "engine/Time.h"
#include "platform/localization/Localizer.h"

namespace critters {

// Returns true once a second, so that a view need not redraw its countdowns in every frame.
class SecondTicker {
public:
	// Call it in every frame.
	bool Tick() {
		seconds += Clock().frameTime;
		if (seconds < 1) return false;
		seconds = 0;
		return true;
	}

private:
	double seconds = 0;
};

// Such as "03:12:45". Days are not shown, and negative times are shown as zero.
inline std::string CountdownText(TimeSpan left) { return Format("{0:hh\\:mm\\:ss}", std::max(left, TimeSpan::Zero)); }

inline std::string EndsInText(TimeSpan left) {
	return Localizer::Localize("ends_in").text() + " " + CountdownText(left);
}

} // namespace critters
