#include "velmora/base/random/Random.h"

#include <atomic>
#include <bit>
#include <random>

namespace velmora {

static constexpr std::uint64_t SeedStep = 0x9E3779B97F4A7C15;

// The seed of the next new generator. It outlives restarts, so that no run repeats the one before.
static std::atomic<std::uint64_t>& NextSeed() {
	static std::atomic<std::uint64_t> next = std::uint64_t(std::random_device()()) << 32 | std::random_device()();
	return next;
}

// SplitMix64: neighbouring seeds give unrelated states.
static std::uint64_t Spread(std::uint64_t seed) {
	seed = (seed ^ seed >> 30) * 0xBF58476D1CE4E5B9;
	seed = (seed ^ seed >> 27) * 0x94D049BB133111EB;
	return seed ^ seed >> 31;
}

RandomEngine::RandomEngine() : RandomEngine(NextSeed().fetch_add(SeedStep)) {}

RandomEngine::RandomEngine(std::uint64_t seed) {
	const std::uint64_t first = Spread(seed + SeedStep);
	const std::uint64_t second = Spread(seed + 2 * SeedStep);
	SetState({static_cast<std::uint32_t>(first), static_cast<std::uint32_t>(first >> 32),
		static_cast<std::uint32_t>(second), static_cast<std::uint32_t>(second >> 32)});
}

void RandomEngine::SetState(const RandomState& state) {
	state_ = state;
	// The all-zero state is a fixed point of the generator.
	if (state_ == RandomState{}) state_[0] = 1;
}

// xoshiro128**
std::uint32_t RandomEngine::Draw() {
	const std::uint32_t drawn = std::rotl(state_[1] * 5, 7) * 9;
	const std::uint32_t shifted = state_[1] << 9;
	state_[2] ^= state_[0];
	state_[3] ^= state_[1];
	state_[1] ^= state_[2];
	state_[0] ^= state_[3];
	state_[2] ^= shifted;
	state_[3] = std::rotl(state_[3], 11);
	return drawn;
}

std::int32_t RandomEngine::Range(std::int32_t low, std::int32_t high) {
	const std::uint64_t count = high > low ? static_cast<std::uint64_t>(std::int64_t(high) - low) : 0;
	return static_cast<std::int32_t>(low + static_cast<std::int64_t>(Draw() * count >> 32));
}

float RandomEngine::Range(float low, float high) {
	return static_cast<float>(low + (double(high) - low) * (Draw() / double(UINT32_MAX)));
}

float RandomEngine::Value() { return Range(0.0F, 1.0F); }

double RandomEngine::NextDouble() { return Draw() * 0x1p-32; }

RandomEngine& Random::generator() {
	static RandomEngine generator;
	return generator;
}

static RandomEngine& ShuffleGenerator() {
	static RandomEngine generator;
	return generator;
}

void Random::Seed(std::uint64_t seed) {
	// Their first use takes a seed, so it must come before the sequence starts over.
	RandomEngine& game = generator();
	RandomEngine& shuffles = ShuffleGenerator();
	NextSeed() = seed;
	game = RandomEngine();
	shuffles = RandomEngine();
}

std::size_t Random::ShuffleIndex(std::size_t count) {
	return static_cast<std::size_t>(ShuffleGenerator().Range(0, static_cast<std::int32_t>(count)));
}

} // namespace velmora
