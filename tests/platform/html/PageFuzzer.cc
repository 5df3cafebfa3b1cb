// A libFuzzer target, which is no part of the build. Compile it and src/platform/html with
// -fsanitize=fuzzer,address,undefined, and link the libraries base, engine and platform-core of the "check" preset.
// What it finds belongs into HostilePagesTest.cpp.

#include "platform/html/PageHost.h"
#include "platform/html/dom/DomParser.h"

using namespace Velmora::Html;

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* bytes, std::size_t size) {
	const std::string_view text(reinterpret_cast<const char*>(bytes), size);
	try {
		CssData::Parse(nullptr, text, {1080, 1920});
		ParsePage(text, {1080, 1920}, "portrait");
	} catch (const PageTooComplexException&) {
		// The one error that a page may cause.
	}
	PageHost().Exercise(text);
	return 0;
}
