#pragma once

#include "base/events/BindableEvent.h"

#include <string>

// What the player has already learnt.
class ITutorialReader {
public:
	virtual ~ITutorialReader() = default;
	virtual bool IsTutorialDone(const std::string& tutorialId) const = 0;
	virtual IEventBinder<>& GetTutorialCompleteBinder(const std::string& tutorialId) = 0;
};
