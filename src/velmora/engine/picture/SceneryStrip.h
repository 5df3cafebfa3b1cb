#pragma once

#include "velmora/engine/picture/Graphic.h"
#include "velmora/engine/picture/Sprite.h"

namespace velmora {

// A parallax layer: a sprite that tiles horizontally behind the world and scrolls as the fighters walk on. Strips are
// drawn in tree order, and the far ones move slowly. A flat colour can fill the screen above and below a strip.
class SceneryStrip : public Graphic {
public:
	const Sprite& sprite() const { return sprite_; }
	void SetSprite(Sprite sprite) { sprite_ = std::move(sprite); }

	// How far all strips have moved, in units of the world.
	static void SetHorizontalPan(float pan);
	static float horizontalPan();

	void List(Members& m) override;
	void Surround(Painter& painter) override;
	void Draw(Painter& painter) override;

private:
	Sprite sprite_;
	float speed = 1; // parallax factor
	float scale = 1.48f;
	float bottom = 12; // lower edge, from the middle of the screen
	Color above = Color::Clear;
	Color below = Color::Clear;
};

} // namespace velmora
