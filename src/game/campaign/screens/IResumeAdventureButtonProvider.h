#pragma once

#include "velmora/engine/scene/Ref.h"

namespace critters {

class UiButton;

// Gives tutorials the button that leads back to the highest stage.
class IResumeAdventureButtonProvider {
public:
	virtual ~IResumeAdventureButtonProvider() = default;
	virtual Ref<UiButton> resumeButton() const = 0;
};

} // namespace critters
