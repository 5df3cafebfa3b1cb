#pragma once

#include <string>
#include <vector>

namespace Velmora::Popups {

// libavformat and libswscale, with the libraries that they bring along. They are loaded when the first video plays:
// linked, they would slow down every start, and a device without them could not start at all. They stay loaded.
class VideoLibraries {
public:
	using Files = std::vector<std::string>;

	// The versions that the headers of the build describe.
	static Files DefaultFiles();

	// Throws InvalidOperationException when one cannot be loaded.
	explicit VideoLibraries(const Files& files);

	void* FindFunction(const char* name) const;

private:
	std::vector<void*> handles;
};

} // namespace Velmora::Popups
