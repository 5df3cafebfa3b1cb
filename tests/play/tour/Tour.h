#pragma once

#include "kit/TestPlayer.h"

// One screen of the game, and how a player gets there. TourTest.cpp visits every stop.
//
//     PICTURES=build/shots ./test play/tour Garden
struct TourStop {
	using Action = std::function<void(TestPlayer& player)>;

	std::string name;  // of its tests and pictures: letters and digits
	std::string shows; // the selector of what is there once it is open
	// How it is opened: by the action, then by a tap on the selector. With neither, it is there from the start.
	Action open = {};
	std::string tap = {};
	// For the picture, once it is open: choose a tab, select a card.
	Action pose = {};
	// Without one, all popups are closed.
	Action close = {};
	PreparedSave save = PreparedSave::MiddleGame;
	TestPlayer::Prepare prepare = {};
	// Also pictured in a tall and in a wide window.
	bool isMain = false;
	// Off for what cannot be opened again and again, such as the first choice of a critter.
	bool isRepeatable = true;
};

// A constant of this class adds a feature's stops to the tour.
class TourStops {
public:
	TourStops(std::initializer_list<TourStop> stops) { all().insert(all().end(), stops); }

	static std::vector<TourStop>& all() {
		static std::vector<TourStop> stops;
		return stops;
	}
};
