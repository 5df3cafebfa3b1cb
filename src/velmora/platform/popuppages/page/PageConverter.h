#pragma once

#include "velmora/platform/popuppages/page/PopupConfig.h"

namespace velmora {
class IPlatformLogger;
}

namespace velmora::Popups {

struct PageSettings {
	Vector2 viewport; // in pixels; also determines the orientation
	int closeBlockTimeInSeconds = 0;
	IPlatformLogger* logger = nullptr;
};

// Converts an HTML page to object configurations. Only div, a, p, span, h1 to h5, button, img, timer and source become
// nodes; text directly inside other elements is dropped, and their children become top-level nodes. Throws if the page
// has no body, nodes outside of it, or an invalid position or size. Thread-safe.
PopupConfig ConvertPage(std::string_view html, const PageSettings& settings);

} // namespace velmora::Popups
