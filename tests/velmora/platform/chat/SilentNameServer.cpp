#include "velmora/platform/chat/SilentNameServer.h"

#include <chrono>
#include <condition_variable>
#include <cstring>
#include <dlfcn.h>
#include <mutex>
#include <netdb.h>

namespace {

std::mutex mutex;
std::condition_variable changed;
bool isSilent = false;
int waiting = 0;

void WaitForAnswer() {
	std::unique_lock lock(mutex);
	++waiting;
	changed.wait_for(lock, std::chrono::seconds(10), [] { return !isSilent; });
	--waiting;
}

} // namespace

// Takes the place of the C library's function, also for the libraries that this program uses.
extern "C" int getaddrinfo(const char* node, const char* service, const addrinfo* hints, addrinfo** result) {
	static const auto original = reinterpret_cast<decltype(&getaddrinfo)>(dlsym(RTLD_NEXT, "getaddrinfo"));
	if (!node || std::strcmp(node, SilentNameServer::Host) != 0) return original(node, service, hints, result);
	WaitForAnswer();
	return EAI_AGAIN;
}

SilentNameServer::SilentNameServer() {
	const std::lock_guard lock(mutex);
	isSilent = true;
}

SilentNameServer::~SilentNameServer() {
	const std::lock_guard lock(mutex);
	isSilent = false;
	changed.notify_all();
}

bool SilentNameServer::isAsked() const {
	const std::lock_guard lock(mutex);
	return waiting > 0;
}
