#pragma once

#include "base/events/BindableEvent.h"

class NewCharacterHandler;

// Says which critter the player has selected. The screens that show one critter follow it.
class ICharacterSelectionHandler {
public:
	virtual ~ICharacterSelectionHandler() = default;

	// Its value is null while nobody is selected.
	virtual IEventBinder<std::shared_ptr<NewCharacterHandler>>& selectedCharacterBinder() = 0;
	virtual void Set(std::int32_t partyMemberIndex) = 0;

	std::shared_ptr<NewCharacterHandler> selectedCharacter() { return selectedCharacterBinder().value(); }
};
