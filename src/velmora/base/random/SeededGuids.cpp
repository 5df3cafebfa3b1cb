/*
 * Keeps one mutex-guarded generator for the process, which a SeededGuids object fills on
 * construction and empties on destruction.
 */
#include "velmora/base/random/SeededGuids.h"

#include <mutex>
#include <optional>
#include <random>

namespace velmora {

namespace {

std::mutex lock;
std::optional<std::mt19937_64> generator;

} // namespace

SeededGuids::SeededGuids(std::uint64_t seed) {
	const std::lock_guard guard(lock);
	generator.emplace(seed);
}

SeededGuids::~SeededGuids() {
	const std::lock_guard guard(lock);
	generator.reset();
}

bool SeededGuids::Draw(std::uint64_t (&halves)[2]) {
	const std::lock_guard guard(lock);
	if (!generator) return false;
	// Both halves are drawn under one lock, so concurrent draws cannot interleave within a pair.
	for (std::uint64_t& half : halves) half = (*generator)();
	return true;
}

} // namespace velmora
