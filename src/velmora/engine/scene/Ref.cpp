/*
 * Gives each entity a slot and the slot's current generation, which its references copy. Ending an
 * entity raises the slot's generation, so old references no longer match, and frees the slot for
 * reuse.
 */
#include "velmora/engine/scene/Ref.h"

#include "velmora/base/Exception.h"

#include <vector>

namespace velmora {

namespace {

// Slot 0 is never given out: an empty reference points there.
struct Slots {
	std::vector<std::uint32_t> generations{1};
	std::vector<Entity*> entities{nullptr};
	std::vector<std::uint32_t> free;
};

Slots& TheSlots() {
	static auto* slots = new Slots;
	return *slots;
}

std::uint32_t noSlot = 1;

}  // namespace

std::uint32_t* Entity::generations = &noSlot;

Entity::Entity() {
	auto& slots = TheSlots();
	if (slots.free.empty()) {
		slot = static_cast<std::uint32_t>(slots.generations.size());
		slots.generations.push_back(1);
		slots.entities.push_back(this);
		// push_back may have moved the counters, so the shared pointer is set anew.
		generations = slots.generations.data();
	} else {
		slot = slots.free.back();
		slots.free.pop_back();
		slots.entities[slot] = this;
	}
	generation = generations[slot];
}

Entity::~Entity() { EndReferences(); }

void Entity::EndReferences() {
	// A destroyed entity comes here again from its destructor. Without this check its slot would
	// be freed twice and given to two entities.
	if (!exists()) return;
	// References made at generation 1 fail once the slot is at 2, where its next entity starts.
	++generations[slot];
	TheSlots().free.push_back(slot);
}

Entity* RefBase::entity() const { return *this ? TheSlots().entities[slot] : nullptr; }

void RefBase::ThrowDestroyed() { throw InvalidOperationException("The object or component has been destroyed"); }

} // namespace velmora
