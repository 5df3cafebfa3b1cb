#pragma once

// Registers the drawing and text components for use in templates.
void RegisterPictureComponents();
