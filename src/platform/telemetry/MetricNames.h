#pragma once

#include <string>
#include <string_view>

namespace Velmora::Telemetry {

// The name and "_" and the unit, or the one of them that is not blank.
std::string GetMetricFullName(std::string_view metricName, std::string_view unit);

// Both give lower case, with "_" for each character but letters, digits, "_" and "."; a tag also keeps "/" and "-".
std::string SanitizeMetricName(std::string_view metricName);
std::string SanitizeTag(std::string_view tagValue);

} // namespace Velmora::Telemetry
