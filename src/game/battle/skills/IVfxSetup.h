#pragma once

class Object;

// An effect that is told whom it is aimed at when it is placed.
class IVfxSetup {
public:
	virtual ~IVfxSetup() = default;
	virtual void SetTarget(const Object& target) = 0;
};
