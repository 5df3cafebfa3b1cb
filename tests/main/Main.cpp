#include "engine/tasks/MainThread.h"
#include "kit/TestFolder.h"

#include <gmock/gmock.h>

#include <dlfcn.h>

#include <climits>
#include <string>

// The graphics driver unloads itself when a window closes, and the leak sanitizer can then no longer tell which of its
// memory was still reachable. So the driver stays loaded.
static void KeepGraphicsDriverLoaded() {
	constexpr int flags = RTLD_LAZY | RTLD_NODELETE;
	dlopen("libEGL.so.1", flags);
	dlopen("libGLESv2.so.2", flags);
	char folder[PATH_MAX];
	if (void* mesa = dlopen("libEGL_mesa.so.0", flags); mesa && dlinfo(mesa, RTLD_DI_ORIGIN, folder) == 0)
		dlopen((std::string(folder) + "/dri/swrast_dri.so").c_str(), flags);
}

int main(int count, char** arguments) {
	KeepGraphicsDriverLoaded();
	testing::InitGoogleMock(&count, arguments);
	MainThread::Claim();
	// No test touches what the player of this machine has saved.
	const TestFolder folder;
	return RUN_ALL_TESTS();
}
