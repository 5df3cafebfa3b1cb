#pragma once

#include "velmora/base/time/DateTime.h"
#include "velmora/engine/device/FileStream.h"
#include "velmora/engine/device/Folders.h"

#include <string>
#include <string_view>
#include <vector>

namespace velmora {

// File system operations by path, callable from any thread. Binary data is passed in std::string. Failures throw
// FileNotFoundException, FolderNotFoundException or FileException, each with the path. Tests redirect Folders instead
// of mocking this class.
class Files {
public:
	// Whether there is such a file. Like FolderExists, it throws if that cannot be known, as without permission.
	static bool Exists(const std::string& path);
	// Whether the name is in use, also by a folder or by a link that leads nowhere.
	static bool IsTaken(const std::string& path);
	// A missing file is no error.
	static void Delete(const std::string& path);
	// UTC; 1601-01-01 for a missing file.
	static DateTime LastWriteTime(const std::string& path);
	static void Copy(const std::string& from, const std::string& to, bool overwrite = false);
	// Fails when the target exists.
	static void Move(const std::string& from, const std::string& to);

	// UTF-8; a byte-order mark at the beginning is left out.
	static std::string ReadAllText(const std::string& path);
	static std::string ReadAllBytes(const std::string& path);
	// Atomic: writes a temporary file and renames it, so a reader finds the old content or the new, even if the process
	// is killed.
	static void WriteAllText(const std::string& path, std::string_view text) { WriteAllBytes(path, text); }
	static void WriteAllBytes(const std::string& path, std::string_view bytes);
	// The same for a file that must also outlast a power cut: it is on the disk (fsync) before it takes the old one's
	// place. Slow.
	static void WriteDurably(const std::string& path, std::string_view bytes);
	// Keeps what the file holds now as "<path>.bak", ".bak2" and so on, whatever replaces or deletes it later. It is a
	// hard link where possible, which also works on a full disk; so the file must not be changed in place afterwards.
	static void KeepBackup(const std::string& path) { KeepBackup(path, path); }
	// The same as "<as>.bak" and so on.
	static void KeepBackup(const std::string& path, const std::string& as);
	// For logs. Creates the file when it is missing.
	static void Append(const std::string& path, std::string_view bytes);

	// A new, empty file; an existing one is emptied.
	static FileStream Create(const std::string& path);
	static FileStream OpenRead(const std::string& path);
	// Positioned at the start. Creates the file when it is missing, and does not truncate it.
	static FileStream OpenWrite(const std::string& path);

	static bool FolderExists(const std::string& path);
	// With its parents.
	static void CreateFolder(const std::string& path);
	static void DeleteFolder(const std::string& path, bool withContent);
	// Paths below the given one, ordered by name. Links that cannot be followed are left out.
	static std::vector<std::string> FoldersIn(const std::string& path);
	static std::vector<std::string> FilesIn(const std::string& path);
	// The glob pattern may contain * and ?.
	static std::vector<std::string> FilesIn(const std::string& path, std::string_view pattern, bool alsoBelow);

	static std::string Join(std::string_view folder, std::string_view name);
	// The last part of the path.
	static std::string NameOf(std::string_view path);
	// Guards against path traversal, for a name from a service or an account: throws ArgumentException unless it is one
	// plain file name.
	static std::string JoinPlain(std::string_view folder, std::string_view name);
	static bool IsPlainName(std::string_view name);
};

} // namespace velmora
