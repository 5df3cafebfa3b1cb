#pragma once

#include "platform/experiments/ABTestConfig.h"

// The stored form of the known tests: an array of objects in the binary format published as [MS-NRBF]. A general
// deserializer of that format makes objects of whatever classes the data name, a known way to run foreign code. This
// one accepts the one array of the one class and nothing else.
namespace Velmora::Experiments::Nrbf {

std::string Serialize(const std::vector<ABTestTest>& tests);
// Throws FormatException for anything else. A stored null gives no tests.
std::vector<ABTestTest> Deserialize(std::string_view bytes);

} // namespace Velmora::Experiments::Nrbf
