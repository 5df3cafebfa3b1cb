#pragma once

#include "game/ui/widgets/CountdownText.h"
#include "velmora/engine/Time.h"
#include "velmora/platform/localization/Localizer.h"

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

inline std::string EndsInText(TimeSpan left) {
	return Localizer::Localize("ends_in").text() + " " + CountdownText(left);
}

} // namespace critters
