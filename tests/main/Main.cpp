#include <gmock/gmock.h>

#include <dlfcn.h>

// The graphics driver unloads itself when a window closes, and the leak sanitizer can then no longer tell which of its
// memory was still reachable. So the driver stays loaded.
static void KeepGraphicsDriverLoaded() {
	for (const char* library : {"libEGL.so.1", "libEGL_mesa.so.0", "libGLESv2.so.2", "dri/swrast_dri.so"})
		dlopen(library, RTLD_LAZY | RTLD_NODELETE);
}

int main(int count, char** arguments) {
	KeepGraphicsDriverLoaded();
	testing::InitGoogleMock(&count, arguments);
	return RUN_ALL_TESTS();
}
