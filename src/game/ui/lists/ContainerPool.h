#pragma once

#include "velmora/base/collections/OrderedMap.h"
#include "velmora/engine/scene/Object.h"

#include <deque>

namespace critters {

// The object pool of a virtual grid. Active containers show a cell and are found by its index; idle ones are hidden and
// reused, longest idle first. The pool grows when none is idle, and never shrinks.
template<class Container>
class ContainerPool {
public:
	Container* Find(int index) const {
		const Ref<Container>* found = active.Find(index);
		return found ? found->get() : nullptr;
	}
	// A copy, so that the caller may activate and return containers while it iterates.
	std::vector<int> indices() const {
		std::vector<int> all;
		for (const auto& entry : active) all.push_back(entry.key);
		return all;
	}

	template<class MakeContainer>
	Container& Activate(int index, const MakeContainer& make) {
		if (idle.empty()) idle.push_back(&make());
		Container& container = *idle.front();
		idle.pop_front();
		active.Set(index, &container);
		container.object().SetActive(true);
		return container;
	}
	// Hides the container and makes it idle. Returns null when the index has none.
	Container* Return(int index) {
		Container* container = Find(index);
		if (!container) return nullptr;
		active.Remove(index);
		idle.push_back(container);
		container->object().SetActive(false);
		return container;
	}

private:
	OrderedMap<int, Ref<Container>> active;
	std::deque<Ref<Container>> idle;
};

} // namespace critters
