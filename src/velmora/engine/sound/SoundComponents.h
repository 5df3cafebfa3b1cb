#pragma once

namespace velmora {

// Registers the sound components for use in templates.
void RegisterSoundComponents();

} // namespace velmora
