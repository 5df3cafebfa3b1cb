#pragma once

#include <cstdint>

// While it lives, Guid::New follows a seed in place of the system's entropy, so that a test repeats.
class SeededGuids {
public:
	explicit SeededGuids(std::uint64_t seed);
	~SeededGuids();
	SeededGuids(const SeededGuids&) = delete;
	SeededGuids& operator=(const SeededGuids&) = delete;

	// False while there is none. Any thread.
	static bool Draw(std::uint64_t (&halves)[2]);
};
