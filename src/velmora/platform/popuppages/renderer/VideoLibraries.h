#pragma once

#include <string>
#include <vector>

namespace velmora::Popups {

// Loads libavformat, libswscale and their dependencies at runtime, when the first video is played. Linking them would
// slow down every start, and the app would not start on devices without them. They are never unloaded.
class VideoLibraries {
public:
	using Files = std::vector<std::string>;

	// The versions that match the headers used in the build.
	static Files DefaultFiles();

	// Throws InvalidOperationException when a library cannot be loaded.
	explicit VideoLibraries(const Files& files);

	void* FindFunction(const char* name) const;

private:
	std::vector<void*> handles;
};

} // namespace velmora::Popups
