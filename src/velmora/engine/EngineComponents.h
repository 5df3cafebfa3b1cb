#pragma once

namespace velmora {

// Registers every component class of the engine for use in templates.
void RegisterEngineComponents();

} // namespace velmora
