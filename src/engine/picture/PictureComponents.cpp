/*
 * Ties the component types of this folder, and the label from the text folder, to the names they
 * are registered under.
 */
#include "engine/picture/PictureComponents.h"

#include "engine/picture/Camera.h"
#include "engine/picture/Canvas.h"
#include "engine/picture/DepthGroup.h"
#include "engine/picture/Group.h"
#include "engine/picture/Image.h"
#include "engine/picture/Mask.h"
#include "engine/picture/SceneryStrip.h"
#include "engine/picture/WorldSprite.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/text/Label.h"

namespace velmora {

// The names are plain text, independent of the class names: renaming a class leaves them valid,
// while changing a text here changes what a template has to say.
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
