#pragma once

#include "base/events/BindableEvent.h"
#include "game/critters/CharacterInfoTabType.h"

// Says which tab about the selected critter is shown.
class ICharacterInfoTabSelectionHandler {
public:
	virtual ~ICharacterInfoTabSelectionHandler() = default;
	virtual IEventBinder<CharacterInfoTabType>& selectedTabBinder() = 0;
	virtual void Set(CharacterInfoTabType tab) = 0;
	CharacterInfoTabType value() { return selectedTabBinder().value(); }
};
