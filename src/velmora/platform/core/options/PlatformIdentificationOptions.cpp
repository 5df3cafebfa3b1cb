#include "velmora/platform/core/options/PlatformIdentificationOptions.h"

#include "velmora/engine/device/Folders.h"

namespace velmora {

std::string PlatformIdentificationOptions::DefaultStoragePath() { return Folders::Current().persistent; }

PlatformIdentificationOptions::PlatformIdentificationOptions(
	std::optional<std::string> platformIdentificationFileName, std::optional<std::string> storagePath)
	: platformIdentificationFileName_(platformIdentificationFileName.value_or(DefaultIdentificationFileName)),
	  storagePath_(storagePath ? *storagePath : DefaultStoragePath()) {}

} // namespace velmora
