/*
 * Hands nine component types to the ComponentTypes registry, each under a string that equals its
 * class name. The string is independent of the C++ identifier, so renaming a class leaves its
 * registered name as it was. A new component needs its include and its own line here.
 */
#include "velmora/engine/picture/PictureComponents.h"

#include "velmora/engine/picture/Camera.h"
#include "velmora/engine/picture/Canvas.h"
#include "velmora/engine/picture/DepthGroup.h"
#include "velmora/engine/picture/Group.h"
#include "velmora/engine/picture/Image.h"
#include "velmora/engine/picture/Mask.h"
#include "velmora/engine/picture/SceneryStrip.h"
#include "velmora/engine/picture/WorldSprite.h"
#include "velmora/engine/scene/ComponentTypes.h"
#include "velmora/engine/text/Label.h"

namespace velmora {

void RegisterPictureComponents() {
	ComponentTypes::Add<Camera>("Camera");
	ComponentTypes::Add<Canvas>("Canvas");
	ComponentTypes::Add<DepthGroup>("DepthGroup");
	ComponentTypes::Add<Group>("Group");
	ComponentTypes::Add<Image>("Image");
	ComponentTypes::Add<Label>("Label");
	ComponentTypes::Add<Mask>("Mask");
	ComponentTypes::Add<SceneryStrip>("SceneryStrip");
	ComponentTypes::Add<WorldSprite>("WorldSprite");
}

} // namespace velmora
