#pragma once

#include "game/save/storages/BaseStorage.h"
#include "velmora/base/collections/OrderedMap.h"

#include <string>

namespace critters {

class BadgeRepository;
struct BadgeDexEntry;

// The player's progress on each badge.
class BadgeDexStorage : public BaseStorage<BadgeDexStorage> {
public:
	NAMED(BadgeDexStorage);

	OrderedMap<std::string, std::shared_ptr<BadgeDexEntry>> entries; // by badge

	// Creates an empty entry if there is none.
	std::shared_ptr<BadgeDexEntry> GetEntry(const std::string& badgeId);
	// Badges that are not in the repository have no reward. If it is null, the result is false.
	bool HasAnyRewardToCollect(const BadgeRepository* badgeRepository) const;

	bool saveOnCloud() const override { return true; }
	void List(Members& m);
};

} // namespace critters
