#pragma once

#include <cstddef>
#include <cstdint>

namespace velmora {
class IDisposable;
}

namespace critters {

// A registry of all asset handlers, so that all loaded assets can be released in one call. It does not own the
// handlers.
class AddressableHandlers {
public:
	// Starts again at 0 after the largest integer.
	static std::int32_t GetId();
	static void Add(std::int32_t id, IDisposable& handler);
	static void Remove(std::int32_t id);

	static void ReleaseAll();
	static std::size_t count();
};

} // namespace critters
