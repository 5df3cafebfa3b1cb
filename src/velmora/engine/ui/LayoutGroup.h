#pragma once

#include "velmora/engine/ui/Alignment.h"
#include "velmora/engine/ui/IMeasurable.h"
#include "velmora/engine/ui/Padding.h"
#include "velmora/engine/ui/Rectangle.h"

namespace velmora {

// Base class of Row, Column and Grid, which arrange the active children that have a rectangle. Code that changes a
// field must call InvalidateMeasure afterwards.
class LayoutGroup : public Component, public IMeasurable {
public:
	Padding padding;
	Alignment alignment = Alignment::TopLeft;
	// Whether a child's scale affects the space that it takes. Off, scale is only visual, and cards can pop in without
	// pushing others.
	bool scaleCounts = false;

	void InvalidateMeasure();

	// The minimum size of the children.
	virtual float MinWidth() = 0;
	virtual float MinHeight(float width) = 0;
	// Places the children within this size.
	virtual void Arrange(Vector2 size) = 0;

	void List(Members& m) override;
	void OnEnabled() override;
	void OnDisabled() override;

protected:
	template<class Visit>
	void ForEachChild(const Visit& visit) const {
		for (Object* child : object().children()) {
			Rectangle* rectangle = child->isActiveLocally() ? child->transform().rectangle() : nullptr;
			if (rectangle) visit(*rectangle);
		}
	}
	Vector2 ScaleOf(const Rectangle& child) const {
		if (!scaleCounts) return {1, 1};
		const Vector3& scale = child.object().transform().scale();
		return {std::abs(scale.x), std::abs(scale.y)};
	}
	// From the upper left corner of this group. The room is the size times the child's scale.
	void Put(Rectangle& child, Vector2 corner, Vector2 size) const { child.TakeRoom(corner, size, ScaleOf(child)); }
};

} // namespace velmora
