#pragma once

#include <cstddef>
#include <cstdint>

class IDisposable;

// The registry of all asset handles that hold a load, so that they can be released in one call. It owns none of them.
class AddressableHandlers {
public:
	// Counts up, and starts again at 0 after the largest number.
	static std::int32_t GetId();
	static void Add(std::int32_t id, IDisposable& handler);
	static void Remove(std::int32_t id);

	static void ReleaseAll();
	static std::size_t count();
};
