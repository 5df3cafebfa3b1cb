#pragma once

#include "velmora/engine/math/Rect.h"
#include "velmora/engine/scene/Component.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/ui/Anchors.h"

#include <algorithm>

namespace velmora {

class ContentSize;
class IMeasurable;
class SizeHint;
class LayoutGroup;
class Ratio;

// The layout rectangle of an interface object. Its anchors are two points of the parent's rectangle, as fractions from
// the lower left corner; they span the anchor area, and the stored size is added to that. With both anchors in one
// point it is simply the size. The object's position is that of the pivot.
//
// Size and position follow the parent immediately and can be read at any time. Inside a layout group the group decides,
// in the frame's layout phase or on SettleNow. In a template, an object's position is the anchored position.
class Rectangle : public Component {
public:
	Vector2 anchorMin() const { return anchors.min; }
	Vector2 anchorMax() const { return anchors.max; }
	Vector2 pivot() const { return pivot_; }
	void SetAnchors(Vector2 min, Vector2 max);
	void SetAnchors(Vector2 point) { SetAnchors(point, point); }
	// Keeps the anchored position, so the rectangle moves.
	void SetPivot(Vector2 pivot);

	// The pivot's offset from the anchors, or from the point between them that matches the pivot.
	Vector2 anchoredPosition() const { return anchoredPosition_; }
	void SetAnchoredPosition(Vector2 position);

	// The size beyond the anchor area.
	Vector2 sizeBeyondAnchors() const { return sizeBeyondAnchors_; }
	void SetSizeBeyondAnchors(Vector2 size);

	// The whole size. Setting it keeps the anchors.
	Vector2 size() const;
	float width() const { return size().x; }
	float height() const { return size().y; }
	void SetSize(Vector2 size);
	void SetWidth(float width);
	void SetHeight(float height);

	// From the corners of the anchor area to those of the rectangle: lower left and upper right.
	Vector2 lowerInset() const { return anchoredPosition_ - sizeBeyondAnchors_ * pivot_; }
	Vector2 upperInset() const { return lowerInset() + sizeBeyondAnchors_; }
	void SetInsets(Vector2 lower, Vector2 upper);
	// Covers the parent's rectangle.
	void Stretch();

	// The rectangle in local space, where the pivot is the origin.
	Rect area() const;
	// Its axis-aligned bounding box on the screen.
	Rect screenArea() const;
	// Converts a screen point to local space; false when the rectangle is seen edge-on or has scale 0.
	bool FromScreen(Vector2 screenPoint, Vector2& own) const;
	bool ContainsScreenPoint(Vector2 screenPoint) const;

	// Marks the layout dirty: the preferred size of this object's content may have changed.
	void InvalidateMeasure();
	// Called by Ratio.
	void RatioChanged();
	// Forces the layout of this subtree now, and of the ancestors that decide its size.
	void SettleNow();

	// Its preferred size in a layout group, never below the minimum. It comes from the first of these that applies: its
	// SizeHint, its Ratio, its content, its own size.
	float PreferredWidth() {
		if (preferredWidth < 0) preferredWidth = std::max(LikedWidth(), MinWidth());
		return preferredWidth;
	}
	float PreferredHeight(float width) {
		RememberFor(width);
		if (preferredHeight < 0) preferredHeight = std::max(LikedHeight(width), MinHeight(width));
		return preferredHeight;
	}
	// Its minimum size, for when space is short.
	float MinWidth() {
		if (minWidth < 0) minWidth = std::max(LeastWidth(), 0.0f);
		return minWidth;
	}
	float MinHeight(float width) {
		RememberFor(width);
		if (minHeight < 0) minHeight = std::max(LeastHeight(width), 0.0f);
		return minHeight;
	}

	void List(Members& m) override;
	void OnEnabled() override;
	void OnDisabled() override;

private:
	friend class Layout;
	friend class LayoutGroup;
	friend class Transform;

	// The components of the object that have a say in layout.
	struct Parts {
		std::size_t components = 0; // how many the object had when they were looked up
		LayoutGroup* group = nullptr;
		SizeHint* element = nullptr;
		ContentSize* content = nullptr;
		Ratio* ratio = nullptr;
		IMeasurable* wish = nullptr;
		Component* measurable = nullptr;
	};

	const Parts& parts() const;
	LayoutGroup* group() const;
	IMeasurable* wish() const;
	Rectangle* above() const;
	// The rectangle above, if it has a layout group.
	Rectangle* groupAbove() const;
	// The size apart from what a layout group made of it.
	Vector2 ownSize() const;
	Vector2 anchorArea() const;
	void SetOwnSize(Vector2 beyondAnchors);

	// For Transform: computes the position from the parent's rectangle, and receives change notifications.
	Vector3 Follow(const Vector3& before) const;
	void ParentChanged();
	void Scaled();
	void Resized();

	// For layout: takes a position in a group, from the group's upper left corner; fits the content; arranges its own
	// group, whose size is final.
	void TakeRoom(Vector2 corner, Vector2 size, Vector2 scale);
	void FitContent();
	void Settle();
	void ClearMeasurements();
	void RememberFor(float width) {
		if (heightsFor == width) return;
		heightsFor = width;
		preferredHeight = minHeight = -1;
	}
	// The uncached measurements behind PreferredWidth and its relatives.
	float LikedWidth();
	float LikedHeight(float width);
	float LeastWidth();
	float LeastHeight(float width);

	Anchors anchors;
	Vector2 pivot_{0.5f, 0.5f};
	Vector2 sizeBeyondAnchors_;
	Vector2 anchoredPosition_;

	mutable Parts parts_;
	// Derived from the fields above and the parent; valid unless the transform's positionDirty is set.
	mutable Vector2 size_;
	mutable Vector2 anchorPoint;

	// Before a layout group gave it another size.
	Vector2 sizeBeforeGroup;
	bool grouped = false;

	// Cached measurements, or -1; the heights are valid for the width in heightsFor.
	float preferredWidth = -1;
	float minWidth = -1;
	float preferredHeight = -1;
	float minHeight = -1;
	float heightsFor = -1;
	Vector2 settledSize;
	bool stale = true;
	bool waiting = false;
};

} // namespace velmora
