#pragma once

#include "velmora/base/records/Members.h"
#include "velmora/engine/math/Color.h"

#include <cmath>
#include <initializer_list>
#include <vector>

namespace velmora {

// An animation curve: keyframes joined by cubic Hermite segments, or linearly where they have no slopes (tangents).
// Outside its keys it is clamped. A curve without keys counts as not set. Templates write it as "0 0, 0.5 1.2, 1 1":
// time and value of each key, with the slopes in and out as optional third and fourth numbers. A single number is a
// constant.
class Curve {
public:
	struct Key {
		float time = 0;
		float value = 0;
		float slopeIn = NAN; // NaN: linear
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

// A colour gradient over time, interpolated linearly. In templates: "0 #FF0000, 1 #00FF0080".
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

} // namespace velmora
