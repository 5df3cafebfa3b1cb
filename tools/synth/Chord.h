#pragma once

#include <string_view>
#include <vector>

namespace Synth {

struct Part;

// "Bb7/F": the pitch classes (c is 0) of a chord's tones, root first, and of its bass.
struct Chord {
	explicit Chord(std::string_view name);

	std::vector<int> tones;
	int bass = 0;
};

// The notes that a token of the score asks for: "r", "T", "134", "c5+e5".
std::vector<int> NotesOf(std::string_view token, int low, const Chord& chord);

} // namespace Synth
