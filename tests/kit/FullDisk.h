#pragma once

#include <sys/resource.h>

#include <csignal>

// Simulates a full disk by limiting the size of files.
class FullDisk {
public:
	FullDisk() {
		std::signal(SIGXFSZ, SIG_IGN);
		getrlimit(RLIMIT_FSIZE, &former);
		const rlimit tight{10, former.rlim_max};
		setrlimit(RLIMIT_FSIZE, &tight);
	}
	~FullDisk() { setrlimit(RLIMIT_FSIZE, &former); }

private:
	rlimit former{};
};
