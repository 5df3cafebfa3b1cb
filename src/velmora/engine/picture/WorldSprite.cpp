/*
 * Draws a sprite on the plane that the painter takes from the object's transform, with its tint
 * and look.
 */
#include "velmora/engine/picture/WorldSprite.h"

#include "velmora/engine/picture/Painter.h"
#include "velmora/engine/scene/Object.h"

namespace velmora {

void WorldSprite::List(Members& m) {
	Graphic::List(m);
	m("sprite", sprite_);
}

void WorldSprite::Draw(Painter& painter) {
	painter.DrawSprite(painter.PlaneOf(object().transform()), sprite_, tint_, look_);
}

} // namespace velmora
