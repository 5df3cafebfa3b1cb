#pragma once

#include "kit/BattleField.h"

// The battle field for tests that play thousands of fights. The rules are untouched; what is only seen or heard (health
// bars, the effects and sounds of skills) is left out, and an enemy's pictures stay loaded once it has been met.
class QuickBattleField : public BattleField {
public:
	// The seed chooses the starter too.
	explicit QuickBattleField(std::uint64_t seed);
	~QuickBattleField() override;

	void KeepLoaded(const Team& enemies);

private:
	std::map<std::string, Critter> keptEnemies;
};
