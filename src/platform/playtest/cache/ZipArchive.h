#pragma once

#include <string>

namespace Velmora::Playtests {

// Writes the files of a folder into a ZIP archive, at its root. The archive appears whole or not at all. Throws
// FileException.
void ZipFolder(const std::string& folder, const std::string& archivePath);

} // namespace Velmora::Playtests
