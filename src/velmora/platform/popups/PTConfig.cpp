#include "velmora/platform/popups/PTConfig.h"

#include "velmora/engine/device/Files.h"
#include "velmora/platform/core/files/PlatformFolders.h"

namespace velmora::Popups {

std::string PTConfig::DefaultResourcesFolder() { return Files::Join(Folders::Current().persistent, "_popuptool"); }

} // namespace velmora::Popups
