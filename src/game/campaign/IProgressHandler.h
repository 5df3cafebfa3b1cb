#pragma once

struct AreaIndex;

// A backend client that changes its part of the save when the player reaches a new stage.
class IProgressHandler {
public:
	virtual ~IProgressHandler() = default;
	virtual void OnPlayerProgress(const AreaIndex& highestAchievedStage) = 0;
};
