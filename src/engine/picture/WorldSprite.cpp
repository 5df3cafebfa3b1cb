/*
 * Draws a sprite at its object's place and lists it among the component's members.
 */
#include "engine/picture/WorldSprite.h"

#include "engine/Object.h"
#include "engine/picture/Painter.h"

void WorldSprite::List(Members& m) {
	Graphic::List(m);
	m("sprite", sprite_);
}

void WorldSprite::Draw(Painter& painter) {
	painter.DrawSprite(painter.SheetOf(object().place()), sprite_, tint_, look_);
}
