/*
 * Builds the tweens that change an object's transform. Plain moves and scalings go through
 * TweenTransform, which wraps a getter and a setter for TweenValue; turns, paths, punches and
 * shakes hand a Motion of their own to the Tween. A Motion reads the object's present state in
 * Begin, not in its constructor, so a delayed tween departs from wherever the object is by then.
 * Apply computes from that stored state and not from the previous step, so shares may skip ahead
 * or run backwards.
 */
#include "velmora/engine/motion/Motions.h"

#include "velmora/base/random/Random.h"
#include "velmora/base/text/Numbers.h"

#include <algorithm>
#include <numbers>

namespace velmora {

namespace {

Vector3 Read(Object& object, Property property) {
	switch (property) {
	case Property::Position: return object.transform().position();
	case Property::Scale: return object.transform().scale();
	case Property::Angles: return object.transform().angles();
	}
	// Reached only by a value that is none of the enumerators.
	return {};
}

void Write(Object& object, Property property, const Vector3& value) {
	switch (property) {
	case Property::Position: return object.transform().SetPosition(value);
	case Property::Scale: return object.transform().SetScale(value);
	case Property::Angles: return object.transform().SetAngles(value);
	}
}

// Returns a reference into the vector, so that the same function serves to read one axis and to
// overwrite it in place.
float& Along(Vector3& vector, Axis axis) { return axis == Axis::X ? vector.x : axis == Axis::Y ? vector.y : vector.z; }

class TurnMotion : public Motion {
public:
	TurnMotion(Object& object, const Vector3& angles, Turn turn) : object(object), end(angles), turn(turn) {}

	void Begin() override {
		start = object.transform().angles();
		from = object.transform().rotation();
	}
	void Apply(double share) override {
		// Interpolates the angles as plain numbers: from 0 to 720 degrees, a share of 0.25 gives
		// 180, and the object turns twice. As rotations, 0 and 720 are the same and nothing would
		// move.
		if (turn == Turn::Full) return object.transform().SetAngles(LerpValues(start, end, share));
		object.transform().SetRotation(Lerp(from, Quaternion::FromAngles(end), static_cast<float>(share)));
	}

private:
	Object& object;
	Vector3 start;
	Vector3 end;
	Quaternion from;
	Turn turn;
};

class PathMotion : public Motion {
public:
	PathMotion(Object& object, std::vector<Vector3> points) : object(object), points(std::move(points)) {}

	// Puts the present position before the given points and tabulates the curve, ten samples per
	// segment, each with the chord lengths summed so far. Two given points make two segments and
	// 21 samples. It has to run before Apply and only once, since a second run would add to both
	// lists; TweenNode sees to that with its begun flag.
	void Begin() override {
		points.insert(points.begin(), object.transform().worldPosition());
		constexpr int samplesPerSegment = 10;
		samples.push_back({points.front(), 0});
		for (std::size_t segment = 0; segment + 1 < points.size(); ++segment) {
			for (int i = 1; i <= samplesPerSegment; ++i) {
				const Vector3 point = On(segment, static_cast<float>(i) / samplesPerSegment);
				samples.push_back({point, samples.back().way + (point - samples.back().point).length()});
			}
		}
	}

	// Turns the share into a distance and interpolates between the two samples around it, which
	// keeps the speed even where the points are unevenly spaced. With samples at 0, 2 and 6, a
	// share of 0.5 means the way 3, a quarter of the stretch from the second to the third.
	void Apply(double share) override {
		const float way = samples.back().way * static_cast<float>(share);
		auto next = std::lower_bound(
			samples.begin(), samples.end(), way, [](const Sample& s, float at) { return s.way < at; });
		// The path is not extended past its ends: a share of zero or less, or a path of no length,
		// stays at the first sample, and a share above 1 stays at the last.
		if (next == samples.begin()) return object.transform().SetWorldPosition(samples.front().point);
		if (next == samples.end()) return object.transform().SetWorldPosition(samples.back().point);
		const Sample& from = *(next - 1);
		const float step = next->way - from.way;
		object.transform().SetWorldPosition(
			step > 0 ? Lerp(from.point, next->point, (way - from.way) / step) : next->point);
	}

private:
	struct Sample {
		Vector3 point;
		float way;
	};

	// Evaluates the cubic between b and c, whose neighbours a and d shape the tangents. At t = 0
	// the terms add up to b and at t = 1 to c, so the curve meets each point. Where a neighbour is
	// lacking at either end of the path, the end point itself takes its place.
	Vector3 On(std::size_t segment, float t) const {
		const Vector3& b = points[segment];
		const Vector3& c = points[segment + 1];
		const Vector3& a = segment > 0 ? points[segment - 1] : b;
		const Vector3& d = segment + 2 < points.size() ? points[segment + 2] : c;
		return (b * 2 + (c - a) * t + (a * 2 - b * 5 + c * 4 - d) * (t * t) + (b * 3 - a - c * 3 + d) * (t * t * t)) *
			0.5f;
	}

	Object& object;
	std::vector<Vector3> points;
	std::vector<Sample> samples;
};

// Adds a time-dependent offset to the value that the property had at the start.
class SwingMotion : public Motion {
public:
	SwingMotion(Object& object, Property property) : object(object), property(property) {}
	void Begin() override { start = Read(object, property); }
	void Apply(double share) override {
		// The end writes the start value itself, so that no offset or rounding is left behind.
		// Shares below zero, which an easing may give, are raised because the offsets derive an
		// index from them.
		Write(object, property, share >= 1 ? start : start + Offset(std::max(0.0, share)));
	}

protected:
	// Gets shares from 0 up to, but not including, 1.
	virtual Vector3 Offset(double share) const = 0;

private:
	Object& object;
	Property property;
	Vector3 start;
};

class PunchMotion : public SwingMotion {
public:
	PunchMotion(Object& object, Property property, const Vector3& strength, int swings, float elasticity)
		: SwingMotion(object, property), strength(strength), swings(swings), elasticity(elasticity) {}

private:
	// Divides the time into equal swings, each half a sine wave, whose heights fall linearly. With
	// 4 swings and an elasticity of 1, the share 0.375 gives i = 1, progress 0.5 and the size
	// 0.75, which becomes -0.75 because odd swings go the other way.
	Vector3 Offset(double share) const override {
		const int i = std::min(swings - 1, static_cast<int>(share * swings));
		const double progress = share * swings - i;
		double size = (1 - static_cast<double>(i) / swings) * std::sin(std::numbers::pi * progress);
		// An elasticity of 0 flattens the odd swings, so the object rests at its start value
		// during them.
		if (i % 2 == 1) size *= -elasticity;
		return strength * static_cast<float>(size);
	}

	Vector3 strength;
	int swings;
	float elasticity;
};

class ShakeMotion : public SwingMotion {
public:
	ShakeMotion(Object& object, Property property, const Vector3& strength, int jolts, float randomness, bool fading)
		: SwingMotion(object, property) {
		// A separate generator: visual effects must not disturb the gameplay sequence.
		RandomEngine random;
		// The cosine of half the angle is the smallest factor drawn: 90 degrees give about 0.71,
		// so each component gets 0.71 to 1 of its strength. Beyond 180 degrees the factor can turn
		// negative.
		const float least = std::cos(randomness / 2 * std::numbers::pi_v<float> / 180);
		// One point more than there are jolts, as the points bound the jolts' equal spans of time.
		// The loop fills only the inner ones, so the shaking begins and ends without a jump.
		offsets.resize(jolts + 1);
		for (int i = 0; i + 1 < jolts; ++i) {
			// With 4 jolts and fading, the sizes are 1, -0.75 and 0.5; the changing sign throws
			// the object to the other side each time.
			const float size = (fading ? 1 - static_cast<float>(i) / jolts : 1) * (i % 2 == 0 ? 1 : -1);
			auto draw = [&] { return random.Range(least, 1.0f) * size; };
			offsets[i + 1] = strength * Vector3(draw(), draw(), draw());
		}
	}

private:
	Vector3 Offset(double share) const override {
		const double at = share * static_cast<double>(offsets.size() - 1);
		// Limited to the last span, so that i + 1 stays a valid index. With 5 points, the share
		// 0.375 gives 1.5, halfway between the offsets 1 and 2.
		const auto i = std::min(static_cast<std::size_t>(at), offsets.size() - 2);
		return Lerp(offsets[i], offsets[i + 1], static_cast<float>(at - static_cast<double>(i)));
	}

	std::vector<Vector3> offsets; // the first and the last are zero
};

using Setter = void (Transform::*)(const Vector3&);

// The lambdas refer to the transform directly and must not run once the object is gone. Passing
// the object as the target ensures this, because a TweenNode whose target has vanished no longer
// applies its motion.
template<class Got>
Tween TweenTransform(Object& object, Got (Transform::*get)() const, Setter set, const Vector3& end, double seconds) {
	Transform& transform = object.transform();
	return TweenValue<Vector3>(
		&object, [&transform, get]() -> Vector3 { return (transform.*get)(); },
		[&transform, set](const Vector3& value) { (transform.*set)(value); }, end, seconds);
}

// The other axes stay free for others to move.
template<class Got>
Tween TweenTransform(Object& object, Axis axis, Got (Transform::*get)() const, Setter set, float end, double seconds) {
	Transform& transform = object.transform();
	const auto read = [&transform, get, axis] {
		Vector3 present = (transform.*get)();
		return Along(present, axis);
	};
	const auto write = [&transform, get, set, axis](float value) {
		// Read anew at each step: a vector kept from the start would undo what other tweens do to
		// the other axes.
		Vector3 present = (transform.*get)();
		Along(present, axis) = value;
		(transform.*set)(present);
	};
	return TweenValue<float>(&object, read, write, end, seconds);
}

}  // namespace

// None of these overloads limits the share, so an easing that overshoots carries the value past
// its end for a while.
double LerpValues(double from, double to, double share) { return from + (to - from) * share; }

float LerpValues(float from, float to, double share) { return static_cast<float>(from + (to - from) * share); }

std::int64_t LerpValues(std::int64_t from, std::int64_t to, double share) {
	// The difference is taken in double because that of two distant 64-bit integers could
	// overflow. Numbers beyond 2 to the 53rd lose precision on the way, but ValueMotion sets the
	// exact end value at a share of 1.
	return from + CutToWhole<std::int64_t>((static_cast<double>(to) - static_cast<double>(from)) * share);
}

Vector2 LerpValues(Vector2 from, Vector2 to, double share) { return from + (to - from) * static_cast<float>(share); }

Vector3 LerpValues(const Vector3& from, const Vector3& to, double share) {
	return from + (to - from) * static_cast<float>(share);
}

Color LerpValues(const Color& from, const Color& to, double share) {
	return {LerpValues(from.red, to.red, share), LerpValues(from.green, to.green, share),
		LerpValues(from.blue, to.blue, share), LerpValues(from.alpha, to.alpha, share)};
}

Tween MoveTo(Object& object, const Vector3& position, double seconds) {
	return TweenTransform(object, &Transform::position, &Transform::SetPosition, position, seconds);
}

Tween MoveTo(Object& object, Axis axis, float position, double seconds) {
	return TweenTransform(object, axis, &Transform::position, &Transform::SetPosition, position, seconds);
}

Tween MoveWorldTo(Object& object, const Vector3& position, double seconds) {
	return TweenTransform(object, &Transform::worldPosition, &Transform::SetWorldPosition, position, seconds);
}

Tween MoveWorldTo(Object& object, Axis axis, float position, double seconds) {
	return TweenTransform(object, axis, &Transform::worldPosition, &Transform::SetWorldPosition, position, seconds);
}

Tween ScaleTo(Object& object, const Vector3& scale, double seconds) {
	return TweenTransform(object, &Transform::scale, &Transform::SetScale, scale, seconds);
}

Tween ScaleTo(Object& object, float scale, double seconds) {
	return ScaleTo(object, Vector3(scale, scale, scale), seconds);
}

Tween TurnTo(Object& object, const Vector3& angles, double seconds, Turn turn) {
	return Tween(&object, std::make_unique<TurnMotion>(object, angles, turn), seconds);
}

Tween MoveAlong(Object& object, std::vector<Vector3> points, double seconds) {
	return Tween(&object, std::make_unique<PathMotion>(object, std::move(points)), seconds);
}

Tween Punch(Object& object, Property property, const Vector3& strength, double seconds, int vibrato, float elasticity) {
	// At least one, since PunchMotion divides by the number of swings. A vibrato of 10 over 0.3
	// seconds makes 3.
	const int swings = std::max(1, RoundHalfToEven(vibrato * seconds));
	return Tween(&object, std::make_unique<PunchMotion>(object, property, strength, swings, elasticity), seconds);
}

Tween Shake(Object& object, Property property, const Vector3& strength, double seconds, int vibrato, float randomness,
	bool fading) {
	// Two jolts are the fewest that give ShakeMotion a point between its zero ends; with one,
	// nothing would move.
	const int jolts = std::max(2, RoundHalfToEven(vibrato * seconds));
	return Tween(
		&object, std::make_unique<ShakeMotion>(object, property, strength, jolts, randomness, fading), seconds);
}

} // namespace velmora
