#pragma once

namespace critters {

struct AreaIndex;

// Implemented by backend clients that update their part of the save when the player reaches a new stage.
class IProgressHandler {
public:
	virtual ~IProgressHandler() = default;
	virtual void OnPlayerProgress(const AreaIndex& highestAchievedStage) = 0;
};

} // namespace critters
