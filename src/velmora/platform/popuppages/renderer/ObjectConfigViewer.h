/*
 * Keeps a flat copy of a node's settings and lists them as named members. SetConfig fills the
 * copy, and List reads nothing else.
 */
#pragma once

#include "velmora/engine/scene/Component.h"
#include "velmora/platform/popuppages/page/PopupConfig.h"

namespace velmora::Popups {

// Shows the configuration that an object was created from, for debugging.
class ObjectConfigViewer : public Component {
public:
	// Positions and sizes stay as written in the page, such as "50%", rather than as computed
	// pixels.
	std::string tagName, positionX, positionY, sizeWidth, sizeHeight, verticalAlign, horizontalAlign;
	std::vector<std::string> components;

	void SetConfig(const ObjectConfig& config) {
		tagName = config.tagName;
		// Makes a repeated call replace the list instead of extending it.
		components.clear();
		// Storing only the type makes the copy independent of the component's lifetime.
		for (const auto& component : config.components) components.push_back(component->type);
		positionX = config.position.x;
		positionY = config.position.y;
		sizeWidth = config.size.width;
		sizeHeight = config.size.height;
		verticalAlign = config.verticalAlign;
		horizontalAlign = config.horizontalAlign;
	}

	void List(Members& m) override {
		m("tagName", tagName)("components", components)("positionX", positionX)("positionY", positionY);
		m("sizeWidth", sizeWidth)("sizeHeight", sizeHeight);
		m("verticalAlign", verticalAlign)("horizontalAlign", horizontalAlign);
	}
};

} // namespace velmora::Popups
