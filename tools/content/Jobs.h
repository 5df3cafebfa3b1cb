#pragma once

#include <functional>
#include <vector>

namespace Content {

// Runs all jobs on all cores. When some fail, the others still run; the exception thrown at the end names every fault.
void RunJobs(const std::vector<std::function<void()>>& jobs);

} // namespace Content
