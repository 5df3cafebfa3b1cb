#pragma once

#include <string>

namespace velmora {
class Object;
}

// Shows a critter or boss in a grid of poses. "fox": the midpoint of each animation clip. "fox:Attack": twelve frames
// of that clip.
void ShowFigure(const std::string& name, Object& canvas);
