#pragma once

#include <string_view>
#include <vector>

namespace Synth {

struct Part;

// A parsed chord symbol such as "Bb7/F": the pitch classes (C is 0) of its tones, root first, and of its bass.
struct Chord {
	explicit Chord(std::string_view name);

	std::vector<int> tones;
	int bass = 0;
};

// The MIDI note numbers of one token of the score: "r", "T", "134", "c5+e5".
std::vector<int> NotesOf(std::string_view token, int low, const Chord& chord);

} // namespace Synth
