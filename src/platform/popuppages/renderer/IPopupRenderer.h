#pragma once

#include <functional>
#include <string>

class Object;

namespace Velmora::Popups {

struct PopupConfig;

struct PopupClick {
	std::string action;
	std::string clickEventName;
};

// Builds the engine's objects for a page. Main thread only.
class IPopupRenderer {
public:
	using ClickHandler = std::function<void(const PopupClick&)>;

	virtual ~IPopupRenderer() = default;

	// The root is inactive, so nothing in the page starts before it is shown. A failure leaves no objects behind.
	virtual Object& RenderPopup(const PopupConfig& page, ClickHandler onClick, bool debugMode) = 0;
};

} // namespace Velmora::Popups
