#pragma once

#include "velmora/engine/math/Color.h"
#include "velmora/engine/math/Geometry.h"
#include "velmora/engine/picture/Sprite.h"
#include "velmora/engine/picture/Visual.h"

namespace critters {

// A mesh of textured quads with the vertex positions baked for each frame of an animation. It draws the frame in its
// properties, and interpolates between two baked ones; VatAnimator advances the frame. Lengths are in picture units.
class VatMesh : public Visual {
public:
	// Three corners of a quad in one frame. The fourth completes the parallelogram.
	struct Vertices {
		Vector2 lowerLeft;
		Vector2 lowerRight;
		Vector2 upperLeft;

		void List(Members& m) { m("lowerLeft", lowerLeft)("lowerRight", lowerRight)("upperLeft", upperLeft); }
	};

	struct Quad {
		Sprite sprite;
		float dissolveAt = 1; // the quad disappears when cutoutValue exceeds this
		std::vector<Vertices> frames;

		// Interpolates between frames. Frame numbers outside the range are clamped.
		Vertices At(float frame) const;
		void List(Members& m) { m("sprite", sprite)("dissolveAt", dissolveAt)("frames", frames); }
	};

	// The values that VatAnimator changes.
	struct Properties {
		float currentFrame = 0;
		Color tint;
		float cutoutValue = 0;
	};

	std::vector<Quad> quads;
	Properties properties;

	void List(Members& m) override;
	void Draw(Painter& painter) override;
};

} // namespace critters
