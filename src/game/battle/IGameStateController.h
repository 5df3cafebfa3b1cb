#pragma once

// The scene in which battles are fought.
class IGameStateController {
public:
	virtual ~IGameStateController() = default;
	// Brings back who has fallen and heals the whole party.
	virtual void ReviveTeam() = 0;
};
