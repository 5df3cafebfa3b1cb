#pragma once

#include "velmora/platform/experiments/ABTestConfig.h"

namespace velmora {

// The A/B tests that the player takes part in. The server assigns the groups.
class IABTest {
public:
	virtual ~IABTest() = default;

	// The tests as last received from the server.
	virtual std::vector<ABTestTest> GetTests() = 0;
	// Keeps the player out of new tests, in later sessions as well.
	virtual void DisableNewTests() = 0;
	virtual void ResetDisableNewTests() = 0;
	// Removes the player from a test permanently, or prevents taking part in it.
	virtual void DisableSpecificTest(const std::string& testName) = 0;
};

} // namespace velmora
