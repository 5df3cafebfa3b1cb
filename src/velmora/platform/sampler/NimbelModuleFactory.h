#pragma once

#include "velmora/platform/sampler/NimbelConfig.h"
#include "velmora/platform/sampler/NimbelLogger.h"
#include "velmora/platform/sampler/NimbelSubsystems.h"

// Creates the monitors and loggers that the configuration enables.
namespace velmora::Sampler::NimbelModuleFactory {

std::unique_ptr<NimbelSubsystems> CreateSubsystems(const NimbelConfig& config);
// In the order of measurement. The loggers refer to the subsystems, which must outlive them.
std::vector<NimbelLogger> CreateLoggers(const LoggerConfigs& configs, NimbelSubsystems& subsystems);

} // namespace velmora::Sampler::NimbelModuleFactory
