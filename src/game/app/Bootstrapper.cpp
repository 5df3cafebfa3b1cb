#include "game/app/Bootstrapper.h"

#include "game/app/SceneNames.h"
#include "velmora/engine/scene/Scenes.h"

namespace critters {

void Bootstrapper::OnCreated() { Scenes::Load(SceneNames::AppDelegate); }

} // namespace critters
