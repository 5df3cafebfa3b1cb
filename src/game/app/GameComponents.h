#pragma once

namespace critters {

// Registers the component classes of all features, so that templates can use them.
void RegisterGameComponents();

} // namespace critters
