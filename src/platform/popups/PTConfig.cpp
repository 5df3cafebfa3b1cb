/*
 * Joins the current persistent folder with a fixed name, anew on each call.
 */
#include "platform/popups/PTConfig.h"

#include "engine/device/Files.h"
#include "platform/core/files/PlatformFolders.h"

namespace velmora::Popups {

std::string PTConfig::DefaultResourcesFolder() { return Files::Join(Folders::Current().persistent, "_popuptool"); }

} // namespace velmora::Popups
