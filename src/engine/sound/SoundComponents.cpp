/*
 * Makes SoundSource known to ComponentTypes under the name that templates use.
 */
#include "engine/sound/SoundComponents.h"

#include "engine/scene/ComponentTypes.h"
#include "engine/sound/SoundSource.h"

namespace velmora {

void RegisterSoundComponents() { ComponentTypes::Add<SoundSource>("SoundSource"); }

} // namespace velmora
