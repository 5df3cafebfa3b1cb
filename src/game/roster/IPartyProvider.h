#pragma once

#include "base/events/BindableEvent.h"

#include <array>

class NewCharacterHandler;

// The critters that go into battle: the player's party, or the one picked for a dungeon.
class IPartyProvider {
public:
	// Five places, the empty ones null.
	using Party = std::array<std::shared_ptr<NewCharacterHandler>, 5>;

	virtual ~IPartyProvider() = default;
	virtual IEventBinder<>& partyChangedBinder() const = 0;
	// Null for an empty place.
	virtual std::shared_ptr<NewCharacterHandler> GetPartyMember(std::int32_t index) const = 0;
	virtual Party GetParty() = 0;
};
