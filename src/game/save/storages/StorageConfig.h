#pragma once

#include <string_view>
#include <vector>

namespace critters {

struct StorageType;

// All types of storages in a save, in the order in which they are read.
class StorageConfig {
public:
	static const std::vector<const StorageType*>& Types();
};

} // namespace critters
