#pragma once

namespace velmora {
class Object;
}

namespace critters {

// An effect that is told its target when it is created.
class IVfxSetup {
public:
	virtual ~IVfxSetup() = default;
	virtual void SetTarget(const Object& target) = 0;
};

} // namespace critters
