#include "game/icons/AddressableHandlers.h"

#include "base/Owned.h"

#include <map>

namespace {

// They belong to the process, like the loaded assets. Every handle takes itself out.
std::int32_t nextId = 0;

std::map<std::int32_t, IDisposable*>& Registry() {
	static auto& registry = *new std::map<std::int32_t, IDisposable*>(); // handles may outlive other statics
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
