#pragma once

#include "velmora/engine/scene/Ref.h"

#include <string>

namespace velmora {
class CustomEventSystem;
}

namespace critters {

// Blocks all input to the interface during its lifetime (RAII), so that input is released however a task ends.
class InputBlock {
public:
	explicit InputBlock(std::string blocker);
	~InputBlock();
	InputBlock(const InputBlock&) = delete;
	InputBlock& operator=(const InputBlock&) = delete;

private:
	const std::string blocker;
	const Ref<CustomEventSystem> events;
};

} // namespace critters
