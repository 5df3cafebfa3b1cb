#include "velmora/platform/core/UrlOpener.h"

#include "velmora/engine/device/Device.h"

namespace velmora {

void EngineUrlOpener::OpenUrl(const std::string& url) { Device::Current().OpenAddress(url); }

} // namespace velmora
