/*
 * Makes the SoundSource component type available to ComponentTypes under the name "SoundSource".
 */
#include "velmora/engine/sound/SoundComponents.h"

#include "velmora/engine/scene/ComponentTypes.h"
#include "velmora/engine/sound/SoundSource.h"

namespace velmora {

void RegisterSoundComponents() { ComponentTypes::Add<SoundSource>("SoundSource"); }

} // namespace velmora
