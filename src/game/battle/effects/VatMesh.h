#pragma once

#include "engine/math/Color.h"
#include "engine/math/Geometry.h"
#include "engine/picture/Sprite.h"
#include "engine/picture/Visual.h"

// A mesh of textured quads whose vertices were baked for every frame of an animation. It shows the frame that it is
// told, between two baked ones a mix of both; VatAnimator does the telling. Lengths are units of pictures.
class VatMesh : public Visual {
public:
	// Three vertices of a quad in one frame; the fourth follows from them.
	struct Vertices {
		Vector2 lowerLeft;
		Vector2 lowerRight;
		Vector2 upperLeft;

		void List(Members& m) { m("lowerLeft", lowerLeft)("lowerRight", lowerRight)("upperLeft", upperLeft); }
	};

	struct Quad {
		Sprite sprite;
		float dissolveAt = 1; // it is cut out once the cutout value exceeds this
		std::vector<Vertices> frames;

		// Outside its frames it keeps the first or the last.
		Vertices At(float frame) const;
		void List(Members& m) { m("sprite", sprite)("dissolveAt", dissolveAt)("frames", frames); }
	};

	// What is set for each object apart.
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
