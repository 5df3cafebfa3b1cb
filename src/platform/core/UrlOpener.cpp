/*
 * Passes the address on to whichever device is current when the call is made.
 */
#include "platform/core/UrlOpener.h"

#include "engine/device/Device.h"

namespace Velmora {

void EngineUrlOpener::OpenUrl(const std::string& url) { Device::Current().OpenAddress(url); }

} // namespace Velmora
