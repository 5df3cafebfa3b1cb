#pragma once

#include "base/time/DateTime.h"

#include <string>

namespace Velmora {

// Tells whether the device's clock was set, or the device started anew, since the clock was last known to be right:
// both move the moment at which the device, by its own clock, was started.
class DateChangedDetector {
public:
	// The moment is kept in the preferences.
	explicit DateChangedDetector(std::string key);

	void ValidateDate();
	bool IsDateSameSinceLastValidation() const;

private:
	const std::string key;
	DateTime lastTrustableBootTime;
};

} // namespace Velmora
