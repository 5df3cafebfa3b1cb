#pragma once

#include <cstdint>
#include <string>

enum class CharacterAge : std::uint8_t;

// Whether the player has ever captured a species at an age.
class IDex {
public:
	virtual ~IDex() = default;
	virtual bool Captured(const std::string& characterId, CharacterAge age) = 0;
};
