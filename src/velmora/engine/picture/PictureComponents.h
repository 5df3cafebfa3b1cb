#pragma once

namespace velmora {

// Registers the drawing and text components for use in templates.
void RegisterPictureComponents();

} // namespace velmora
