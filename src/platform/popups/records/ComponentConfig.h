#pragma once

#include "platform/popups/records/Popup.h"

namespace Velmora::Popups {

// What an element of a page holds: a label, an image, a button and so on.
struct ComponentConfig {
	virtual ~ComponentConfig() = default;

	std::string type;
};

// An element that a renderer of the game draws.
struct CustomConfig : ComponentConfig {
	TextMap attributes;
	std::string tagName;
	std::string internalText;

	// Empty when the element names no renderer.
	std::string customRendererKey() const { return attributes.ValueOr("custom-renderer", {}); }
};

} // namespace Velmora::Popups
