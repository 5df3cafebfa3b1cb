/*
 * Throws the exception with which FillLookup reports a repeated key.
 */
#include "game/tables/Lookup.h"

#include "velmora/base/Exception.h"

namespace critters {

void ThrowDuplicateKey(const std::string& key) { throw ArgumentException("Two records have the key " + key); }

} // namespace critters
