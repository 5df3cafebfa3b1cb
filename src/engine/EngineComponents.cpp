/*
 * Registers the engine's own components, group by group; App::Run calls it before the game
 * registers its own.
 */
#include "engine/EngineComponents.h"

#include "engine/motion/MotionComponents.h"
#include "engine/picture/PictureComponents.h"
#include "engine/sound/SoundComponents.h"
#include "engine/ui/InterfaceComponents.h"

namespace velmora {

void RegisterEngineComponents() {
	RegisterPictureComponents();
	RegisterInterfaceComponents();
	RegisterMotionComponents();
	RegisterSoundComponents();
}

} // namespace velmora
