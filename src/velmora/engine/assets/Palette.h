#pragma once

#include "velmora/engine/math/Color.h"

#include <optional>

namespace velmora {

// The named colours of the game, from the table `colors.csv`. Wherever a colour is written as text, its name will do:
// "ink", or "ink/35" for an alpha of 35 percent. Any thread.
class Palette {
public:
	static std::optional<Color> Find(std::string_view name);
	// Throws an ArgumentException when there is none.
	static Color Get(std::string_view name);
};

} // namespace velmora
