// A libFuzzer target: src/velmora/platform/html/README.md says how to run it.
// What it finds belongs into DecoderTest.cpp.

#include "velmora/platform/popuppages/page/DecodedImage.h"

#include <cassert>

using velmora::Popups::DecodedImage;

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* bytes, std::size_t size) {
	DecodedImage image;
	try {
		image = DecodedImage::Decode({reinterpret_cast<const char*>(bytes), size});
	} catch (const std::exception&) {
		return 0;
	}
	assert(!image.frames.empty());
	for (const Picture& frame : image.frames)
		assert(frame.width > 0 && frame.height > 0 && std::ssize(frame.pixels) == frame.width * frame.height * 4);
	return 0;
}
