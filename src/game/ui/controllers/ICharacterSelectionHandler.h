#pragma once

#include "velmora/base/events/BindableEvent.h"

namespace critters {

class NewCharacterHandler;

// Holds the selected critter as an observable value. Screens that show one critter bind to it.
class ICharacterSelectionHandler {
public:
	virtual ~ICharacterSelectionHandler() = default;

	// The value is null while no critter is selected.
	virtual IEventBinder<std::shared_ptr<NewCharacterHandler>>& selectedCharacterBinder() = 0;
	virtual void Set(std::int32_t partyMemberIndex) = 0;

	std::shared_ptr<NewCharacterHandler> selectedCharacter() { return selectedCharacterBinder().value(); }
};

} // namespace critters
