#pragma once

// Makes the components of clips, figures and particles known to templates.
void RegisterMotionComponents();
