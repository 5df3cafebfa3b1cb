#include "kit/TestDevice.h"

#include "kit/TestClock.h"

// The test owns the device, so it is installed through a non-owning shared_ptr (the aliasing constructor).
TestDevice::TestDevice() : former(Use(std::shared_ptr<Device>(std::shared_ptr<void>(), this))) {
	language = "en";
	country = "US";
}

TestDevice::~TestDevice() { Use(former); }

// With the system's clock it stands still: on a busy machine, a slow frame would pass for sleep, and a local answer for
// one that is out of date.
TimeSpan TestDevice::uptime() const {
	const auto* clock = dynamic_cast<const TestClock*>(&SystemClock::Current());
	return clock ? up + TimeSpan::FromSeconds(clock->running) : up;
}

bool TestDevice::OpenAddress(const std::string& address) {
	if (!IsOpenable(address)) return false;
	openedAddresses.push_back(address);
	return true;
}
