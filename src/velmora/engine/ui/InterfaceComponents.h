#pragma once

namespace velmora {

// Registers the layout and widget components for use in templates.
void RegisterInterfaceComponents();

} // namespace velmora
