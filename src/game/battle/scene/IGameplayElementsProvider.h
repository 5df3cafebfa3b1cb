#pragma once

namespace critters {

class CharacterPack;
class CharacterWalk;
class HealthBar;

// Implemented by the screen that shows health bars and speech bubbles over the fighters.
class IGameplayElementsProvider {
public:
	virtual ~IGameplayElementsProvider() = default;
	// Sets up the fighter's `healthBar`: the custom one if given, otherwise one from the pool.
	virtual void ProvideHealthBar(CharacterWalk& characterWalk, bool isAlly, HealthBar* customHealthBar) = 0;
	// Lets a new enemy team show speech bubbles now and then. Returns immediately.
	virtual void SetupConversation(CharacterPack& enemyParty) = 0;
};

} // namespace critters
