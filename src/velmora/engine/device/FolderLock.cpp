#include "velmora/engine/device/FolderLock.h"

#include <cerrno>
#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

namespace velmora {

FolderLock::FolderLock(const std::string& folder)
	: descriptor(::open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC)) {
	if (::flock(descriptor, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK) return;
	::close(descriptor);
	throw FolderInUseException(folder + " is in use");
}

FolderLock::~FolderLock() {
	if (descriptor >= 0) ::close(descriptor);
}

} // namespace velmora
