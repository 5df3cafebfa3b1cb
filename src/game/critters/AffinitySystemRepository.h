#pragma once

#include "game/critters/Traits.h"
#include "velmora/base/collections/OrderedMap.h"

#include <memory>

namespace velmora {
class Members;
}

namespace critters {

// One row of the type chart: the traits that a trait is strong and weak against.
struct AffinitySystemData {
	Traits trait{};
	Traits strongAgainst{};
	Traits weakAgainst{};

	void List(Members& m);
};

// The type chart.
struct AffinitySystemRepository {
	std::vector<std::shared_ptr<AffinitySystemData>> affinitySystemList;
	OrderedMap<Traits, std::shared_ptr<AffinitySystemData>> traits;

	void Prepare();
	// Rebuilds the list from the map.
	void UpdateList();
	void List(Members& m);
};

} // namespace critters
