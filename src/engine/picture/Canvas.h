#pragma once

#include "engine/math/Geometry.h"
#include "engine/picture/Visual.h"

// Makes its object and all below part of the interface. An outermost canvas covers the screen; whatever has none above
// stands in the world. Canvases are drawn by their order, equal ones as they stand in the tree. A nested canvas belongs
// to the one around it, unless it has an order of its own: then it is drawn apart, and masks above do not cut it.
class Canvas : public Visual {
public:
	int order() const { return order_; }
	// From -32768 to 32767, higher ones above.
	void SetOrder(int order);
	bool hasOwnOrder() const { return hasOwnOrder_; }
	void SetHasOwnOrder(bool has) { hasOwnOrder_ = has; }

	bool isOutermost() const;

	// Kept for those who set it; the screen is always 1080 wide.
	float matchWeight() const { return matchWeight_; }
	void SetMatchWeight(float weight) { matchWeight_ = weight; }

	// Whether an object belongs to the interface.
	static bool Holds(const Object& object);

	void List(Members& m) override;
	void OnEnabled() override;
	void OnUpdate() override;
	void OnReparented() override;
	void Surround(Painter& painter) override;

	// Gives the rectangle the size of the screen.
	void CoverScreen();

private:
	// What the rectangle was before it covered the screen: a view is often made first and parented afterwards.
	struct OwnLayout {
		Vector2 anchorMin, anchorMax, pivot, size, position;
	};

	std::optional<OwnLayout> ownLayout;
	std::int16_t order_ = 0;
	bool hasOwnOrder_ = false;
	float coveredHeight = 0;
	float matchWeight_ = 0;
};
