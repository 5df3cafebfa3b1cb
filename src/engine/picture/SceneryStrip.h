#pragma once

#include "engine/picture/Graphic.h"
#include "engine/picture/Sprite.h"

// A picture that repeats from side to side behind the world and moves as the fighters walk on. Strips lie one above the
// other in tree order; the far ones are slow. Above the first and below the last, a colour goes on.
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
	float speed = 1; // share of the pan
	float scale = 1.48f;
	float bottom = 12; // lower edge, from the middle of the screen
	Color above = Color::Clear;
	Color below = Color::Clear;
};
