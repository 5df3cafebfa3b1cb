#pragma once

#include <string>

namespace critters {

// The base of records that describe a popup to open. The game's own popups take constructor arguments instead.
struct PopupData {
	std::string address; // of the popup's template

	virtual ~PopupData() = default;

protected:
	PopupData() = default;
};

} // namespace critters
