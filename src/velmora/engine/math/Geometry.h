#pragma once

#include <cmath>
#include <string>
#include <string_view>

namespace velmora {

// Vectors, rotations and transforms. World and interface share one left-handed coordinate system: x to the right, y up,
// z away from the viewer. Angles are in degrees, and Euler angles apply in the order z, x, y.

struct Vector2 {
	float x = 0;
	float y = 0;

	bool operator==(const Vector2&) const = default;
	Vector2 operator+(Vector2 other) const { return {x + other.x, y + other.y}; }
	Vector2 operator-(Vector2 other) const { return {x - other.x, y - other.y}; }
	Vector2 operator*(float factor) const { return {x * factor, y * factor}; }
	Vector2 operator*(Vector2 other) const { return {x * other.x, y * other.y}; }
	Vector2& operator+=(Vector2 other) { return *this = *this + other; }
	float length() const { return std::sqrt(x * x + y * y); }
	std::string ToText() const;
};

struct Vector3 {
	float x = 0;
	float y = 0;
	float z = 0;

	constexpr Vector3() = default;
	constexpr Vector3(float x, float y, float z = 0) : x(x), y(y), z(z) {}
	constexpr Vector3(Vector2 flat) : x(flat.x), y(flat.y) {}

	bool operator==(const Vector3&) const = default;
	Vector3 operator+(const Vector3& other) const { return {x + other.x, y + other.y, z + other.z}; }
	Vector3 operator-(const Vector3& other) const { return {x - other.x, y - other.y, z - other.z}; }
	Vector3 operator-() const { return {-x, -y, -z}; }
	Vector3 operator*(float factor) const { return {x * factor, y * factor, z * factor}; }
	Vector3 operator*(const Vector3& other) const { return {x * other.x, y * other.y, z * other.z}; }
	Vector3& operator+=(const Vector3& other) { return *this = *this + other; }
	Vector2 flat() const { return {x, y}; }
	float length() const { return std::sqrt(x * x + y * y + z * z); }
	// The normalized vector; the zero vector stays as it is.
	Vector3 direction() const;
	std::string ToText() const;
};

// "3 4" or "3 4 5"; a single number counts for every axis, a missing z is 0.
bool TryParse(std::string_view text, Vector2& vector);
bool TryParse(std::string_view text, Vector3& vector);

float Dot(const Vector3& left, const Vector3& right);
Vector3 Cross(const Vector3& left, const Vector3& right);
Vector3 Lerp(const Vector3& from, const Vector3& to, float share);
// From one direction to another about an axis, in degrees from -180 to 180.
float SignedAngle(const Vector3& from, const Vector3& to, const Vector3& axis);

// A rotation, as a unit quaternion.
struct Quaternion {
	float x = 0;
	float y = 0;
	float z = 0;
	float w = 1;

	bool operator==(const Quaternion&) const = default;
	Quaternion operator*(const Quaternion& inner) const;
	Vector3 operator*(const Vector3& vector) const;
	Quaternion inverse() const { return {-x, -y, -z, w}; }
	Vector3 angles() const;

	static Quaternion FromAngles(const Vector3& degrees);
	static Quaternion About(const Vector3& axis, float degrees);
	// The shortest rotation from one direction to another.
	static Quaternion Between(const Vector3& from, const Vector3& to);
	// A look rotation: turns +z to the direction, with +y as close to up as possible.
	static Quaternion Looking(const Vector3& direction, const Vector3& up = {0, 1, 0});
};

// Spherical interpolation (slerp) along the shorter arc.
Quaternion Lerp(const Quaternion& from, const Quaternion& to, float share);

// An affine transform (a 3 x 4 matrix), as basis vectors and origin: point = x * p.x + y * p.y + z * p.z + origin.
struct Affine3 {
	Vector3 x{1, 0, 0};
	Vector3 y{0, 1, 0};
	Vector3 z{0, 0, 1};
	Vector3 origin;

	Vector3 Point(const Vector3& point) const { return Direction(point) + origin; }
	Vector3 Direction(const Vector3& direction) const { return x * direction.x + y * direction.y + z * direction.z; }
	Affine3 operator*(const Affine3& inner) const;
	// False when the matrix is singular, as with a scale of 0.
	bool Invert(Affine3& inverse) const;
};

} // namespace velmora
