#include "game/icons/AtlasSprite.h"

#include "base/records/Members.h"

void SpriteReference::List(Members& m) {
	m("Atlas", atlas)("Sprite", sprite)("SpriteAddressIsGuid", spriteAddressIsGuid);
}
