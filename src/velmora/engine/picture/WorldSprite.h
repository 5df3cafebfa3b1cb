#pragma once

#include "velmora/engine/picture/Graphic.h"
#include "velmora/engine/picture/Sprite.h"

namespace velmora {

// A sprite in the world, at its native size, with its pivot at the object's position.
class WorldSprite : public Graphic {
public:
	const Sprite& sprite() const { return sprite_; }
	void SetSprite(Sprite sprite) { sprite_ = std::move(sprite); }

	void List(Members& m) override;
	void Draw(Painter& painter) override;

private:
	Sprite sprite_;
};

} // namespace velmora
