#pragma once

class SaveBuilder;

// The player's progress at the start of a test. See SaveBuilder.cpp for the details.
enum class PreparedSave {
	// The first start of the game.
	Nothing,
	// The starter critter is chosen, and the tutorials have not started.
	New,
	// The tutorials are done; a party of three at stage 1-2-1.
	AfterLessons,
	// All features are unlocked; 30 critters and 40 pieces of equipment.
	MiddleGame,
	// The last difficulty; 300 critters and 2,000 pieces of equipment.
	EndGame,
};
