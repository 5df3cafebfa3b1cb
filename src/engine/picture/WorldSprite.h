#pragma once

#include "engine/picture/Graphic.h"
#include "engine/picture/Sprite.h"

// A picture that stands in the world with its pivot at the object's place, as large as it was drawn.
class WorldSprite : public Graphic {
public:
	const Sprite& sprite() const { return sprite_; }
	void SetSprite(Sprite sprite) { sprite_ = std::move(sprite); }

	void List(Members& m) override;
	void Draw(Painter& painter) override;

private:
	Sprite sprite_;
};
