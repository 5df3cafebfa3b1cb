#pragma once

// Makes the components of pictures and texts known to templates.
void RegisterPictureComponents();
