/*
 * Wraps a POSIX descriptor, where -1 means closed, and turns failed system calls into exceptions
 * that name the path. Reading, writing and seeking share the kernel's file offset, so each
 * continues where the last one stopped. Interrupted reads, writes and syncs are repeated.
 */
#include "velmora/engine/device/FileStream.h"

#include "velmora/base/Exception.h"

#include <cerrno>
#include <cstring>
#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>
#include <utility>

namespace velmora {

namespace {

// Call it right after the system call, before anything else can change errno.
std::int64_t Checked(std::int64_t result, const std::string& path) {
	if (result < 0) throw FileException(path + ": " + std::strerror(errno));
	return result;
}

} // namespace

FileStream::~FileStream() { Close(); }

FileStream::FileStream(FileStream&& other) noexcept
	: file(std::exchange(other.file, -1)), path(std::move(other.path)) {}

// After the swap, the other object's destructor closes the file that was open here.
FileStream& FileStream::operator=(FileStream&& other) noexcept {
	std::swap(file, other.file);
	std::swap(path, other.path);
	return *this;
}

std::string FileStream::Read(std::size_t count) {
	std::string bytes(count, '\0');
	std::size_t filled = 0;
	while (filled < count) {
		const auto got = ::read(file, bytes.data() + filled, count - filled);
		if (got < 0 && errno == EINTR) continue;
		// Zero means the end of the file, so the result may be shorter than count.
		if (Checked(got, path) == 0) break;
		filled += static_cast<std::size_t>(got);
	}
	bytes.resize(filled);
	return bytes;
}

void FileStream::Write(std::string_view bytes) {
	// A call may write only part: if it takes 6 of 10 bytes, the next round sends the remaining 4.
	while (!bytes.empty()) {
		const auto written = ::write(file, bytes.data(), bytes.size());
		if (written < 0 && errno == EINTR) continue;
		bytes.remove_prefix(static_cast<std::size_t>(Checked(written, path)));
	}
}

void FileStream::Sync() {
	int result = 0;
	do result = ::fsync(file);
	while (result < 0 && errno == EINTR);
	Checked(result, path);
}

void FileStream::Seek(std::int64_t position) { Checked(::lseek(file, position, SEEK_SET), path); }

std::int64_t FileStream::position() const { return Checked(::lseek(file, 0, SEEK_CUR), path); }

std::int64_t FileStream::length() const {
	struct stat facts{};
	Checked(::fstat(file, &facts), path);
	return facts.st_size;
}

void FileStream::Close() {
	// The field becomes -1 first, so closing again does nothing.
	if (file >= 0) ::close(std::exchange(file, -1));
}

} // namespace velmora
