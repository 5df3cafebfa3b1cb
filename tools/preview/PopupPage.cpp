/*
 * Turns an HTML file into a popup page, loads the page's resources and draws it with the native
 * renderer. Show is a coroutine that suspends while the resources load, so ShowPopupPage can
 * return before the popup is there.
 */
#include "preview/PopupPage.h"

#include "velmora/engine/device/Files.h"
#include "velmora/engine/picture/Screen.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/platform/core/logging/PlatformLoggerBuilder.h"
#include "velmora/platform/popuppages/page/PageConverter.h"
#include "velmora/platform/popuppages/page/PageResources.h"
#include "velmora/platform/popuppages/renderer/NativePopupRenderer.h"
#include <filesystem>

namespace {

using namespace velmora::Popups;

constexpr int SampleCountdownInSeconds = 30;
constexpr int SamplePriceCount = 9;

// The path is taken by value, so the coroutine owns a copy that outlasts the caller's temporary.
Task<> Show(std::filesystem::path file) {
	const auto logger = PlatformLoggerBuilder({}, {}).Build();
	const PageSettings settings{{Screen::width(), Screen::height()}, SampleCountdownInSeconds, logger.get()};
	std::string html = Files::ReadAllText(file);
	// Prices are filled in before the conversion, which then sees plain text: "{{offer-price-3}}"
	// becomes "$9.99".
	for (int number = 1; number <= SamplePriceCount; ++number)
		html = Replace(html, "{{offer-price-" + ToText(number) + "}}", Format("${0}.99", number * number));
	const auto page = std::make_shared<PopupConfig>(ConvertPage(html, settings));
	const std::filesystem::path folder = file.parent_path();
	// The folder is passed as its parent and its own name: for "/a/b/page.html" these are "/a" and
	// "b".
	co_await LoadResources(page, {folder.parent_path(), folder.filename(), logger}, {});
	const TextMap fonts{{"default", "text"}, {"title", "title"}, {"strong", "strong"}};
	NativePopupRenderer({*logger, fonts, {}, INT16_MAX}).RenderPopup(*page, {}, true).SetActive(true);
}

} // namespace

void ShowPopupPage(const std::string& file, Object&) {
	// A bare "page.html" has an empty parent path, so it is made absolute before Show takes the
	// folder from it.
	Show(std::filesystem::absolute(file).lexically_normal()).Forget();
}
