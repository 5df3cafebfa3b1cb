#include "game/icons/AtlasSprite.h"

#include "velmora/base/records/Members.h"

namespace critters {

void AtlasSprite::List(Members& m) { m("Atlas", atlas)("Sprite", sprite)("SpriteAddressIsGuid", spriteAddressIsGuid); }

} // namespace critters
