#pragma once

#include "velmora/base/Enum.h"
#include "velmora/engine/motion/Curve.h"

#include <string>
#include <vector>

namespace velmora {

// The properties that a clip can animate. Positions, angles and scales are an object's own, or the offset of a figure's
// part from its rest pose; the last five belong to figures alone. Clip files use these names in camelCase: scaleX.
ENUM_OF(std::uint8_t, KeyedValue, X, Y, Z, AngleX, AngleY, Angle, ScaleX, ScaleY, Scale, Alpha, Active, Red, Green,
	Blue, Fill, Width, Height, Flash, Rim, Eyes, Brows, Mouth);

// The keyframes of one property.
struct ClipTrack {
	bool isOfFigure = false;
	std::string name; // of the child or the figure's part; empty: the whole figure
	KeyedValue value{};
	bool isStepped = false; // no interpolation: a key holds until the next
	Curve keys;

	float At(float time) const;
};

// An animation event: calls an operation on the animator's object or an ancestor; see IOperations.
struct ClipEvent {
	double time = 0;
	std::string operation;
	std::int32_t number = 0;
};

// One keyframe animation: its tracks and events, and the condition under which an animator plays it.
struct Clip {
	std::string name;
	double seconds = 0;
	bool loops = false;
	bool stays = false; // only Animator::Play ends it
	int layer = 0; // clips of different layers play at the same time
	int parameter = -1; // plays while this parameter equals whenValue; -1: only by Animator::Play
	float whenValue = 1;
	int offsetParameter = -1; // the parameter that gives its normalized start time
	std::vector<ClipTrack> tracks;
	std::vector<ClipEvent> events; // sorted by time
};

} // namespace velmora
