#pragma once

#include "velmora/base/collections/CaseInsensitiveMap.h"

#include <string>

namespace velmora::Popups {

// The content of a page element, such as a label, an image or a button.
struct ComponentConfig {
	virtual ~ComponentConfig() = default;

	std::string type;
};

// An element displayed by one of the game's own renderers.
struct CustomConfig : ComponentConfig {
	CaseInsensitiveMap<std::string> attributes;
	std::string tagName;
	std::string internalText;

	// Empty when the element specifies no renderer.
	std::string customRendererKey() const { return attributes.ValueOr("custom-renderer", {}); }
};

} // namespace velmora::Popups
