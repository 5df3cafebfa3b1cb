#pragma once

#include "game/roster/IRoster.h"
#include "game/rules/Defines.h"
#include "game/save/storages/BaseStorage.h"
#include "velmora/base/collections/OrderedMap.h"

#include <array>
#include <optional>
#include <string>

namespace critters {

class CharacterInstance;

// The player's critters and the party.
class RosterStorage : public BaseStorage<RosterStorage>, public IRoster {
public:
	NAMED(RosterStorage);
	using Critters = OrderedMap<std::string, std::shared_ptr<CharacterInstance>>; // by unique id
	using Party = std::array<std::optional<std::string>, Defines::MaxPartySlots>;

	std::uint8_t lockedPartySlots = 2;
	Critters characters;
	// Critters whose species is missing in the game's data. They return when the species exists again.
	Critters unknownCharacters;
	Party partyMembers; // unique ids by slot
	std::optional<std::string> startingCharacterId;
	std::uint8_t levelCap = NoLevelCap;
	std::uint8_t rosterExpansions = 0;

	std::shared_ptr<ICharacterInstance> GetCharacter(const std::string& uniqueId) const override;
	// Does not remove the id from the party.
	std::shared_ptr<ICharacterInstance> RemoveCharacter(const std::string& uniqueId) override;
	bool IsCharacterInParty(const std::string& uniqueId) const override;
	bool TryAddCharacter(std::shared_ptr<CharacterInstance> characterInstance) override;
	void SetStartingCharacterId(const std::string& characterId) override { startingCharacterId = characterId; }

	bool saveOnCloud() const override { return true; }
	void List(Members& m);
};

} // namespace critters
