#pragma once

#include "velmora/engine/math/Color.h"
#include "velmora/engine/math/Rect.h"
#include "velmora/engine/picture/Look.h"
#include "velmora/engine/picture/Visual.h"
#include "velmora/engine/ui/TouchSurface.h"

namespace velmora {

// Base class of the components that draw something: a tint, a look, and whether it is a target for hit tests. In the
// interface it fills its object's rectangle; in the world it is drawn at the object's position.
class Graphic : public Visual, public ITouchSurface {
public:
	// Multiplies the picture's colours.
	const Color& tint() const { return tint_; }
	void SetTint(const Color& tint);
	float alpha() const { return tint_.alpha; }
	void SetAlpha(float alpha) { SetTint(tint_.WithAlpha(alpha)); }

	Look look() const { return look_; }
	void SetLook(Look look) { look_ = look; }

	void SetTakesTouches(bool takes) { takesTouches_ = takes; }
	bool TakesTouch(Vector2 screenPoint) const override;

	void List(Members& m) override;

protected:
	// The object's rectangle, relative to its pivot; empty in the world.
	Rect area() const;

	Color tint_;
	Look look_ = Look::Normal;
	bool takesTouches_ = false;
};

} // namespace velmora
