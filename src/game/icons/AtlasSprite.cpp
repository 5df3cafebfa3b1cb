#include "game/icons/AtlasSprite.h"

#include "base/Members.h"

void SpriteReference::List(Members& m) {
	m("Atlas", atlas)("Sprite", sprite)("SpriteAddressIsGuid", spriteAddressIsGuid);
}
