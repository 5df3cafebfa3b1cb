#include "kit/TestDevice.h"

// The test owns the device, so it is installed through a non-owning shared_ptr (the aliasing constructor).
TestDevice::TestDevice() : former(Use(std::shared_ptr<Device>(std::shared_ptr<void>(), this))) {
	language = "en";
	country = "US";
}

TestDevice::~TestDevice() { Use(former); }

bool TestDevice::OpenAddress(const std::string& address) {
	if (!IsOpenable(address)) return false;
	openedAddresses.push_back(address);
	return true;
}
