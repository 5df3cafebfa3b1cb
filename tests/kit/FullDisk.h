#pragma once

#include <sys/resource.h>

#include <csignal>

// Lets no file grow, as on a full disk.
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
