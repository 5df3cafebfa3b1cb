#include "game/app/Bootstrapper.h"

#include "engine/scene/Scenes.h"
#include "game/app/SceneNames.h"

namespace critters {

void Bootstrapper::OnCreated() { Scenes::Load(SceneNames::AppDelegate); }

} // namespace critters
