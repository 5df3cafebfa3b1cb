#pragma once

#include "velmora/base/events/BindableEvent.h"

#include <cstdint>

namespace critters {

// Holds the selected skill slot as an observable value.
class ISkillSelectionHandler {
public:
	virtual ~ISkillSelectionHandler() = default;
	virtual IEventBinder<std::uint8_t>& selectedSkillBinder() = 0;
	virtual void Set(std::uint8_t slot) = 0;
	std::uint8_t value() { return selectedSkillBinder().value(); }
};

} // namespace critters
