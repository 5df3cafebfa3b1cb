#pragma once

#include <memory>
#include <string>

namespace velmora {

class IAnalytics;

// Sends an analytics event that describes the device's hardware.
class DeviceInfoAnalytics {
public:
	explicit DeviceInfoAnalytics(std::shared_ptr<IAnalytics> analytics) : analytics(std::move(analytics)) {}
	void SendDeviceParametersEvent(const std::string& androidDeviceGroupName) const;

private:
	const std::shared_ptr<IAnalytics> analytics;
};

} // namespace velmora
