#pragma once

#include "velmora/engine/device/Device.h"

// Device facts, under the names of the older SDK.
namespace velmora::VQZ::DeviceInfo {

inline const std::string& Model() { return Device::Current().model; }
inline const std::string& SystemVersion() { return Device::Current().system; }
inline int SystemSdkInt() { return Device::Current().systemLevel; }

} // namespace velmora::VQZ::DeviceInfo
