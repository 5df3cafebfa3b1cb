// A libFuzzer target, which is no part of the build: src/platform/html/README.md says how to run it.
// What it finds belongs into HostilePagesTest.cpp.

#include "platform/html/PageHost.h"
#include "platform/popuppages/page/PageConverter.h"

using namespace Velmora;

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* bytes, std::size_t size) {
	const std::string_view text(reinterpret_cast<const char*>(bytes), size);
	try {
		Popups::ConvertPage(text, {size % 3 == 0 ? Vector2{1920, 1080} : Vector2{1080, 1920}});
	} catch (const Html::PageTooComplexException&) {
		// These two are the errors that a page may cause.
	} catch (const FormatException&) {
	}
	Html::PageHost().Exercise(text);
	return 0;
}
