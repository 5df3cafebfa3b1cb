/*
 * Settles the identification file's name and folder, with defaults where the caller gives none.
 */
#include "platform/core/options/PlatformIdentificationOptions.h"

#include "engine/device/Folders.h"

namespace Velmora {

std::string PlatformIdentificationOptions::DefaultStoragePath() { return Folders::Current().persistent; }

// An empty text counts as given and is kept; the persistent folder is looked up only without a
// path.
PlatformIdentificationOptions::PlatformIdentificationOptions(
	std::optional<std::string> platformIdentificationFileName, std::optional<std::string> storagePath)
	: platformIdentificationFileName_(platformIdentificationFileName.value_or(DefaultIdentificationFileName)),
	  storagePath_(storagePath ? *storagePath : DefaultStoragePath()) {}

} // namespace Velmora
