#pragma once

#include "velmora/base/events/BindableEvent.h"

#include <array>

namespace critters {

class NewCharacterHandler;

// Provides the critters that fight in a battle: the player's party, or the one selected for a dungeon.
class IPartyProvider {
public:
	// Five slots; an empty slot is null.
	using Party = std::array<std::shared_ptr<NewCharacterHandler>, 5>;

	virtual ~IPartyProvider() = default;
	virtual IEventBinder<>& partyChangedBinder() const = 0;
	// Null when the slot is empty.
	virtual std::shared_ptr<NewCharacterHandler> GetPartyMember(std::int32_t index) const = 0;
	virtual Party GetParty() = 0;
};

} // namespace critters
