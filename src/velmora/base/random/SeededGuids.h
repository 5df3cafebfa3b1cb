#pragma once

#include <cstdint>

namespace velmora {

// While an instance exists, Guid::New draws from a seeded generator instead of the system's entropy, so that a test is
// deterministic.
class SeededGuids {
public:
	explicit SeededGuids(std::uint64_t seed);
	~SeededGuids();
	SeededGuids(const SeededGuids&) = delete;
	SeededGuids& operator=(const SeededGuids&) = delete;

	// False while no instance exists. Thread-safe.
	static bool Draw(std::uint64_t (&halves)[2]);
};

} // namespace velmora
