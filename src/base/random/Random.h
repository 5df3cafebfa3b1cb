#pragma once

#include <array>
#include <cstdint>
#include <utility>
#include <vector>

using RandomState = std::array<std::uint32_t, 4>;

// A source of random numbers. Every call is exactly one draw, even when the answer is certain: saved states repeat the
// same numbers only if the draws in between are the same.
class RandomGenerator {
public:
	// A start of its own that nobody can foresee, unless Random::Seed was called.
	RandomGenerator();
	explicit RandomGenerator(std::uint64_t seed);

	// From low up to, but without, high. When there is no such number, low.
	std::int32_t Range(std::int32_t low, std::int32_t high);
	// Both ends included.
	float Range(float low, float high);
	// From 0 to 1, both included.
	float Value();
	// From 0 up to, but without, 1.
	double NextDouble();

	const RandomState& state() const { return state_; }
	void SetState(const RandomState& state);

private:
	std::uint32_t Draw();

	RandomState state_;
};

// The game's own generator, for everything whose draws count: battles, rewards, breeding. Its state is kept with what
// has to be repeatable. It belongs to the main thread and lives as long as the process, across restarts.
class Random {
public:
	static std::int32_t Range(std::int32_t low, std::int32_t high) { return generator().Range(low, high); }
	static float Range(float low, float high) { return generator().Range(low, high); }
	static float Value() { return generator().Value(); }

	static const RandomState& state() { return generator().state(); }
	static void SetState(const RandomState& state) { generator().SetState(state); }

	// Starts over from a known seed: this generator, the one for shuffles, and all that are made from now on.
	static void Seed(std::uint64_t seed);

	// A whole number below count, from the generator for shuffles, which is apart from the game's own.
	static std::size_t ShuffleIndex(std::size_t count);

private:
	static RandomGenerator& generator();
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
