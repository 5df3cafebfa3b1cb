#pragma once

#include "game/critters/CharacterInfoTabType.h"
#include "velmora/base/events/BindableEvent.h"

namespace critters {

// Holds the selected tab of the critter panel as an observable value.
class ICharacterInfoTabSelectionHandler {
public:
	virtual ~ICharacterInfoTabSelectionHandler() = default;
	virtual IEventBinder<CharacterInfoTabType>& selectedTabBinder() = 0;
	virtual void Set(CharacterInfoTabType tab) = 0;
	CharacterInfoTabType value() { return selectedTabBinder().value(); }
};

} // namespace critters
