#pragma once

#include <string_view>
#include <vector>

struct StorageType;

// The types of storages that a save may hold, in the order in which they are read.
class StorageConfig {
public:
	static const std::vector<const StorageType*>& Types();
};
