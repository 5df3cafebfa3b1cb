#pragma once

#include "velmora/platform/experiments/ABTestConfig.h"

namespace velmora {

// Stores the player's tests between sessions.
class ITestSerializer {
public:
	virtual ~ITestSerializer() = default;

	virtual void Save(const std::vector<ABTestTest>& tests) = 0;
	virtual std::vector<ABTestTest> Load() = 0;
	virtual void Clear() = 0;
};

} // namespace velmora
