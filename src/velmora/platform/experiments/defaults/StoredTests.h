#pragma once

#include "velmora/platform/experiments/ABTestConfig.h"

namespace velmora::Experiments {

// Serializes the tests in the binary format of core/serialization/Nrbf.h.
std::string SerializeTests(const std::vector<ABTestTest>& tests);
// Throws FormatException for invalid data. A stored null gives an empty list.
std::vector<ABTestTest> DeserializeTests(std::string_view bytes);

} // namespace velmora::Experiments
