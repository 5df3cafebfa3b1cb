#pragma once

#include "base/Enum.h"
#include "engine/motion/Curve.h"

#include <string>
#include <vector>

// What the keys of a clip can set. Places, angles and scales are those of an object, or how far a figure's part departs
// from rest; the last four belong to figures alone. They are called the same in clip files, in small letters: scaleX.
ENUM_OF(std::uint8_t, KeyedValue, X, Y, Z, AngleX, AngleY, Angle, ScaleX, ScaleY, Scale, Alpha, Active, Red, Green,
	Blue, Fill, Width, Height, Flash, Rim, Eyes, Brows, Mouth);

// The keys of one value over the time of a clip.
struct ClipTrack {
	bool isOfFigure = false;
	std::string name; // of the child or the figure's part; empty: the whole figure
	KeyedValue value{};
	bool isStepped = false; // a key holds until the next
	Curve keys;

	float At(float time) const;
};

// Calls an operation of the animator's object, see IOperations.
struct ClipEvent {
	double time = 0;
	std::string operation;
	std::int32_t number = 0;
};

// Keyed values and events over a number of seconds, and when an animator plays them.
struct Clip {
	std::string name;
	double seconds = 0;
	bool loops = false;
	bool stays = false; // nothing but another call for a clip ends it
	int layer = 0; // clips of different layers play at the same time
	int parameter = -1; // played as long as this parameter has the value below; -1: only when asked for
	float whenValue = 1;
	int offsetParameter = -1; // says at which share of the clip it begins
	std::vector<ClipTrack> tracks;
	std::vector<ClipEvent> events; // by time
};
