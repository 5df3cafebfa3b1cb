#pragma once

#include "velmora/engine/device/Files.h"

namespace velmora {

// The SDK's two folders: read-only files shipped with the app, and files that services write.
inline std::string PlatformAssetsPath() { return Files::Join(Folders::Current().shipped, "VelmoraPlatformSDK"); }
inline std::string PlatformFilesPath() { return Files::Join(Folders::Current().persistent, "VelmoraPlatformSDK"); }

} // namespace velmora
