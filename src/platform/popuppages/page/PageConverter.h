#pragma once

#include "platform/popuppages/page/PopupConfig.h"

namespace Velmora {
class IPlatformLogger;
}

namespace Velmora::Popups {

struct PageSettings {
	Vector2 viewport; // in pixels; it decides the orientation, too
	int closeBlockTimeInSeconds = 0;
	IPlatformLogger* logger = nullptr;
};

// Parses a page and turns its box tree into object configurations. Only div, a, p, span, h1 to h5, button, img, timer
// and source become nodes; text directly inside other elements is dropped, and their children become top-level nodes.
// Throws when the page has no body, a node outside it, or an unreadable position or size. Any thread.
PopupConfig ConvertPage(std::string_view html, const PageSettings& settings);

} // namespace Velmora::Popups
