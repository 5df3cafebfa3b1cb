#include "velmora/engine/phone/desktop/DesktopInstallIdentity.h"

#include "velmora/engine/device/Device.h"

namespace velmora {

std::shared_ptr<IInstallIdentity> IInstallIdentity::MakeDefault() { return std::make_shared<DesktopInstallIdentity>(); }

std::string DesktopInstallIdentity::buildNumber() const { return Device::Current().buildNumber; }

} // namespace velmora
