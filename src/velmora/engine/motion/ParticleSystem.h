#pragma once

#include "velmora/engine/motion/Curve.h"
#include "velmora/engine/motion/Moving.h"
#include "velmora/engine/picture/Look.h"
#include "velmora/engine/picture/Sprite.h"
#include "velmora/engine/picture/Visual.h"

#include <vector>

namespace velmora {

class RandomEngine;

// The emitter's shape: a point, the inside or the outline of an ellipse, or the inside of a rectangle.
ENUM_OF(std::uint8_t, ParticleSource, Point, Disc, Ring, Box);

// A 2D particle emitter for hits, flames and stars. All fields may be set in templates and by code at any time; they
// apply to particles spawned afterwards, the "over life" curves to all. A pair of numbers is a range from which each
// particle gets a random value. Lengths are in sprite units, in the world as in the interface. In the world, particles
// are billboards that face the camera.
//
// It runs in frame time. Play and Stop also apply to the systems of its descendants.
class ParticleSystem : public Visual, public IMoving {
public:
	struct Burst {
		float time = 0;
		int count = 1;
		int repeats = 1;
		float interval = 0.1f;

		void List(Members& m) { m("time", time)("count", count)("repeats", repeats)("interval", interval); }
	};

	// Timing.
	bool playsAtOnce = true; // whenever its object becomes active
	bool loops = false;
	float delay = 0;
	float seconds = 1; // how long it emits, or the length of one loop
	double rate = 1;   // playback speed
	Curve emission;    // particles per second, over the seconds of one loop
	std::vector<Burst> bursts;

	// Shape and movement. Angles in degrees: 0 is right, 90 is up.
	ParticleSource source = ParticleSource::Point;
	Vector2 sourceSize; // half extents
	Vector2 sourcePlace;
	bool outwards = false; // away from the source's middle instead of by direction
	Vector2 direction{0, 360};
	Vector2 speed;
	Vector2 pull;             // acceleration: gravity, wind
	float drag = 0;           // fraction of the speed lost per second
	bool staysBehind = false; // simulated in world space: particles do not follow the object
	float turn = 0;           // rotates the whole system in the picture plane, in degrees

	// Appearance.
	std::vector<Sprite> sprites; // each particle picks one at random
	Look look = Look::Normal;
	Vector2 life{1, 1}; // seconds
	Vector2 size{1, 1};
	float stretch = 1; // width multiplier
	Vector2 angle;
	Vector2 spin;             // degrees a second
	bool pointsAhead = false; // rotated to its velocity
	Color tint;
	Curve sizeOverLife; // these curves take the normalized age, 0 to 1
	Curve angleOverLife;
	Curve sidewaysOverLife;
	Curve liftOverLife;
	Gradient tintOverLife;

	void Play();
	// Ends the emission. Living particles live on, unless they are to be cleared.
	void Stop(bool clears = false);
	// Also while it is stopped.
	void Emit(int count);

	bool isPlaying() const { return playing; }
	// Whether this system or a descendant's is emitting or has living particles.
	bool isAlive() const;
	std::size_t count() const { return particles.size(); }

	void List(Members& m) override;
	void OnEnabled() override;
	void OnDisabled() override;
	void Advance(double seconds) override;
	void Draw(Painter& painter) override;

private:
	struct Particle {
		Vector2 position;
		Vector2 speed;
		float age;
		float life;
		float size;
		float angle;
		float spin;
		Color tint;
		std::uint32_t sprite;
	};

	void PlayOwn();
	void Move(float seconds);
	void FollowWorld();
	void EmitFor(double seconds);
	int BurstsBetween(double from, double to) const;
	Particle Born(RandomEngine& random, Vector2 share) const;

	std::vector<Particle> particles;
	bool playing = false;
	double time = 0;   // since the current loop began; negative during the delay
	double owed = 0;   // fractional particles carried over to the next frame
	Vector3 lastPosition; // in the world
};

} // namespace velmora
