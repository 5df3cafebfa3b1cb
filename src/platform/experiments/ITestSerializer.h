#pragma once

#include "platform/experiments/ABTestConfig.h"

namespace Velmora {

// Keeps the tests that the player has been in between runs.
class ITestSerializer {
public:
	virtual ~ITestSerializer() = default;

	virtual void Save(const std::vector<ABTestTest>& tests) = 0;
	virtual std::vector<ABTestTest> Load() = 0;
	virtual void Clear() = 0;
};

} // namespace Velmora
