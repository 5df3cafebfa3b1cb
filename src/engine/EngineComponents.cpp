#include "engine/EngineComponents.h"

#include "engine/motion/MotionComponents.h"
#include "engine/picture/PictureComponents.h"
#include "engine/sound/SoundComponents.h"
#include "engine/ui/InterfaceComponents.h"

void RegisterEngineComponents() {
	RegisterPictureComponents();
	RegisterInterfaceComponents();
	RegisterMotionComponents();
	RegisterSoundComponents();
}
