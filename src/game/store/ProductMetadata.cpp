/*
 * Combines a metadata entry's key, shifted up 32 bits, with its mixed value into one hash.
 */
#include "game/store/ProductMetadata.h"

#include "velmora/base/collections/OrderedSlots.h"

namespace critters {

std::uint64_t ProductMetadata::ToHashCode() const { return static_cast<std::uint64_t>(key) << 32 | MixKey(value); }

} // namespace critters
