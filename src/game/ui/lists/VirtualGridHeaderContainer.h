#pragma once

#include "engine/ui/Rectangle.h"

// Carries the header view of one group of a grouped grid. Like a cell container, without motions and taps.
class VirtualGridHeaderContainer : public Component {
public:
	int groupIndex = 0;

	Rectangle& containerRect() const { return *rc; }
	Object* content() const { return content_.get(); }
	// Returns the former content, hidden, for the caller to recycle. Null empties the container.
	Object* SetContent(Object* newContent);

	void List(Members& m) override;

private:
	Ref<Rectangle> rc;
	Ref<Object> contentParent;
	Ref<Object> content_;
};
