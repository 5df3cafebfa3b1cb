#pragma once

#include "platform/experiments/ABTestConfig.h"

namespace Velmora {

// The A/B tests that this player is in. The server assigns the groups; the client only remembers them.
class IABTest {
public:
	virtual ~IABTest() = default;

	// As the server last sent them.
	virtual std::vector<ABTestTest> GetTests() = 0;
	// Keeps the player out of tests that begin from now on, also in later runs.
	virtual void DisableNewTests() = 0;
	virtual void ResetDisableNewTests() = 0;
	// The player leaves this test for good, or never enters it.
	virtual void DisableSpecificTest(const std::string& testName) = 0;
};

} // namespace Velmora
