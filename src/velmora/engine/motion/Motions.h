#pragma once

#include "velmora/engine/motion/Tween.h"
#include "velmora/engine/scene/Object.h"

namespace velmora {

// Tweens of an object's transform: each function starts one. For colours, sizes and volumes see ComponentMotions.h;
// TweenValue animates anything else.

double LerpValues(double from, double to, double share);
std::int64_t LerpValues(std::int64_t from, std::int64_t to, double share);
float LerpValues(float from, float to, double share);
Vector2 LerpValues(Vector2 from, Vector2 to, double share);
Vector3 LerpValues(const Vector3& from, const Vector3& to, double share);
Color LerpValues(const Color& from, const Color& to, double share);

// Interpolates one value through a getter and a setter.
template<class T>
class ValueMotion : public Motion {
public:
	ValueMotion(std::function<T()> get, std::function<void(const T&)> set, T end)
		: get(std::move(get)), set(std::move(set)), end(std::move(end)) {}
	void Begin() override { start = get(); }
	// The last step sets exactly the end value.
	void Apply(double share) override { set(share == 1 ? end : LerpValues(start, end, share)); }

private:
	std::function<T()> get;
	std::function<void(const T&)> set;
	T start{};
	T end;
};

// Tweens any value through a getter and a setter, which are called only while the target exists.
template<class T>
Tween TweenValue(Ref<Entity> target, std::function<T()> get, std::function<void(const T&)> set, T end, double seconds) {
	return Tween(target, std::make_unique<ValueMotion<T>>(std::move(get), std::move(set), std::move(end)), seconds);
}

enum class Axis { X, Y, Z };

Tween MoveTo(Object& object, const Vector3& position, double seconds);
Tween MoveTo(Object& object, Axis axis, float position, double seconds);
Tween MoveWorldTo(Object& object, const Vector3& position, double seconds);
Tween MoveWorldTo(Object& object, Axis axis, float position, double seconds);
Tween ScaleTo(Object& object, const Vector3& scale, double seconds);
Tween ScaleTo(Object& object, float scale, double seconds);
// Along the shortest arc, or through the full Euler angles, which may be several turns.
enum class Turn { Shortest, Full };
Tween TurnTo(Object& object, const Vector3& angles, double seconds, Turn turn = Turn::Shortest);

// Follows a Catmull-Rom spline from the object's position through the given world points, at constant speed.
Tween MoveAlong(Object& object, std::vector<Vector3> points, double seconds);

enum class Property { Position, Scale, Angles };
// A damped oscillation around the current value, which ends where it began. The vibrato is in swings per second.
Tween Punch(
	Object& object, Property property, const Vector3& strength, double seconds, int vibrato = 10, float elasticity = 1);
// Jolts in random directions. The randomness is an angle in degrees.
Tween Shake(Object& object, Property property, const Vector3& strength, double seconds, int vibrato = 10,
	float randomness = 90, bool fading = true);

} // namespace velmora
