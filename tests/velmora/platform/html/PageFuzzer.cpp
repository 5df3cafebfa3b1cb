// A libFuzzer target: src/velmora/platform/html/README.md says how to run it.
// What it finds belongs into HostilePagesTest.cpp.

#include "kit/TestClock.h"
#include "kit/TestDevice.h"
#include "velmora/platform/html/PageHost.h"
#include "velmora/platform/popuppages/page/PageConverter.h"

#include <cassert>

// The container catches what its boxes throw, so a fault would pass for a report.
static bool IsFault(const std::string& error) {
	return error.starts_with("Exception in box") || error.ends_with(" handle") || error.ends_with("context menu");
}

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* bytes, std::size_t size) {
	const std::string_view text(reinterpret_cast<const char*>(bytes), size);
	try {
		Popups::ConvertPage(text, {size % 3 == 0 ? Vector2{1920, 1080} : Vector2{1080, 1920}});
	} catch (const Html::PageTooComplexException&) {
		// These two are the errors that a page may cause.
	} catch (const FormatException&) {
	}

	// One host for all inputs: parsing its default stylesheet takes longer than most pages.
	static TestClock clock;
	static TestDevice device;
	static Html::PageHost host;
	[[maybe_unused]] static const bool isPrepared = (host.AnswerAllRequests(), true);
	clock.Pass(10);
	host.errors.clear();
	host.refreshes.clear();
	host.Exercise(text);
	host.container.GetHtml(Html::HtmlGenerationStyle::InHeader);
	assert(host.graphics.clipDepth() == 1);
	assert(text.contains("unpaintable") || std::ranges::none_of(host.errors, IsFault));
	return 0;
}
