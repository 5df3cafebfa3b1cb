#pragma once

#include "velmora/engine/math/Geometry.h"
#include "velmora/engine/picture/Visual.h"

namespace velmora {

// Makes its object and the descendants part of the interface (screen space); anything without a canvas above it is in
// the world. An outermost canvas covers the screen. Canvases are drawn by their sorting order, equal ones in tree
// order. A nested canvas belongs to its parent canvas, unless it has its own order: then it is sorted separately, and
// masks above it do not clip it.
class Canvas : public Visual {
public:
	int order() const { return order_; }
	// From -32768 to 32767; higher orders are drawn on top.
	void SetOrder(int order);
	bool hasOwnOrder() const { return hasOwnOrder_; }
	void SetHasOwnOrder(bool has) { hasOwnOrder_ = has; }

	bool isOutermost() const;

	// Only stored: the screen is always 1080 units wide.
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

} // namespace velmora
