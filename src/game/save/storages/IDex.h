#pragma once

#include <cstdint>
#include <string>

namespace critters {

enum class CharacterAge : std::uint8_t;

// Tells whether the player has ever captured a species as a baby or an adult.
class IDex {
public:
	virtual ~IDex() = default;
	virtual bool Captured(const std::string& characterId, CharacterAge age) = 0;
};

} // namespace critters
