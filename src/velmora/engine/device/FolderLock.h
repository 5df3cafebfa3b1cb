#pragma once

#include "velmora/base/Exception.h"

#include <string>

namespace velmora {

EXCEPTION(FolderInUseException, Exception);

// Keeps a second instance of the app away from a data folder, where the two would overwrite each other's saves. It is
// an advisory lock (flock) on the folder itself: it needs no room on the disk and ends with the process, even a killed
// one.
class FolderLock {
public:
	// Throws FolderInUseException when somebody else holds it, but waits for an owner that is about to end. A folder
	// that cannot be locked at all stays unlocked.
	explicit FolderLock(const std::string& folder);
	~FolderLock();
	// Call it when the process is about to end.
	void AnnounceEnd();
	FolderLock(const FolderLock&) = delete;
	FolderLock& operator=(const FolderLock&) = delete;

private:
	bool Try(int kind) const;

	const int descriptor;
};

} // namespace velmora
