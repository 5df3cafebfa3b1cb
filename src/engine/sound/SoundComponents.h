#pragma once

// Registers the sound components for use in templates.
void RegisterSoundComponents();
