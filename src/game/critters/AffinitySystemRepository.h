#pragma once

#include "base/collections/OrderedMap.h"
#include "game/critters/Traits.h"

#include <memory>

class Members;

// Which traits one trait beats and loses to.
struct AffinitySystemData {
	Traits trait{};
	Traits strongAgainst{};
	Traits weakAgainst{};

	void List(Members& m);
};

// The affinities of all traits.
struct AffinitySystemRepository {
	std::vector<std::shared_ptr<AffinitySystemData>> affinitySystemList;
	OrderedMap<Traits, std::shared_ptr<AffinitySystemData>> traits;

	void Prepare();
	// Takes the list from the look-up.
	void UpdateList();
	void List(Members& m);
};
