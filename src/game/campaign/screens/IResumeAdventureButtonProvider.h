#pragma once

#include "engine/scene/Ref.h"

class UiButton;

// Whoever shows the button that leads back to the highest stage. A tutorial points at it.
class IResumeAdventureButtonProvider {
public:
	virtual ~IResumeAdventureButtonProvider() = default;
	virtual Ref<UiButton> resumeButton() const = 0;
};
