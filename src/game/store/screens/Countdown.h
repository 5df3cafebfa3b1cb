#pragma once

#include "base/text/Format.h"
#include "base/time/TimeSpan.h"
#include "engine/Time.h"
#include "platform/localization/Localizer.h"

// Tells a view when to redraw its countdowns: once a second instead of every frame.
class SecondTicker {
public:
	// Call it once a frame. What a frame brings beyond the full second is dropped.
	bool Tick() {
		seconds += Clock().frameTime;
		if (seconds < 1) return false;
		seconds = 0;
		return true;
	}

private:
	double seconds = 0;
};

// "03:12:45". Whole days are not shown, and time that has run out reads as zero.
inline std::string CountdownText(TimeSpan left) { return Format("{0:hh\\:mm\\:ss}", std::max(left, TimeSpan::Zero)); }

inline std::string EndsInText(TimeSpan left) {
	return Velmora::Localizer::Localize("ends_in").text() + " " + CountdownText(left);
}
