#include "velmora/platform/core/files/FileSaver.h"

#include "velmora/engine/device/Files.h"

namespace velmora {

std::string FileSaver::fullPath() const { return Files::Join(filePath, fileName); }

bool FileSaver::Exists() const { return !fileName.empty() && Files::Exists(fullPath()); }

std::string FileSaver::Read() const { return Files::ReadAllText(fullPath()); }

void FileSaver::Write(const std::string& content) {
	if (!Files::FolderExists(filePath)) Files::CreateFolder(filePath);
	Files::WriteDurably(fullPath(), content);
}

void FileSaver::KeepBackup() { Files::KeepBackup(fullPath()); }

} // namespace velmora
