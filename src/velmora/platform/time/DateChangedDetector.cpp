/*
 * Keeps the boot time of the last validation in memory and in the preferences, so that a later
 * session can compare it with the device's current one.
 */
#include "velmora/platform/time/DateChangedDetector.h"

#include "velmora/engine/device/Device.h"
#include "velmora/engine/device/Preferences.h"

namespace velmora {

DateChangedDetector::DateChangedDetector(std::string key) : key(std::move(key)) {
	TryParse(Preferences::Current().GetText(this->key), lastTrustableBootTime);
}

void DateChangedDetector::ValidateDate() {
	lastTrustableBootTime = Device::Current().bootTime();
	Preferences::Current().SetText(key, lastTrustableBootTime.ToText(DateForm::Preferences));
}

bool DateChangedDetector::IsDateSameSinceLastValidation() const {
	// Tolerates small clock corrections in both directions: a shift of 4 seconds still counts as
	// the same date, one of 10 seconds or more does not.
	constexpr TimeSpan threshold(10 * TimeSpan::TicksPerSecond);
	return (lastTrustableBootTime - Device::Current().bootTime()).Duration() < threshold;
}

} // namespace velmora
