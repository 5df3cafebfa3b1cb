#pragma once

#include <string>
#include <string_view>

namespace velmora::Telemetry {

// Joins name and unit with "_". If one of them is blank, returns the other.
std::string GetMetricFullName(std::string_view metricName, std::string_view unit);

// Both convert to lower case and replace all characters except letters, digits, "_" and "." by "_". Tags may also
// contain "/" and "-".
std::string SanitizeMetricName(std::string_view metricName);
std::string SanitizeTag(std::string_view tagValue);

} // namespace velmora::Telemetry
