#pragma once

#include <array>
#include <cstdint>
#include <utility>
#include <vector>

namespace velmora {

using RandomState = std::array<std::uint32_t, 4>;

// A pseudorandom number generator (xoshiro128**) whose state can be saved. Every call advances the state exactly once,
// even when only one result is possible: a restored state repeats its numbers only if the draws are the same.
class RandomEngine {
public:
	// Seeded unpredictably, unless Random::Seed was called.
	RandomEngine();
	explicit RandomEngine(std::uint64_t seed);

	// Uniform in [low, high). Returns low when the range is empty.
	std::int32_t Range(std::int32_t low, std::int32_t high);
	// Uniform in [low, high].
	float Range(float low, float high);
	// Uniform in [0, 1].
	float Value();
	// Uniform in [0, 1).
	double NextDouble();

	const RandomState& state() const { return state_; }
	void SetState(const RandomState& state);

private:
	std::uint32_t Draw();

	RandomState state_;
};

// The global generator for gameplay: battles, rewards, breeding. Its state is saved with whatever must be reproducible.
// It belongs to the main thread and lives as long as the process, across restarts.
class Random {
public:
	static std::int32_t Range(std::int32_t low, std::int32_t high) { return generator().Range(low, high); }
	static float Range(float low, float high) { return generator().Range(low, high); }
	static float Value() { return generator().Value(); }

	static const RandomState& state() { return generator().state(); }
	static void SetState(const RandomState& state) { generator().SetState(state); }

	// Reseeds this generator, the one for shuffles, and all that are constructed from now on.
	static void Seed(std::uint64_t seed);

	// An index below count, from a separate generator, so that shuffles do not disturb the gameplay sequence.
	static std::size_t ShuffleIndex(std::size_t count);

private:
	static RandomEngine& generator();
};

template<class T>
void Shuffle(std::vector<T>& items) {
	for (std::size_t left = items.size(); left > 1; --left) {
		using std::swap;
		swap(items[left - 1], items[Random::ShuffleIndex(left)]);
	}
}

// A shuffled copy.
template<class T>
std::vector<T> ShuffleNew(std::vector<T> items) {
	Shuffle(items);
	return items;
}

} // namespace velmora
