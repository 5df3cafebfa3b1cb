#pragma once

#include "velmora/platform/sampler/statistics/INimbelStats.h"

#include <functional>
#include <memory>
#include <string>

namespace velmora::Sampler {

// A value that is measured every frame, and the type of statistics for it.
struct NimbelLogger {
	std::string name;
	std::function<float()> logFrame; // returns a non-finite value if there is no reading
	std::function<std::unique_ptr<INimbelStats>()> createStats;
};

} // namespace velmora::Sampler
