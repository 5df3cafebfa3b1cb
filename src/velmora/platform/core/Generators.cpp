#include "velmora/platform/core/Generators.h"

#include "velmora/base/Guid.h"
#include "velmora/base/random/Random.h"

namespace velmora {

std::string GuidGenerator::GenerateId() { return Guid::New().ToText(); }

double RandomGenerator::GenerateRandom() { return RandomEngine().NextDouble(); }

} // namespace velmora
