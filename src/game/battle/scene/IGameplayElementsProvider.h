#pragma once

class CharacterPack;
class CharacterWalk;
class HealthBar;

// The screen that hangs health bars and speech bubbles over the fighters.
class IGameplayElementsProvider {
public:
	virtual ~IGameplayElementsProvider() = default;
	// Sets the fighter's `healthBar` to the custom bar or, without one, to a bar of its own, and sets that bar up.
	virtual void ProvideHealthBar(CharacterWalk& characterWalk, bool isAlly, HealthBar* customHealthBar) = 0;
	// Lets a new enemy team say something now and then. Returns at once.
	virtual void SetupConversation(CharacterPack& enemyParty) = 0;
};
