#pragma once

#include <cstdint>
#include <string>

enum class CharacterAge : std::uint8_t;

// The player's collection book, as services tell it what happened.
class IDexService {
public:
	virtual ~IDexService() = default;
	// Says whether the species was not yet captured at that age. An unknown species is not recorded.
	virtual bool AddCritter(const std::string& id, CharacterAge age) = 0;
};
