#pragma once

#include "Description.h"

#include <cstdint>

namespace Synth {

// A note event: one note or chord of a part. Times are in samples.
struct Stroke {
	std::int64_t start = 0;
	std::int64_t length = 0;
	std::vector<int> notes;
	double loudness = 1;
};

// The note events of all parts. Lengths are in samples.
struct Score {
	std::map<std::string, std::vector<Stroke>> strokes; // by part
	std::int64_t length = 0;
	std::int64_t beat = 0;
};

// Sequences the phrases of an intro or a loop into note events.
Score WriteScore(const Description& piece, const std::vector<std::string>& form);

} // namespace Synth
