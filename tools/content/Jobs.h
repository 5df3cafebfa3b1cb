#pragma once

#include <functional>
#include <vector>

namespace Content {

// Runs the jobs in parallel, one thread per core. A failed job does not stop the others; the exception thrown at the
// end lists all errors.
void RunJobs(const std::vector<std::function<void()>>& jobs);

} // namespace Content
