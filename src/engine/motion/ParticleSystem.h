#pragma once

#include "engine/motion/Curve.h"
#include "engine/motion/Moving.h"
#include "engine/picture/Look.h"
#include "engine/picture/Sprite.h"
#include "engine/picture/Visual.h"

#include <vector>

// From where particles come: the place itself, anywhere in an ellipse or on its line, or anywhere in a rectangle.
ENUM_OF(std::uint8_t, ParticleSource, Point, Disc, Ring, Box);

// Many small pictures that are born, move and vanish: hits, flames, stars. All fields may be set in templates and by
// code at any time; they hold for particles that are born from then on, those "over life" for all. Two numbers are the
// least and the most, of which each particle gets something between. Lengths are units of pictures, in the world as in
// the interface. In the world particles always face the camera.
//
// It runs in frame time and has random numbers of its own. Play and Stop count for all systems below it, too.
class ParticleSystem : public Visual, public IMoving {
public:
	struct Burst {
		float time = 0;
		int count = 1;
		int repeats = 1;
		float interval = 0.1f;

		void List(Members& m) { m("time", time)("count", count)("repeats", repeats)("interval", interval); }
	};

	// When.
	bool playsAtOnce = true; // whenever its object becomes active
	bool loops = false;
	float delay = 0;
	float seconds = 1;       // how long it emits, or the length of a round
	double rate = 1;         // how fast its time goes
	Curve emission;          // particles a second, over the seconds of a round
	std::vector<Burst> bursts;

	// Where and whither. Angles in degrees: 0 leads to the right, 90 up.
	ParticleSource source = ParticleSource::Point;
	Vector2 sourceSize;      // from its middle to its edges
	Vector2 sourcePlace;
	bool outwards = false;   // away from the source's middle instead of by direction
	Vector2 direction{0, 360};
	Vector2 speed;
	Vector2 pull;            // what speeds them up each second: gravity, wind
	float drag = 0;          // which share of its speed a particle would lose in a second
	bool staysBehind = false; // does not follow when the object moves on

	// What.
	std::vector<Sprite> sprites; // one of them
	Look look = Look::Normal;
	Vector2 life{1, 1};      // seconds
	Vector2 size{1, 1};
	float stretch = 1;       // times as wide
	Vector2 angle;
	Vector2 spin;            // degrees a second
	bool pointsAhead = false; // turned as it flies
	Color tint;
	Curve sizeOverLife;      // these over the share of its life, 0 to 1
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
	// Whether anything is or will be seen of it, or of those below.
	bool isAlive() const;
	std::size_t count() const { return particles.size(); }

	void List(Members& m) override;
	void OnEnabled() override;
	void OnDisabled() override;
	void Advance(double seconds) override;
	void Draw(Painter& painter) override;

private:
	struct Particle {
		Vector2 transform;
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
	Particle Born(Vector2 share) const;

	std::vector<Particle> particles;
	bool playing = false;
	double time = 0;   // since the present round began; below 0 during the delay
	double owed = 0;   // parts of particles
	Vector3 lastPlace; // in the world
};
