#include "velmora/platform/popuppages/renderer/VideoLibraries.h"

#include "velmora/base/Exception.h"

#include <dlfcn.h>
#include <libavformat/version.h>
#include <libswscale/version.h>

namespace velmora::Popups {

VideoLibraries::Files VideoLibraries::DefaultFiles() {
	return {"libavformat.so." AV_STRINGIFY(LIBAVFORMAT_VERSION_MAJOR),
		"libswscale.so." AV_STRINGIFY(LIBSWSCALE_VERSION_MAJOR)};
}

VideoLibraries::VideoLibraries(const Files& files) {
	for (const std::string& file : files) {
		void* const handle = ::dlopen(file.c_str(), RTLD_LAZY);
		if (!handle) throw InvalidOperationException("The video library " + file + " is not installed.");
		handles.push_back(handle);
	}
}

void* VideoLibraries::FindFunction(const char* name) const {
	for (void* handle : handles)
		if (void* function = ::dlsym(handle, name)) return function;
	throw InvalidOperationException(std::string("The video libraries lack ") + name + ".");
}

} // namespace velmora::Popups
