#include "engine/EngineComponents.h"

#include "engine/picture/PictureComponents.h"
#include "engine/sound/SoundComponents.h"
#include "engine/ui/InterfaceComponents.h"

void RegisterEngineComponents() {
	RegisterPictureComponents();
	RegisterInterfaceComponents();
	RegisterSoundComponents();
}
