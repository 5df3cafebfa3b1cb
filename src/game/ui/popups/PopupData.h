#pragma once

#include <string>

// What a popup is opened with. Each kind of popup adds its own.
struct PopupData {
	std::string address; // of the popup's template

	virtual ~PopupData() = default;

protected:
	PopupData() = default;
};
