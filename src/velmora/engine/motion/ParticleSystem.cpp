/*
 * Emits, moves and draws flat particles, which live in one vector in the object's local space.
 * Advance first moves the living ones, then shifts them against the object's own movement if they
 * stay behind, and emits last, so newborn particles are not aged in the frame of their birth.
 * EmitFor turns elapsed time into a number for Emit, and Born draws the values of each particle.
 * Draw evaluates the curves over life afresh and stores nothing.
 */
#include "velmora/engine/motion/ParticleSystem.h"

#include "velmora/base/random/Random.h"
#include "velmora/engine/picture/Canvas.h"
#include "velmora/engine/picture/Painter.h"
#include "velmora/engine/scene/Object.h"

#include <algorithm>
#include <numbers>

namespace velmora {

namespace {

constexpr float Radians = std::numbers::pi_v<float> / 180;

float Between(RandomEngine& random, Vector2 range) {
	// Equal bounds give a fixed value and use up no random number.
	return range.x == range.y ? range.x : random.Range(range.x, range.y);
}

// A part of a range, given by where it begins and ends.
Vector2 PartOf(Vector2 range, Vector2 share) {
	// The range 0 to 360 with the share 0.25 to 0.5 gives 90 to 180.
	const float length = range.y - range.x;
	return {range.x + length * share.x, range.x + length * share.y};
}

Vector2 Direction(float degrees) { return {std::cos(degrees * Radians), std::sin(degrees * Radians)}; }

void ForEach(const Object& object, const std::function<void(ParticleSystem&)>& action) {
	for (ParticleSystem* system : object.FindAllInChildren<ParticleSystem>()) action(*system);
}

bool IsAnyAlive(const Object& object) {
	const auto* system = object.Find<ParticleSystem>();
	if (system && (system->isPlaying() || system->count() > 0)) return true;
	return std::ranges::any_of(object.children(), [](const Object* child) { return IsAnyAlive(*child); });
}

} // namespace

// Lists the settings only; the particles, the time and the other running state stay out.
void ParticleSystem::List(Members& m) {
	m("playsAtOnce", playsAtOnce)("loops", loops)("delay", delay)("seconds", seconds)("rate", rate)(
		"emission", emission)("bursts", bursts);
	m("source", source)("sourceSize", sourceSize)("sourcePlace", sourcePlace)("outwards", outwards)(
		"direction", direction)("speed", speed)("pull", pull)("drag", drag)("staysBehind", staysBehind)("turn", turn);
	m("sprites", sprites)("look", look)("life", life)("size", size)("stretch", stretch)("angle", angle)("spin", spin)(
		"pointsAhead", pointsAhead)("tint", tint);
	m("sizeOverLife", sizeOverLife)("angleOverLife", angleOverLife)("sidewaysOverLife", sidewaysOverLife)(
		"liftOverLife", liftOverLife)("tintOverLife", tintOverLife);
}

void ParticleSystem::OnEnabled() {
	Join(this);
	if (playsAtOnce) PlayOwn();
}

void ParticleSystem::OnDisabled() {
	Leave(*this);
	// Needed for the next start as well: PlayOwn sets the time back only if the system was not
	// playing.
	playing = false;
	particles.clear();
}

void ParticleSystem::Play() {
	ForEach(object(), [](ParticleSystem& system) { system.PlayOwn(); });
}

void ParticleSystem::PlayOwn() {
	// A system that is already playing goes on from its present time. Otherwise the time starts
	// below zero by the delay, and EmitFor emits nothing until it is positive.
	if (!playing) time = -delay;
	playing = true;
	owed = 0;
	// Taken afresh, or FollowWorld would shift particles by the whole way the object went while
	// the system was inactive.
	lastPosition = object().transform().worldPosition();
}

void ParticleSystem::Stop(bool clears) {
	ForEach(object(), [clears](ParticleSystem& system) {
		system.playing = false;
		if (clears) system.particles.clear();
	});
}

void ParticleSystem::Emit(int count) {
	// Stratified sampling: each particle gets its own slice of the directions, so that even a few look evenly spread.
	const float part = 1 / static_cast<float>(std::max(count, 1));
	RandomEngine random; // apart from the game's own, whose draws have to be repeatable
	for (int i = 0; i < count; ++i) {
		// With a count of 4, the third particle gets the share 0.5 to 0.75.
		const auto from = static_cast<float>(i) * part;
		particles.push_back(Born(random, {from, from + part}));
	}
}

bool ParticleSystem::isAlive() const { return IsAnyAlive(object()); }

void ParticleSystem::Advance(double frameTime) {
	const double passed = frameTime * rate;
	if (!particles.empty()) Move(static_cast<float>(passed));
	if (staysBehind) FollowWorld();
	if (playing) EmitFor(passed);
}

void ParticleSystem::Move(float passed) {
	// The power makes drag independent of the frame rate: at a drag of 0.75, one step of a second
	// keeps 0.25 of the speed, and two steps of half a second keep 0.5 each, which comes to the
	// same.
	const float kept = drag > 0 ? std::pow(1 - std::min(drag, 1.0f), passed) : 1;
	std::size_t living = 0;
	for (Particle& particle : particles) {
		particle.age += passed;
		if (particle.age >= particle.life) continue;
		particle.speed = (particle.speed + pull * passed) * kept;
		particle.position += particle.speed * passed;
		particle.angle += particle.spin * passed;
		// Survivors close the gaps that the dead leave, in one pass and without changing their
		// order, which is also the order of drawing.
		particles[living++] = particle;
	}
	particles.resize(living);
}

// Particles are stored in local space, so the object's movement is subtracted from them.
void ParticleSystem::FollowWorld() {
	const Transform& transform = object().transform();
	const Vector3 way = transform.worldPosition() - lastPosition;
	// Stored before the early return, so that movement made while there are no particles is not
	// applied to later ones.
	lastPosition = transform.worldPosition();
	Affine3 inverse;
	if (way == Vector3() || particles.empty() || !transform.world().Invert(inverse)) return;
	const float units = Canvas::Holds(object()) ? 1 : Painter::PictureUnitsPerWorldUnit;
	// The inverse brings the world movement into local space, and the factor brings it into the
	// units of the particle positions. The minus sign moves the particles against the object.
	const Vector2 back = inverse.Direction(way).flat() * -units;
	for (Particle& particle : particles) particle.position += back;
}

// Cuts the elapsed time where a loop ends. With loops of 1 second, a time of 0.9 and 0.3 passed,
// the first turn covers 0.9 to 1 and the second 0 to 0.2.
void ParticleSystem::EmitFor(double passed) {
	// With a length of zero, a looping system would use up no time in a turn and never leave the
	// loop below.
	const double round = std::max(seconds, 0.01f);
	while (playing) {
		const double from = time;
		time = std::min(time + passed, round);
		passed -= time - from;
		if (time > 0) {
			// Only time after the delay counts. At 20 particles a second and steps of 0.03
			// seconds, each step owes 0.6: the first emits none, the second reaches 1.2, emits one
			// and carries 0.2 over.
			owed += emission.At(static_cast<float>(time)) * (time - std::max(from, 0.0));
			Emit(static_cast<int>(owed) + BurstsBetween(from, time));
			owed -= std::floor(owed);
		}
		if (time < round) return;
		// Further loops begin at 0, so the delay comes only before the first.
		time = 0;
		playing = loops;
		if (passed <= 0) return;
	}
}

// How many particles the bursts emit in [from, to).
int ParticleSystem::BurstsBetween(double from, double to) const {
	int number = 0;
	for (const Burst& burst : bursts) {
		for (int i = 0; i < burst.repeats; ++i) {
			const double at = burst.time + static_cast<double>(burst.interval) * i;
			// The open end makes a burst on the border of two steps count once: one at 0.5 is left
			// out of the step from 0.4 to 0.5 and falls into the next.
			if (at >= from && at < to) number += burst.count;
		}
	}
	return number;
}

ParticleSystem::Particle ParticleSystem::Born(RandomEngine& random, Vector2 share) const {
	Vector2 position;
	if (source == ParticleSource::Box) {
		position = {Between(random, {-1, 1}), Between(random, {-1, 1})};
	} else if (source != ParticleSource::Point) {
		// The square root spreads particles evenly over the area: a quarter of them land within
		// half the radius, which is a quarter of the disc. A plain random radius would crowd the
		// middle.
		position = Direction(Between(random, share) * 360) *
			(source == ParticleSource::Ring ? 1 : std::sqrt(Between(random, {0, 1})));
	}
	position = position * sourceSize;
	// Taken before sourcePlace is added, so that outwards means away from the middle of the
	// source, wherever that is placed.
	const Vector2 ahead = outwards ? Vector3(position).direction().flat()
								   : Direction(Between(random, PartOf(direction, share)));
	const auto sprite = sprites.size() < 2 ? 0 : random.Range(0, static_cast<std::int32_t>(sprites.size()));
	return {.position = position + sourcePlace,
		.speed = ahead * Between(random, speed),
		.age = 0,
		.life = Between(random, life),
		.size = Between(random, size),
		.angle = Between(random, angle),
		.spin = Between(random, spin),
		.tint = tint,
		.sprite = static_cast<std::uint32_t>(sprite)};
}

void ParticleSystem::Draw(Painter& painter) {
	if (particles.empty() || sprites.empty()) return;
	const Vector2 right = Direction(turn);
	// Turning the plane instead of the particles rotates their paths too, and a changed turn also
	// applies to those already alive.
	const ProjectedPlane plane = painter.FacingPlaneOf(object().transform()).Inner({}, right, {-right.y, right.x});
	for (const Particle& particle : particles) {
		const float share = particle.age / particle.life;
		float grown = particle.size;
		if (sizeOverLife.isSet()) grown *= sizeOverLife.At(share);
		float turn = particle.angle + angleOverLife.At(share);
		// Converts from radians, as the other angles here are in degrees: a speed straight up adds
		// 90.
		if (pointsAhead) turn += std::atan2(particle.speed.y, particle.speed.x) / Radians;
		const Vector2 ahead = Direction(turn) * grown;
		const Vector2 position = particle.position + Vector2{sidewaysOverLife.At(share), liftOverLife.At(share)};
		Color color = particle.tint;
		if (tintOverLife.isSet()) {
			const Color over = tintOverLife.At(share);
			color = {color.red * over.red, color.green * over.green, color.blue * over.blue, color.alpha * over.alpha};
		}
		// The list may have become shorter since the particle was born, so its index is limited to
		// the last sprite.
		const Sprite& sprite = sprites[std::min<std::size_t>(particle.sprite, sprites.size() - 1)];
		// The sprite's second axis is the first turned by 90 degrees. Only the first is multiplied
		// by the stretch, so the height stays as it is.
		painter.DrawSprite(plane.Inner(position, ahead * stretch, {-ahead.y, ahead.x}), sprite, color, look);
	}
}

} // namespace velmora
