#pragma once

#include "game/roster/IPartyProvider.h"
#include "velmora/base/collections/OrderedMap.h"
#include "velmora/base/collections/OrderedSet.h"

#include <string>
#include <vector>

namespace critters {

// Read access to the player's critters and party.
class IRosterReader : public IPartyProvider {
public:
	using Characters = OrderedMap<std::string, std::shared_ptr<NewCharacterHandler>>; // by unique id
	using PartyIds = std::array<std::string, 5>;                                       // empty slots have empty ids

	virtual std::int32_t rosterSize() const = 0;
	virtual PartyIds partyMembers() const = 0;
	virtual IEventBinder<>& rosterChangedBinder() const = 0;
	virtual IEventBinder<>& charactersHealed() const = 0;
	virtual IEventBinder<std::uint8_t>& lockedPartySlotsChangedBinder() const = 0;
	virtual IEventBinder<std::uint8_t>& rosterExpansionsBinder() const = 0;
	virtual IEventBinder<std::string>& characterAddedBinder() const = 0;
	virtual IEventBinder<std::shared_ptr<NewCharacterHandler>>& characterUpgradedBinder() const = 0;

	// Null when the critter does not exist.
	virtual std::shared_ptr<NewCharacterHandler> GetCharacterHandler(const std::string& uniqueId) const = 0;
	virtual std::int32_t GetActivePartySize() const = 0;
	virtual std::uint8_t levelCap() const = 0; // 255 means none
	virtual bool CharacterIsInParty(const std::string& uniqueId) const = 0;
	virtual std::int32_t CharacterPartyIndex(const std::string& uniqueId) const = 0; // -1 when it is not in the party
	virtual const Characters& roster() const = 0;
	// All critters outside the party, except the given one, which may be null.
	virtual std::vector<std::shared_ptr<NewCharacterHandler>> GetNonPartyRosterMembers(
		const NewCharacterHandler* character) const = 0;
	virtual std::shared_ptr<NewCharacterHandler> GetAnyAvailableCharacterToLevelUp() const = 0;
	virtual std::shared_ptr<NewCharacterHandler> GetAnyAvailableCharacterToRankUp(std::int32_t targetRank) const = 0;
	// The current party, with its free slots filled by the most powerful other critters.
	virtual PartyIds GetBestParty() const = 0;
	// Critters that have left the party and are regenerating their health.
	virtual OrderedSet<std::shared_ptr<NewCharacterHandler>>& healingCharacters() = 0;
	virtual const std::string& GetStartingCharacterId() const = 0;
};

} // namespace critters
