#pragma once

#include "platform/experiments/ABTestConfig.h"

namespace Velmora::Experiments {

// The stored form of the known tests: an array of objects in the binary format of core/serialization/Nrbf.h.
std::string SerializeTests(const std::vector<ABTestTest>& tests);
// Throws FormatException for anything else. A stored null gives no tests.
std::vector<ABTestTest> DeserializeTests(std::string_view bytes);

} // namespace Velmora::Experiments
