#pragma once

#include "base/collections/OrderedMap.h"
#include "game/save/BaseStorage.h"

#include <string>

class BadgeRepository;
struct BadgeDexEntry;

// The player's progress on each badge.
class BadgeDexStorage : public BaseStorage<BadgeDexStorage> {
public:
	NAMED(BadgeDexStorage);

	OrderedMap<std::string, std::shared_ptr<BadgeDexEntry>> entries; // by badge

	// An empty entry is added for a badge that has none.
	std::shared_ptr<BadgeDexEntry> GetEntry(const std::string& badgeId);
	// Badges that the repository lacks have no reward; without a repository there is none at all.
	bool HasAnyRewardToCollect(const BadgeRepository* badgeRepository) const;

	bool saveOnCloud() const override { return true; }
	void List(Members& m);
};
