#pragma once

#include "Description.h"

#include <cstdint>

namespace Synth {

// One stroke of a part; times in samples.
struct Stroke {
	std::int64_t start = 0;
	std::int64_t length = 0;
	std::vector<int> notes;
	double loudness = 1;
};

struct Score {
	std::map<std::string, std::vector<Stroke>> strokes; // by part
	std::int64_t length = 0;
	std::int64_t beat = 0;
};

// Turns the phrases of a form (intro or loop) into strokes: who plays what, when, how loud.
Score WriteScore(const Description& piece, const std::vector<std::string>& form);

} // namespace Synth
