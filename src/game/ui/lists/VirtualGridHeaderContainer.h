#pragma once

#include "velmora/engine/ui/Rectangle.h"

namespace critters {

// Holds the header view of one group in a grouped grid. Unlike a cell container, it has no animations and no taps.
class VirtualGridHeaderContainer : public Component {
public:
	int groupIndex = 0;

	Rectangle& containerRect() const { return *rc; }
	Object* content() const { return content_.get(); }
	// Returns the former content, hidden, so that the caller can recycle it. Null empties the container.
	Object* SetContent(Object* newContent);

	void List(Members& m) override;

private:
	Ref<Rectangle> rc;
	Ref<Object> contentParent;
	Ref<Object> content_;
};

} // namespace critters
