#pragma once

#include "game/rules/CharacterAge.h"
#include "velmora/base/collections/OrderedMap.h"
#include "velmora/base/events/BindableEvent.h"

#include <memory>
#include <string>

namespace critters {

struct AreaData;
struct BadgeDexEntry;
struct CritterDexEntry;

// Read access to the dex, the player's collection book: species, badges, and uncollected rewards. Asking about an id
// creates an empty entry for it, so the existence of an entry does not mean that the player has achieved anything.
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
	// The first area where the species can be caught, or else the first area of the game. Null until DexService is
	// initialised.
	virtual std::shared_ptr<const AreaData> GetCharacterFoundArea(const std::string& critterId) const = 0;

	virtual const BadgeEntries& badgeCacheData() const = 0;
	virtual std::shared_ptr<BadgeDexEntry> GetBadgeEntry(const std::string& badgeId) const = 0;
	// Unlocked means that the first tier is reached; collected, that the rewards of all tiers are.
	virtual bool IsBadgeUnlocked(const std::string& badgeId) const = 0;
	virtual bool IsBadgeRewardCollected(const std::string& badgeId) const = 0;
};

} // namespace critters
