#pragma once

#include "engine/scene/Ref.h"

#include <string>

class CustomEventSystem;

// Keeps all input from the interface for as long as it exists, so that no way out of a task leaves the game blocked.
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
