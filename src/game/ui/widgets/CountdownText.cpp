/*
 * Formats a remaining time in a form that depends on its length. The longest unit is tested first,
 * and only the last form needs the limit at zero, since negative times fail the earlier tests.
 */
#include "game/ui/widgets/CountdownText.h"

#include "velmora/base/text/Format.h"

#include <algorithm>

namespace critters {

std::string CountdownText(TimeSpan left) {
	if (left.totalDays() >= 1) return Format("{0}d : {1}h", left.days(), left.hours());
	return Format("{0:hh\\:mm\\:ss}", std::max(left, TimeSpan::Zero));
}

std::string ShortCountdownText(TimeSpan left) {
	if (left.totalDays() >= 1) return Format("{0}d {1}h", left.days(), left.hours());
	// Minutes have two digits: "3h 05m".
	if (left.totalHours() >= 1) return Format("{0}h {1:mm}m", left.hours(), left);
	return Format("{0:mm\\:ss}", std::max(left, TimeSpan::Zero));
}

} // namespace critters
