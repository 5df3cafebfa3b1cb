/*
 * Gives ids as the text of a new GUID, and random numbers as doubles.
 */
#include "platform/core/Generators.h"

#include "base/Guid.h"
#include "base/random/Random.h"

namespace velmora {

std::string GuidGenerator::GenerateId() { return Guid::New().ToText(); }

double RandomGenerator::GenerateRandom() { return RandomEngine().NextDouble(); }

} // namespace velmora
