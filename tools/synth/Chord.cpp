/*
 * Turns chord symbols and score tokens into note numbers. A Chord keeps only pitch classes from 0
 * to 11, without an octave; NotesOf places them at or above the part's lowest note. Tokens with
 * explicit note names bypass the chord and go directly to PitchOf.
 */
#include "Chord.h"

#include "Description.h"

#include <algorithm>
#include <cctype>
#include <stdexcept>
#include <string>

namespace Synth {
namespace {

// A chord quality: its suffix and its intervals in semitones above the root.
struct ChordKind {
	std::string_view name;
	std::vector<int> steps;
};

const std::vector<int>& StepsOf(std::string_view kind) {
	static const std::vector<ChordKind> kinds = {
		{"", {0, 4, 7}},
		{"m", {0, 3, 7}},
		{"7", {0, 4, 7, 10}},
		{"m7", {0, 3, 7, 10}},
		{"maj7", {0, 4, 7, 11}},
		{"6", {0, 4, 7, 9}},
		{"m6", {0, 3, 7, 9}},
		{"sus", {0, 5, 7}},
		{"7sus", {0, 5, 7, 10}},
		{"dim", {0, 3, 6}},
		{"add9", {0, 2, 4, 7}},
	};
	// The name must match entirely, so "M7" or a trailing space is an unknown chord.
	const auto found = std::ranges::find(kinds, kind, &ChordKind::name);
	if (found == kinds.end()) throw std::runtime_error("unknown chord \"" + std::string(kind) + "\"");
	return found->steps;
}

// "Bb" is 10.
int PitchClass(std::string_view name) {
	std::string note(name);
	// PitchOf accepts only lower-case letters. "Bb" becomes "bb0", which is 22, and 22 % 12 is 10.
	note[0] = static_cast<char>(std::tolower(static_cast<unsigned char>(note[0])));
	return PitchOf(note + "0") % 12;
}

// The remainder can be negative in C++, hence the second one. For low 50 and pitch class 0, -50 %
// 12 is -2, which becomes 10, so the result is 60. It lies between low and low + 11.
int FirstAbove(int low, int pitchClass) { return low + ((pitchClass - low) % 12 + 12) % 12; }

// The chord tones that the digits select, counted from 1 upward from the part's lowest note.
std::vector<int> LadderNotes(std::string_view digits, int low, const Chord& chord) {
	std::vector<int> ladder;
	for (const int tone : chord.tones) ladder.push_back(FirstAbove(low, tone));
	// Digit 1 is the lowest tone in the part's range, not necessarily the root. For C with low 52
	// the ladder is 52, 55, 60.
	std::ranges::sort(ladder);
	std::vector<int> notes;
	for (const char digit : digits) {
		const int step = digit - '1';
		if (step < 0 || step > 8) throw std::runtime_error("\"" + std::string(digits) + "\" is no row of chord tones");
		const int size = static_cast<int>(ladder.size());
		// Digits beyond the ladder continue an octave higher: on 52, 55, 60 the token "134" gives
		// 52, 60 and 64.
		notes.push_back(ladder[static_cast<std::size_t>(step % size)] + 12 * (step / size));
	}
	return notes;
}

} // namespace

Chord::Chord(std::string_view name) {
	const auto slash = name.find('/');
	const auto body = name.substr(0, slash);
	const std::size_t rootLength = body.size() > 1 && (body[1] == 'b' || body[1] == '#') ? 2 : 1;
	const int root = PitchClass(body.substr(0, rootLength));
	// "Bb7/F" has root 10 and gives the tones 10, 2, 5, 8 with bass 5.
	for (const int step : StepsOf(body.substr(rootLength))) tones.push_back((root + step) % 12);
	bass = slash == std::string_view::npos ? root : PitchClass(name.substr(slash + 1));
}

std::vector<int> NotesOf(std::string_view token, int low, const Chord& chord) {
	if (std::isdigit(static_cast<unsigned char>(token[0]))) return LadderNotes(token, low, chord);
	constexpr std::string_view Letters = "rtqRTQ"; // bass, third, fifth
	const auto letter = token.size() == 1 ? Letters.find(token[0]) : std::string_view::npos;
	if (letter != std::string_view::npos) {
		const int pitchClass = letter % 3 == 0 ? chord.bass : chord.tones[letter % 3];
		// Capitals are the second half of Letters and sound an octave higher: "Q" on C with low 52
		// is 55 + 12 = 67.
		return {FirstAbove(low, pitchClass) + (letter < 3 ? 0 : 12)};
	}
	std::vector<int> notes;
	while (!token.empty()) {
		const auto plus = token.find('+');
		// Named notes ignore low and the chord: "c5+e5" is 72 and 76.
		notes.push_back(PitchOf(token.substr(0, plus)));
		token.remove_prefix(plus == std::string_view::npos ? token.size() : plus + 1);
	}
	return notes;
}

} // namespace Synth
