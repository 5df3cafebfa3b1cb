#pragma once

#include "velmora/engine/math/Geometry.h"
#include "velmora/engine/scene/Ref.h"

#include <vector>

namespace critters {

class CharacterWalk;

// Keeps the pictures of fighters apart, so that all can be seen. The rules have no collisions: several fighters may
// stand at the same position. This class never changes those positions, but gives each picture an offset by separation
// steering: overlapping bodies push each other apart, and a spring pulls them back.
class BodySpacing {
public:
	// Adds a fighter to the next call of Relax.
	void Add(CharacterWalk& fighter);
	// Advances the offsets by one step. Outside battles, the pictures only return to their positions.
	void Relax(float seconds, bool inFight);

private:
	struct Body {
		CharacterWalk* fighter;
		Vector3 position; // the position in the rules
		Vector3 offset; // from place to the picture
		float radius;
		float height;
		Vector3 push = {};
	};

	static void PushApart(Body& first, Body& second);
	static void Move(Body& body, float seconds, bool inFight);

	std::vector<Body> bodies;
};

} // namespace critters
