#pragma once

// Registers every component class of the engine for use in templates.
void RegisterEngineComponents();
