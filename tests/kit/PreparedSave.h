#pragma once

class SaveBuilder;

// How far the player has come when a test begins. SaveBuilder.cpp says what each holds.
enum class PreparedSave {
	Nothing,      // the very first start
	New,		  // the first critter is chosen, the lessons lie ahead
	AfterLessons, // a party of three at stage 1-2-1
	MiddleGame,   // every feature open, 30 critters, 40 relics
	EndGame,      // the last difficulty, 300 critters, 2,000 relics
};
