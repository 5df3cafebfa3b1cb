#pragma once

// A fighter in the battle scene.
class ICharacterWalk {
public:
	virtual ~ICharacterWalk() = default;
	virtual bool ally() const = 0;
	// Hits take little from an immortal one, and never the last.
	virtual void SetImmortal(bool isImmortal) = 0;
	virtual void Die() = 0;
};
