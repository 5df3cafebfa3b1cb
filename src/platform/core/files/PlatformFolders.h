#pragma once

#include "engine/device/Files.h"

namespace Velmora {

// The platform's own folders beside the player's data: what came with the app, and what services keep.
inline std::string PlatformAssetsPath() { return Files::Join(Folders::Current().shipped, "VelmoraPlatformSDK"); }
inline std::string PlatformFilesPath() { return Files::Join(Folders::Current().persistent, "VelmoraPlatformSDK"); }

} // namespace Velmora
