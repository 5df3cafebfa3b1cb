#pragma once

#include <string>

namespace velmora::Playtests {

// Compresses the files of a folder into a ZIP archive, which is written atomically. Throws FileException.
void ZipFolder(const std::string& folder, const std::string& archivePath);

} // namespace velmora::Playtests
