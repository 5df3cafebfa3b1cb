#pragma once

#include "base/records/Members.h"
#include "engine/math/Color.h"

#include <cmath>
#include <initializer_list>
#include <vector>

// A value over time, given by keys that are joined by smooth segments. Keys without slopes are joined by straight
// lines. Before the first and after the last key it keeps their values. A curve without keys counts as not set. In
// templates it is written "0 0, 0.5 1.2, 1 1": time and value of each key, with the slopes in and out as third and
// fourth number. A single number is a value that never changes.
class Curve {
public:
	struct Key {
		float time = 0;
		float value = 0;
		float slopeIn = NAN;  // not a number: straight
		float slopeOut = NAN;

		void List(Members& m) { m("time", time)("value", value)("slopeIn", slopeIn)("slopeOut", slopeOut); }
	};

	Curve() = default;
	Curve(std::initializer_list<Key> keys) : keys(keys) {}

	bool isSet() const { return !keys.empty(); }
	float At(float time) const;
	float end() const { return keys.empty() ? 0 : keys.back().time; }
	void ScaleValues(float factor);

	std::string ToText() const;
	bool operator==(const Curve& other) const { return ToText() == other.ToText(); }

	std::vector<Key> keys;
};

bool TryParse(std::string_view text, Curve& curve);

// Colours over time, mixed evenly. In templates "0 #FF0000, 1 #00FF0080".
class Gradient {
public:
	struct Key {
		float time = 0;
		Color color;
	};

	bool isSet() const { return !keys.empty(); }
	Color At(float time) const;
	std::string ToText() const;
	bool operator==(const Gradient& other) const { return ToText() == other.ToText(); }

	std::vector<Key> keys;
};

bool TryParse(std::string_view text, Gradient& gradient);
