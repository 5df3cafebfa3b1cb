#include "game/icons/AddressableHandlers.h"

#include "velmora/base/Owned.h"

#include <map>

namespace critters {

namespace {

// Global state of the process, like the loaded assets. Each handler removes itself.
std::int32_t nextId = 0;

std::map<std::int32_t, IDisposable*>& Registry() {
	static auto& registry = *new std::map<std::int32_t, IDisposable*>(); // handlers may outlive other static objects
	return registry;
}

} // namespace

std::int32_t AddressableHandlers::GetId() { return std::exchange(nextId, nextId == INT32_MAX ? 0 : nextId + 1); }

void AddressableHandlers::Add(std::int32_t id, IDisposable& handler) { Registry()[id] = &handler; }

void AddressableHandlers::Remove(std::int32_t id) { Registry().erase(id); }

void AddressableHandlers::ReleaseAll() {
	while (!Registry().empty()) Registry().extract(Registry().begin()).mapped()->Dispose();
}

std::size_t AddressableHandlers::count() { return Registry().size(); }

} // namespace critters
