#include "engine/sound/SoundComponents.h"

#include "engine/scene/ComponentTypes.h"
#include "engine/sound/SoundSource.h"

void RegisterSoundComponents() { ComponentTypes::Add<SoundSource>("SoundSource"); }
