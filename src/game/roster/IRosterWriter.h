#pragma once

#include "game/roster/IRoster.h"
#include "game/roster/IRosterReader.h"

namespace critters {

class CharacterFactory;
class CharacterInstance;
class RosterStorage;

// Changes the critters that the screens show. Critters are added and removed through the client's broker.
class IRosterWriter : public IRosterReader, public IRoster {
public:
	using Instances = std::vector<std::shared_ptr<CharacterInstance>>;

	virtual void SetCache(const CharacterFactory& characterFactory, const RosterStorage& rosterStorage) = 0;

	// Ignores empty ids. Throws ArgumentException when there are more members than slots.
	virtual void SetParty(const std::vector<std::string>& membersUniqueIds) = 0;
	virtual void SetLockedPartySlots(std::uint8_t count) = 0;
	virtual void AddRosterExpansion() = 0;
	virtual void SetLevelCap(std::uint8_t cap) = 0;
	virtual void RemoveLevelCap() = 0;

	// The cache's own objects, not copies. Null when the critter does not exist.
	virtual std::shared_ptr<CharacterInstance> GetMemberInstance(const std::string& characterUniqueId) const = 0;
	virtual Instances GetPartyMembersInstances() const = 0;
	virtual Instances GetMembersInstances(const std::vector<std::string>& uniqueIds) const = 0;

	virtual void MarkCharacterAsSeen(const std::string& characterUniqueId) = 0;
	// Returns whether any critter was marked as new.
	virtual bool RemoveCrittersNewBadge() = 0;
	virtual void SetCharacterLocked(const std::string& characterUniqueId, bool isLocked) = 0;

	virtual void TriggerRosterChanged() = 0;
	virtual void NotifyCharacterUpgraded(std::shared_ptr<NewCharacterHandler> character) = 0;
	virtual void NotifyCharactersHealed() = 0;
};

} // namespace critters
