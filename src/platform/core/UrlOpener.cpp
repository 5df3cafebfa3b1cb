#include "platform/core/UrlOpener.h"

#include "engine/Device.h"

namespace Velmora {

void EngineUrlOpener::OpenUrl(const std::string& url) { Device::Current().OpenAddress(url); }

} // namespace Velmora
