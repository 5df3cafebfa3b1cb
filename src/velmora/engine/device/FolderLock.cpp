/*
 * Holds an exclusive flock on the folder for the object's lifetime. An ending owner downgrades it
 * to a shared lock. A newcomer that can also get a shared lock recognises this and polls until the
 * exclusive one is free or time runs out.
 */
#include "velmora/engine/device/FolderLock.h"

#include <cerrno>
#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <chrono>
#include <thread>

namespace velmora {

namespace {

using Time = std::chrono::steady_clock;

constexpr std::chrono::seconds LongestEnd{20};
constexpr std::chrono::milliseconds PollInterval{50};

} // namespace

FolderLock::FolderLock(const std::string& folder)
	: descriptor(::open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC)) {
	for (const auto start = Time::now(); !Try(LOCK_EX); std::this_thread::sleep_for(PollInterval)) {
		// An owner that is about to end shares the lock.
		const bool isEnding = Try(LOCK_SH);
		::flock(descriptor, LOCK_UN);
		if (isEnding && Time::now() - start < LongestEnd) continue;
		::close(descriptor);
		throw FolderInUseException(folder + " is in use");
	}
}

void FolderLock::AnnounceEnd() { Try(LOCK_SH); }

// Only EWOULDBLOCK means that another holds it; other errors, as for descriptor -1, end the wait
// without a lock.
bool FolderLock::Try(int kind) const { return ::flock(descriptor, kind | LOCK_NB) == 0 || errno != EWOULDBLOCK; }

FolderLock::~FolderLock() {
	if (descriptor >= 0) ::close(descriptor);
}

} // namespace velmora
