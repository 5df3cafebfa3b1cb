#pragma once

#include "platform/sampler/statistics/INimbelStats.h"

#include <functional>
#include <memory>
#include <string>

namespace Velmora::Sampler {

// One thing that is measured in every frame, and how its values are summarised.
struct NimbelLogger {
	std::string name;
	std::function<float()> logFrame; // a value that is not finite means: no reading
	std::function<std::unique_ptr<INimbelStats>()> createStats;
};

} // namespace Velmora::Sampler
