#pragma once

#include "velmora/engine/picture/Graphic.h"
#include "velmora/engine/picture/Sprite.h"

namespace velmora {

struct ProjectedPlane;

// How an image shows only a part of itself, as bars and cooldowns do.
ENUM_OF(std::uint8_t, Fill, None,
	Horizontal, // from the left edge; from the end: from the right
	Vertical,   // from the lower edge; from the end: from the upper one
	Clockwise,  // radial, from the top
	Counterclockwise);

// A picture that fills its object's rectangle. Without a sprite it is a plain rectangle in its tint. A sprite with
// nine-slice borders keeps its corners; where there is no room for them, they shrink.
class Image : public Graphic {
public:
	const Sprite& sprite() const { return sprite_; }
	void SetSprite(Sprite sprite) { sprite_ = std::move(sprite); }

	// Whether the sprite keeps its aspect ratio, centred in the rectangle.
	bool keepsProportions() const { return keepsProportions_; }

	Fill fill() const { return fill_; }
	bool fillsFromEnd() const { return fillsFromEnd_; }
	void SetFill(Fill fill, bool fromEnd = false);
	float fillAmount() const { return fillAmount_; }
	// Clamped to [0, 1].
	void SetFillAmount(float amount);

	// Where a bright band crosses the image. At 0 and at 1 nothing of it shows.
	float shineLocation() const { return shineLocation_; }
	void SetShineLocation(float location) { shineLocation_ = location; }

	// Makes the hit test use the sprite's alpha mask.
	void SetTouchesOpaqueOnly(bool only) { touchesOpaqueOnly_ = only; }
	bool TakesTouch(Vector2 screenPoint) const override;

	// Copies sprite, tint, look, fill and all other settings, including whether it is enabled.
	void CopyFrom(const Image& other);

	void List(Members& m) override;
	void Draw(Painter& painter) override;

private:
	Rect PictureArea() const;
	void DrawWhole(Painter& painter, const ProjectedPlane& plane, const Rect& area) const;
	void DrawPart(Painter& painter, const ProjectedPlane& plane, const Rect& area) const;
	void DrawShine(Painter& painter, const ProjectedPlane& plane, const Rect& area) const;

	Sprite sprite_;
	Fill fill_ = Fill::None;
	bool fillsFromEnd_ = false;
	bool keepsProportions_ = false;
	bool touchesOpaqueOnly_ = false;
	float fillAmount_ = 1;
	float shineLocation_ = 0;
};

} // namespace velmora
