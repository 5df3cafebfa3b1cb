#pragma once

#include "engine/math/Geometry.h"
#include "engine/scene/Ref.h"

#include <vector>

class CharacterWalk;

// Keeps the bodies of a fight apart, so that each can be seen. The rules know no collisions: two fighters may stand on
// one point, and a small one well inside a boss. So the places that the rules use stay as they are, and each picture is
// shifted from there by separation steering: bodies that overlap push each other off, and a spring draws them back.
class BodySpacing {
public:
	// Who takes part in the next Relax.
	void Add(CharacterWalk& fighter);
	// One step. Outside a fight the pictures only return to their places.
	void Relax(float seconds, bool inFight);

private:
	struct Body {
		CharacterWalk* fighter;
		Vector3 place; // by the rules
		Vector3 offset; // from there to the picture
		float radius;
		float height;
		Vector3 push = {};
	};

	static void PushApart(Body& first, Body& second);
	static void Move(Body& body, float seconds, bool inFight);

	std::vector<Body> bodies;
};
