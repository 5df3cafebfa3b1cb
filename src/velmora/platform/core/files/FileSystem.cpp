#include "velmora/platform/core/files/FileSystem.h"

#include "velmora/engine/device/Files.h"

namespace velmora {

bool FileSystem::Exists(const std::string& path) const { return Files::Exists(path); }
void FileSystem::Delete(const std::string& path) { Files::Delete(path); }
DateTime FileSystem::GetLastWriteTimeUtc(const std::string& path) const { return Files::LastWriteTime(path); }
void FileSystem::DeleteDirectory(const std::string& path, bool recursive) { Files::DeleteFolder(path, recursive); }
bool FileSystem::DirectoryExists(const std::string& path) const { return Files::FolderExists(path); }
void FileSystem::CreateDirectory(const std::string& path) { Files::CreateFolder(path); }

void FileSystem::Copy(const std::string& sourceFileName, const std::string& destFileName, bool overwrite) {
	Files::Copy(sourceFileName, destFileName, overwrite);
}

void FileSystem::Move(const std::string& sourceFileName, const std::string& destFileName) {
	Files::Move(sourceFileName, destFileName);
}

std::string FileSystem::ReadAllText(const std::string& path) const { return Files::ReadAllText(path); }
void FileSystem::WriteAllText(const std::string& path, std::string_view contents) {
	Files::WriteAllText(path, contents);
}
std::string FileSystem::ReadAllBytes(const std::string& path) const { return Files::ReadAllBytes(path); }
void FileSystem::WriteAllBytes(const std::string& path, std::string_view bytes) { Files::WriteDurably(path, bytes); }
std::vector<std::string> FileSystem::GetDirectories(const std::string& path) const { return Files::FoldersIn(path); }
std::string FileSystem::GetFileName(const std::string& path) const { return Files::NameOf(path); }
std::vector<std::string> FileSystem::GetFiles(const std::string& path) const { return Files::FilesIn(path); }

std::vector<std::string> FileSystem::GetFiles(
	const std::string& path, std::string_view searchPattern, SearchOption searchOption) const {
	return Files::FilesIn(path, searchPattern, searchOption == SearchOption::AllDirectories);
}

FileStream FileSystem::Create(const std::string& path) { return Files::Create(path); }
FileStream FileSystem::OpenRead(const std::string& path) const { return Files::OpenRead(path); }
FileStream FileSystem::OpenWrite(const std::string& path) { return Files::OpenWrite(path); }

} // namespace velmora
