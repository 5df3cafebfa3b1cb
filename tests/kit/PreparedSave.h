#pragma once

class SaveBuilder;

// How far the player has come when a test begins. SaveBuilder.cpp says what each holds.
enum class PreparedSave {
	// The very first start.
	Nothing,
	// The first critter is chosen, the lessons lie ahead.
	New,
	// A party of three at stage 1-2-1.
	AfterLessons,
	// Every feature open, 30 critters, 40 relics.
	MiddleGame,
	// The last difficulty, 300 critters, 2,000 relics.
	EndGame,
};
