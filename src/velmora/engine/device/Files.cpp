#include "velmora/engine/device/Files.h"

#include "velmora/base/Exception.h"
#include "velmora/base/text/Text.h"

#include <algorithm>
#include <atomic>
#include <cerrno>
#include <cstring>
#include <fcntl.h>
#include <filesystem>
#include <fnmatch.h>
#include <sys/stat.h>
#include <unistd.h>

namespace velmora {

namespace fs = std::filesystem;

namespace {

// Other users must not read what the app writes.
constexpr mode_t OwnerOnly = 0600;

[[noreturn]] void Fail(const std::string& path, int error) {
	const std::string message = path + ": " + std::strerror(error);
	if (error != ENOENT) throw FileException(message);
	const fs::path folder = fs::path(path).parent_path();
	std::error_code ignored;
	if (!folder.empty() && !fs::is_directory(folder, ignored)) throw FolderNotFoundException(message);
	throw FileNotFoundException(message);
}

void Check(const std::error_code& error, const std::string& path) {
	if (error) Fail(path, error.value());
}

// Atomic replace: the function writes a temporary file beside the target, which is then renamed over it.
template<class Writer>
void Replace(const std::string& path, Writer&& write) {
	// A thread writes one file at a time. Numbering restarts with each process, so leftovers of a killed one get
	// reused.
	static std::atomic<int> writers = 0;
	thread_local const int writer = ++writers;
	const std::string fresh = path + ".new" + std::to_string(writer);
	try {
		write(fresh);
		if (::rename(fresh.c_str(), path.c_str()) != 0) Fail(path, errno);
	} catch (...) {
		::unlink(fresh.c_str());
		throw;
	}
}

// Throws if there is no answer, as for a folder that may not be entered. Whoever took that for "no" would begin anew,
// and replace what lies there.
bool Is(fs::file_type type, const std::string& path) {
	std::error_code error;
	const fs::file_type found = fs::status(path, error).type();
	// No file can have a name that is too long.
	if (found == fs::file_type::none && error.value() != ENAMETOOLONG) Fail(path, error.value());
	return found == type;
}

bool Matches(const std::string& name, std::string_view pattern) {
	std::string escaped;
	for (const char each : pattern) {
		if (each == '[' || each == '\\') escaped += '\\';
		escaped += each;
	}
	return ::fnmatch(escaped.c_str(), name.c_str(), 0) == 0;
}

template<class Walk, class Choose>
std::vector<std::string> List(const std::string& path, Choose&& choose) {
	std::error_code error;
	std::vector<std::string> found;
	Walk walk(path, error);
	if (error.value() == ENOENT) throw FolderNotFoundException(path + ": there is no such folder");
	for (Check(error, path); walk != Walk(); walk.increment(error), Check(error, path)) {
		if (choose(*walk)) found.push_back(walk->path().string());
	}
	std::sort(found.begin(), found.end());
	return found;
}

} // namespace

bool Files::Exists(const std::string& path) { return Is(fs::file_type::regular, path); }

bool Files::IsTaken(const std::string& path) {
	std::error_code ignored;
	return fs::exists(fs::symlink_status(path, ignored));
}

void Files::Delete(const std::string& path) {
	if (::unlink(path.c_str()) != 0 && errno != ENOENT) Fail(path, errno);
}

DateTime Files::LastWriteTime(const std::string& path) {
	struct stat facts{};
	if (::stat(path.c_str(), &facts) != 0) {
		if (errno == ENOENT || errno == ENOTDIR) return DateTime(1601, 1, 1, 0, 0, 0, DateTimeKind::Utc);
		Fail(path, errno);
	}
	return DateTime::FromUnixSeconds(facts.st_mtim.tv_sec) + TimeSpan(facts.st_mtim.tv_nsec / 100);
}

void Files::Copy(const std::string& from, const std::string& to, bool overwrite) {
	if (!Exists(from)) Fail(from, ENOENT);
	if (!overwrite && IsTaken(to)) Fail(to, EEXIST);
	Replace(to, [&](const std::string& fresh) {
		std::error_code error;
		fs::copy_file(from, fresh, fs::copy_options::overwrite_existing, error);
		Check(error, to);
	});
}

void Files::Move(const std::string& from, const std::string& to) {
	if (::renameat2(AT_FDCWD, from.c_str(), AT_FDCWD, to.c_str(), RENAME_NOREPLACE) == 0) return;
	// Another file system, or one that does not support RENAME_NOREPLACE.
	if (errno == EXDEV || errno == EINVAL) {
		Copy(from, to);
		return Delete(from);
	}
	Fail(errno == EEXIST ? to : from, errno);
}

std::string Files::ReadAllText(const std::string& path) {
	std::string text = ReadAllBytes(path);
	if (text.starts_with("\xEF\xBB\xBF")) text.erase(0, 3);
	return text;
}

std::string Files::ReadAllBytes(const std::string& path) {
	FileStream file = OpenRead(path);
	std::string bytes = file.Read(static_cast<std::size_t>(file.length()));
	// Files in /proc and /sys report no true length, and others may grow meanwhile.
	for (std::string more = file.Read(4096); !more.empty(); more = file.Read(65536)) {
		bytes += more;
	}
	return bytes;
}

void Files::WriteAllBytes(const std::string& path, std::string_view bytes) {
	Replace(path, [&](const std::string& fresh) { Create(fresh).Write(bytes); });
}

void Files::WriteDurably(const std::string& path, std::string_view bytes) {
	Replace(path, [&](const std::string& fresh) {
		FileStream file = Create(fresh);
		file.Write(bytes);
		file.Sync();
	});
}

void Files::KeepBackup(const std::string& path, const std::string& as) {
	std::string backup = as + ".bak";
	for (int number = 2; IsTaken(backup); ++number) {
		std::error_code ignored;
		if (fs::is_regular_file(backup, ignored) && ReadAllBytes(backup) == ReadAllBytes(path)) return;
		backup = as + ".bak" + std::to_string(number);
	}
	if (::link(path.c_str(), backup.c_str()) != 0) Copy(path, backup);
}

void Files::Append(const std::string& path, std::string_view bytes) {
	const int file = ::open(path.c_str(), O_WRONLY | O_CREAT | O_APPEND | O_CLOEXEC, OwnerOnly);
	if (file < 0) Fail(path, errno);
	FileStream(file, path).Write(bytes);
}

FileStream Files::Create(const std::string& path) {
	const int file = ::open(path.c_str(), O_RDWR | O_CREAT | O_TRUNC | O_CLOEXEC, OwnerOnly);
	if (file < 0) Fail(path, errno);
	return {file, path};
}

// A pipe in the file's place would block until somebody writes to it. Opened like this, it is read as an empty file,
// unless somebody does write, as in "./play --settings <(...)".
FileStream Files::OpenRead(const std::string& path) {
	const int file = ::open(path.c_str(), O_RDONLY | O_CLOEXEC | O_NONBLOCK);
	if (file < 0) Fail(path, errno);
	::fcntl(file, F_SETFL, 0); // reading waits for the writer
	return {file, path};
}

FileStream Files::OpenWrite(const std::string& path) {
	const int file = ::open(path.c_str(), O_RDWR | O_CREAT | O_CLOEXEC, OwnerOnly);
	if (file < 0) Fail(path, errno);
	return {file, path};
}

bool Files::FolderExists(const std::string& path) { return Is(fs::file_type::directory, path); }

void Files::CreateFolder(const std::string& path) {
	std::error_code error;
	fs::create_directories(path, error);
	if (!FolderExists(path)) Fail(path, error ? error.value() : ENOTDIR);
}

void Files::DeleteFolder(const std::string& path, bool withContent) {
	if (!FolderExists(path)) throw FolderNotFoundException(path + ": there is no such folder");
	std::error_code error;
	if (withContent) {
		// One by one, because the path may be a link to the folder. Then remove_all would only remove the link.
		for (const std::string& each : List<fs::directory_iterator>(path, [](const auto&) { return true; })) {
			fs::remove_all(each, error);
			Check(error, each);
		}
	}
	fs::remove(path, error);
	Check(error, path);
}

std::vector<std::string> Files::FoldersIn(const std::string& path) {
	return List<fs::directory_iterator>(path, [](const fs::directory_entry& each) {
		std::error_code ignored;
		return each.is_directory(ignored);
	});
}

std::vector<std::string> Files::FilesIn(const std::string& path) { return FilesIn(path, "*", false); }

std::vector<std::string> Files::FilesIn(const std::string& path, std::string_view pattern, bool alsoBelow) {
	const auto matches = [pattern](const fs::directory_entry& each) {
		std::error_code ignored;
		return each.is_regular_file(ignored) && Matches(each.path().filename().string(), pattern);
	};
	return alsoBelow ? List<fs::recursive_directory_iterator>(path, matches)
					 : List<fs::directory_iterator>(path, matches);
}

std::string Files::Join(std::string_view folder, std::string_view name) {
	if (folder.empty()) return std::string(name);
	std::string path(folder);
	if (path.back() != '/') path += '/';
	return path.append(name);
}

std::string Files::NameOf(std::string_view path) { return std::string(path.substr(path.find_last_of('/') + 1)); }

std::string Files::JoinPlain(std::string_view folder, std::string_view name) {
	if (!IsPlainName(name)) throw ArgumentException("\"" + std::string(name) + "\" is no plain file name");
	return Join(folder, name);
}

bool Files::IsPlainName(std::string_view name) {
	if (name.empty() || name == "." || name.find("..") != name.npos) return false;
	return std::none_of(name.begin(), name.end(), [](char each) {
		return each == '/' || each == '\\' || static_cast<unsigned char>(each) < ' ' || each == '\x7F';
	});
}

} // namespace velmora
