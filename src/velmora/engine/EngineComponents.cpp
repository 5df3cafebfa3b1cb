/*
 * Registers the engine's components one area after another; App::Run calls it before the game
 * registers its own.
 */
#include "velmora/engine/EngineComponents.h"

#include "velmora/engine/motion/MotionComponents.h"
#include "velmora/engine/picture/PictureComponents.h"
#include "velmora/engine/sound/SoundComponents.h"
#include "velmora/engine/ui/InterfaceComponents.h"

namespace velmora {

void RegisterEngineComponents() {
	RegisterPictureComponents();
	RegisterInterfaceComponents();
	RegisterMotionComponents();
	RegisterSoundComponents();
}

} // namespace velmora
