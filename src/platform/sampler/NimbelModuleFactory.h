#pragma once

#include "platform/sampler/NimbelConfig.h"
#include "platform/sampler/NimbelLogger.h"
#include "platform/sampler/NimbelSubsystems.h"

// Turns the sampler's configuration into its monitors and loggers.
namespace Velmora::Sampler::NimbelModuleFactory {

std::unique_ptr<NimbelSubsystems> CreateSubsystems(const NimbelConfig& config);
// In the order in which they measure. They refer to the subsystems, which must outlive them.
std::vector<NimbelLogger> CreateLoggers(const LoggerConfigs& configs, NimbelSubsystems& subsystems);

} // namespace Velmora::Sampler::NimbelModuleFactory
