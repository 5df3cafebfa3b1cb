#pragma once

#include <functional>
#include <string>

namespace velmora {
class Object;
}

namespace velmora::Popups {

struct PopupConfig;

struct PopupClick {
	std::string action;
	std::string clickEventName;
};

// Creates the scene objects of a popup page. Main thread only.
class IPopupRenderer {
public:
	using ClickHandler = std::function<void(const PopupClick&)>;

	virtual ~IPopupRenderer() = default;

	// Returns an inactive root object, so that nothing on the page starts before it is shown. If it fails, all created
	// objects are destroyed.
	virtual Object& RenderPopup(const PopupConfig& page, ClickHandler onClick, bool debugMode) = 0;
};

} // namespace velmora::Popups
