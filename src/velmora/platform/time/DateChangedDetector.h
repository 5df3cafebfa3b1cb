#pragma once

#include "velmora/base/time/DateTime.h"

#include <string>

namespace velmora {

// Detects whether the device's clock was changed or the device was restarted since the last validation. It compares the
// device's boot time (current time minus uptime), which changes in both cases.
class DateChangedDetector {
public:
	// The boot time is stored in the preferences under this key.
	explicit DateChangedDetector(std::string key);

	void ValidateDate();
	bool IsDateSameSinceLastValidation() const;

private:
	const std::string key;
	DateTime lastTrustableBootTime;
};

} // namespace velmora
