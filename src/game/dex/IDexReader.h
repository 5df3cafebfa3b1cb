#pragma once

#include "base/collections/OrderedMap.h"
#include "base/events/BindableEvent.h"
#include "game/rules/CharacterAge.h"

#include <memory>
#include <string>

struct AreaData;
struct BadgeDexEntry;
struct CritterDexEntry;

// The player's collection book as the screens see it: species, badges, and the rewards that wait. Asking about an id
// adds an empty entry for it, so an entry in the maps does not mean that anything was achieved.
class IDexReader {
public:
	using CritterEntries = OrderedMap<std::string, std::shared_ptr<CritterDexEntry>>; // by species
	using BadgeEntries = OrderedMap<std::string, std::shared_ptr<BadgeDexEntry>>;     // by badge

	virtual ~IDexReader() = default;

	virtual IEventBinder<std::int64_t>& score() const = 0;
	virtual IEventBinder<bool>& hasAnyRewardToCollect() const = 0;
	virtual IEventBinder<bool>& hasAnyCritterRewardToCollect() const = 0;
	virtual IEventBinder<bool>& hasAnyBadgeRewardToCollect() const = 0;

	virtual const CritterEntries& cacheData() const = 0;
	// Both throw ArgumentException unless the age is Baby or Adult.
	virtual bool IsCaught(const std::string& id, CharacterAge age) const = 0;
	virtual bool IsRewardCollected(const std::string& id, CharacterAge age) const = 0;
	// Where the species lives, or the first area. Null until the dex service has begun its work.
	virtual std::shared_ptr<const AreaData> GetCharacterFoundArea(const std::string& critterId) const = 0;

	virtual const BadgeEntries& badgeCacheData() const = 0;
	virtual std::shared_ptr<BadgeDexEntry> GetBadgeEntry(const std::string& badgeId) const = 0;
	// Whether its first tier is reached, and whether the rewards of all its tiers are collected.
	virtual bool IsBadgeUnlocked(const std::string& badgeId) const = 0;
	virtual bool IsBadgeRewardCollected(const std::string& badgeId) const = 0;
};
