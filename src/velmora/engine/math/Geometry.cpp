/*
 * Does the arithmetic of vectors, rotations and affine transforms, and converts vectors to and
 * from text. Most rotations are built by About or Between, which Looking combines. In every
 * product the right operand applies first. Quaternions are not normalized again here, so the
 * formulas count on unit length going in.
 */
#include "velmora/engine/math/Geometry.h"

#include "velmora/base/text/Format.h"

#include <algorithm>
#include <charconv>
#include <numbers>

namespace velmora {

namespace {

// Multiplying by it gives radians, dividing by it gives degrees.
constexpr float degree = std::numbers::pi_v<float> / 180;

// How many numbers the text holds, at most three; -1 when it holds anything else.
int ReadNumbers(std::string_view text, float* numbers) {
	int count = 0;
	while (true) {
		const auto start = text.find_first_not_of(' ');
		if (start == std::string_view::npos) return count;
		text.remove_prefix(start);
		// Refuses a fourth number before it could be written past the end of the array.
		if (count == 3) return -1;
		const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), numbers[count++]);
		if (error != std::errc()) return -1;
		text.remove_prefix(end - text.data());
		// A number must end at a space or at the end of the text, so 3,4 is refused and not read
		// as 3.
		if (!text.empty() && text.front() != ' ') return -1;
	}
}

}  // namespace

Vector3 Vector3::direction() const {
	const float size = length();
	return size > 0 ? *this * (1 / size) : *this;
}

float Dot(const Vector3& left, const Vector3& right) { return left.x * right.x + left.y * right.y + left.z * right.z; }

Vector3 Cross(const Vector3& left, const Vector3& right) {
	return {
		left.y * right.z - left.z * right.y, left.z * right.x - left.x * right.z, left.x * right.y - left.y * right.x};
}

// The share is not clamped: 1.5 goes half the distance beyond the target.
Vector3 Lerp(const Vector3& from, const Vector3& to, float share) { return from + (to - from) * share; }

// The arctangent gives the unsigned angle, and the axis only decides the sign: from +x to +y is 90
// about +z and -90 about -z. The lengths cancel out, so no input needs to be normalized.
float SignedAngle(const Vector3& from, const Vector3& to, const Vector3& axis) {
	const Vector3 cross = Cross(from, to);
	const float angle = std::atan2(cross.length(), Dot(from, to)) / degree;
	return Dot(cross, axis) < 0 ? -angle : angle;
}

Quaternion Quaternion::operator*(const Quaternion& b) const {
	return {w * b.x + x * b.w + y * b.z - z * b.y, w * b.y - x * b.z + y * b.w + z * b.x,
		w * b.z + x * b.y - y * b.x + z * b.w, w * b.w - x * b.x - y * b.y - z * b.z};
}

// Equals rotating by the quaternion and its conjugate, with two cross products instead. It holds
// for unit quaternions only.
Vector3 Quaternion::operator*(const Vector3& vector) const {
	const Vector3 axis(x, y, z);
	const Vector3 turned = Cross(axis, vector) * 2;
	return vector + turned * w + Cross(axis, turned);
}

Vector3 Quaternion::angles() const {
	// Rounding can push the sine slightly past 1, where the arcsine would be NaN.
	const float sine = std::clamp(2 * (w * x - y * z), -1.0f, 1.0f);
	// Gimbal lock: looking straight up or down, only the sum of the other two angles is known.
	if (std::abs(sine) > 0.999999f) {
		// The whole remaining turn goes to y, and z is 0.
		return {std::copysign(90.0f, sine), 2 * std::atan2(y, w) / degree, 0};
	}
	return {std::asin(sine) / degree, std::atan2(2 * (w * y + x * z), 1 - 2 * (x * x + y * y)) / degree,
		std::atan2(2 * (w * z + x * y), 1 - 2 * (x * x + z * z)) / degree};
}

Quaternion Quaternion::FromAngles(const Vector3& degrees) {
	// The rightmost factor applies first: z, then x, then y. The formulas in angles() depend on
	// this order.
	return About({0, 1, 0}, degrees.y) * About({1, 0, 0}, degrees.x) * About({0, 0, 1}, degrees.z);
}

Quaternion Quaternion::About(const Vector3& axis, float degrees) {
	// A quaternion holds the sine and cosine of half the angle: 90 degrees about z is 0, 0, 0.707,
	// 0.707.
	const Vector3 part = axis.direction() * std::sin(degrees * degree / 2);
	return {part.x, part.y, part.z, std::cos(degrees * degree / 2)};
}

Quaternion Quaternion::Between(const Vector3& from, const Vector3& to) {
	const Vector3 start = from.direction();
	const Vector3 end = to.direction();
	const float cosine = Dot(start, end);
	// For opposite directions the cross product vanishes and the size below nears 0. Any
	// perpendicular axis serves for the half turn; y replaces x as the helper when the start lies
	// close to x.
	if (cosine < -0.999999f) {
		const Vector3 across = Cross(start, std::abs(start.x) < 0.9f ? Vector3(1, 0, 0) : Vector3(0, 1, 0));
		return About(across, 180);
	}
	const Vector3 axis = Cross(start, end);
	// This is twice the cosine of half the angle, which turns the cross product into axis times
	// half-angle sine. At a right angle it is 1.414, and w is 0.707.
	const float size = std::sqrt((1 + cosine) * 2);
	return {axis.x / size, axis.y / size, axis.z / size, size / 2};
}

Quaternion Quaternion::Looking(const Vector3& direction, const Vector3& up) {
	const Quaternion turn = Between({0, 0, 1}, direction);
	const Vector3 ahead = direction.direction();
	// Removes the part of up along the direction, leaving what a roll about the direction can
	// reach. If nothing is left, the roll of the shortest turn stays.
	const Vector3 wanted = up - ahead * Dot(up, ahead);
	if (ahead.length() == 0 || wanted.length() < 1e-6f) return turn;
	return About(ahead, SignedAngle(turn * Vector3(0, 1, 0), wanted, ahead)) * turn;
}

Quaternion Lerp(const Quaternion& from, const Quaternion& to, float share) {
	float cosine = from.x * to.x + from.y * to.y + from.z * to.z + from.w * to.w;
	// Takes the shorter arc.
	const float side = cosine < 0 ? -1.0f : 1.0f;
	cosine *= side;
	float first = 1 - share;
	float second = share;
	// Nearly equal rotations keep the linear weights, because the sine to divide by approaches 0.
	if (cosine < 0.9995f) {
		const float angle = std::acos(cosine);
		first = std::sin(first * angle) / std::sin(angle);
		second = std::sin(second * angle) / std::sin(angle);
	}
	// A quaternion and its negative are the same rotation, so flipping the sign only changes the
	// way taken.
	second *= side;
	return {from.x * first + to.x * second, from.y * first + to.y * second, from.z * first + to.z * second,
		from.w * first + to.w * second};
}

Affine3 Affine3::operator*(const Affine3& inner) const {
	return {Direction(inner.x), Direction(inner.y), Direction(inner.z), Point(inner.origin)};
}

bool Affine3::Invert(Affine3& inverse) const {
	const Vector3 yz = Cross(y, z);
	const Vector3 zx = Cross(z, x);
	const Vector3 xy = Cross(x, y);
	const float volume = Dot(x, yz);
	// Also refuses a volume so small that its reciprocal overflows. The output is untouched on
	// failure.
	if (volume == 0 || !std::isfinite(1 / volume)) return false;
	const float scale = 1 / volume;
	inverse.x = Vector3(yz.x, zx.x, xy.x) * scale;
	inverse.y = Vector3(yz.y, zx.y, xy.y) * scale;
	inverse.z = Vector3(yz.z, zx.z, xy.z) * scale;
	// Uses the inverted axes set just above. With a scale of 2 and origin 4, 0, 0, the axes scale
	// by 0.5 and the origin becomes -2, 0, 0.
	inverse.origin = -inverse.Direction(origin);
	return true;
}

std::string Vector2::ToText() const { return velmora::ToText(x) + " " + velmora::ToText(y); }

std::string Vector3::ToText() const { return Vector2{x, y}.ToText() + " " + velmora::ToText(z); }

bool TryParse(std::string_view text, Vector2& vector) {
	float numbers[3];
	const int count = ReadNumbers(text, numbers);
	if (count != 1 && count != 2) return false;
	vector = {numbers[0], numbers[count - 1]};
	return true;
}

bool TryParse(std::string_view text, Vector3& vector) {
	// Zeroed because the third number is read even when the text holds two.
	float numbers[3] = {};
	const int count = ReadNumbers(text, numbers);
	if (count < 1) return false;
	vector = count == 1 ? Vector3(numbers[0], numbers[0], numbers[0]) : Vector3(numbers[0], numbers[1], numbers[2]);
	return true;
}

} // namespace velmora
