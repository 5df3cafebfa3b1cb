#pragma once

namespace velmora {

// Registers the components of clips, figures and particles for use in templates.
void RegisterMotionComponents();

} // namespace velmora
