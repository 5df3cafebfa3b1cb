/*
 * Evaluates keyframed numbers and colours at a given time, and converts both from and to the
 * comma-separated text of templates. Both lookups search for the first later key by bisection, so
 * the keys have to be sorted by time. Parsing empties its target first and appends key by key, so
 * after a failure the target holds just the keys read up to then.
 */
#include "velmora/engine/motion/Curve.h"

#include "velmora/base/text/Format.h"
#include "velmora/base/text/Numbers.h"
#include "velmora/base/text/Text.h"

#include <algorithm>

namespace velmora {

namespace {

// The first key after the given time.
template<class Key>
auto After(const std::vector<Key>& keys, float time) {
	// A key at exactly the given time counts as passed. The segment found therefore ends after
	// that time and starts at or before it, so its length, a divisor later, is above zero.
	return std::upper_bound(keys.begin(), keys.end(), time, [](float at, const Key& key) { return at < key.time; });
}

// Splitting at single spaces yields empty words where several stand together; they are dropped so
// that the word count can be checked.
std::vector<std::string> Words(std::string_view text) {
	auto words = Split(Trim(text), " ");
	std::erase(words, "");
	return words;
}

}  // namespace

float Curve::At(float time) const {
	if (keys.empty()) return 0;
	const auto next = After(keys, time);
	if (next == keys.begin()) return next->value;
	const Key& from = *(next - 1);
	if (next == keys.end()) return from.value;
	const float length = next->time - from.time;
	const float share = (time - from.time) / length;
	const float straight = next->value - from.value;
	// Slopes are per unit of time, and multiplying by the length makes them per segment. A missing
	// slope becomes the rise of the segment; if both are missing, the cubic reduces to a straight
	// line: "0 0, 0.5 1.2" at 0.25 gives 0.6.
	const float out = std::isnan(from.slopeOut) ? straight : from.slopeOut * length;
	const float in = std::isnan(next->slopeIn) ? straight : next->slopeIn * length;
	const float square = share * share;
	const float cube = square * share;
	return (2 * cube - 3 * square + 1) * from.value + (cube - 2 * square + share) * out +
		(3 * square - 2 * cube) * next->value + (cube - square) * in;
}

void Curve::ScaleValues(float factor) {
	for (Key& key : keys) {
		key.value *= factor;
		// Slopes grow with the values, and NaN times a factor stays NaN, so linear segments stay
		// linear.
		key.slopeIn *= factor;
		key.slopeOut *= factor;
	}
}

std::string Curve::ToText() const {
	std::vector<std::string> parts;
	for (const Key& key : keys) {
		std::string part = velmora::ToText(key.time) + " " + velmora::ToText(key.value);
		// Both slopes are written if either is set, because the parser takes two or four numbers,
		// not three.
		if (!std::isnan(key.slopeIn) || !std::isnan(key.slopeOut)) {
			part += " " + velmora::ToText(key.slopeIn) + " " + velmora::ToText(key.slopeOut);
		}
		parts.push_back(part);
	}
	return Join(parts, ", ");
}

bool TryParse(std::string_view text, Curve& curve) {
	curve.keys.clear();
	if (Trim(text).empty()) return true;
	// This has to precede the splitting, where a single word is rejected. The one key at time 0
	// then applies to all times by clamping.
	if (Curve::Key always; TryParse(text, always.value)) {
		curve.keys.push_back(always);
		return true;
	}
	for (const auto& part : Split(text, ",")) {
		const auto words = Words(part);
		if (words.size() != 2 && words.size() != 4) return false;
		Curve::Key key;
		float* numbers[] = {&key.time, &key.value, &key.slopeIn, &key.slopeOut};
		for (std::size_t i = 0; i < words.size(); ++i) {
			if (!TryParse(words[i], *numbers[i])) return false;
		}
		// Equal times are allowed and make a jump: "0 0, 1 0, 1 5" stays 0 until just before 1 and
		// is 5 from there on.
		if (!curve.keys.empty() && key.time < curve.keys.back().time) return false;
		curve.keys.push_back(key);
	}
	return true;
}

Color Gradient::At(float time) const {
	if (keys.empty()) return Color::White;
	const auto next = After(keys, time);
	if (next == keys.begin()) return next->color;
	const Key& from = *(next - 1);
	if (next == keys.end()) return from.color;
	const float share = (time - from.time) / (next->time - from.time);
	auto mix = [share](float a, float b) { return a + (b - a) * share; };
	const Color& a = from.color;
	const Color& b = next->color;
	return {mix(a.red, b.red), mix(a.green, b.green), mix(a.blue, b.blue), mix(a.alpha, b.alpha)};
}

std::string Gradient::ToText() const {
	std::vector<std::string> parts;
	for (const Key& key : keys) parts.push_back(velmora::ToText(key.time) + " " + key.color.ToText());
	return Join(parts, ", ");
}

bool TryParse(std::string_view text, Gradient& gradient) {
	gradient.keys.clear();
	if (Trim(text).empty()) return true;
	for (const auto& part : Split(text, ",")) {
		const auto words = Words(part);
		Gradient::Key key;
		// A gradient has no short form for a constant: a colour without a time fails here.
		if (words.size() != 2 || !TryParse(words[0], key.time) || !TryParse(words[1], key.color)) return false;
		gradient.keys.push_back(key);
	}
	return true;
}

} // namespace velmora
