/*
 * Turns text into notes in stages: Letters decodes it, Speak cuts it into sentences, SyllablesOf
 * splits those at their vowels, and Speaker makes a chirp of each syllable. Sentences and
 * syllables are views into the decoded string, which must outlive them. One Speaker serves the
 * whole text, because its clock places each sentence behind the one before. Only when all notes
 * exist can CutTheMiddleOut shorten a long speech.
 */
#include "Speech.h"

#include <algorithm>
#include <cmath>
#include <iterator>
#include <numbers>
#include <stdexcept>

namespace Synth {
namespace {

constexpr int Scale[] = {0, 2, 4, 7, 9}; // major pentatonic, which suits any background music
constexpr double LongestSpeech = 3.2;    // seconds; nobody listens longer
constexpr std::u32string_view Vowels = U"aeiouyáâãàéêíóôõúü";

// Decodes UTF-8 and converts to lower case. A placeholder such as {0} becomes two nonsense syllables.
std::u32string Letters(std::string_view text) {
	std::u32string letters;
	for (std::size_t i = 0; i < text.size(); ++i) {
		const auto byte = static_cast<unsigned char>(text[i]);
		if (text[i] == '{' && i + 2 < text.size() && text[i + 2] == '}') {
			letters += U"lulu";
			i += 2;
		} else if ((byte & 0xc0) == 0x80 && !letters.empty()) {
			// Each continuation byte appends six bits to the letter begun by its lead byte: for é,
			// 3 from the lead and 41 from the next byte give 3 * 64 + 41 = 233.
			letters.back() = letters.back() << 6 | (byte & 0x3fu);
		} else {
			letters += byte < 0x80 ? byte : byte < 0xe0 ? byte & 0x1fu : byte & 0x0fu;
		}
	}
	for (char32_t& letter : letters) {
		const bool capital = (letter >= U'A' && letter <= U'Z') || (letter >= U'À' && letter <= U'Þ');
		letter += capital ? 32 : 0;
	}
	return letters;
}

bool Has(std::u32string_view text, std::u32string_view letters) {
	return text.find_first_of(letters) != std::u32string_view::npos;
}

// A run of vowels and the characters that precede it.
struct Syllable {
	std::u32string_view before;
	std::u32string_view vowels;
};

// "hello" gives "h" + "e" and "ll" + "o". Spaces and punctuation count as characters before a
// vowel, which is how Call finds pauses. Whatever follows the last vowel is dropped, and a text
// without vowels gives no syllables.
std::vector<Syllable> SyllablesOf(std::u32string_view sentence) {
	std::vector<Syllable> syllables;
	for (;;) {
		const auto start = sentence.find_first_of(Vowels);
		if (start == std::u32string_view::npos) return syllables;
		const auto end = std::min(sentence.find_first_not_of(Vowels, start), sentence.size());
		syllables.push_back({sentence.substr(0, start), sentence.substr(start, end - start)});
		sentence.remove_prefix(end);
	}
}

int StepOf(char32_t vowel) {
	switch (vowel) {
	case U'e': return 2;
	case U'i':
	case U'y': return 4;
	case U'o': return 0;
	case U'u': return -1;
	default: return 1;
	}
}

// Intonation: the scale steps of a sentence's last syllables depend on its punctuation.
int LastSteps(char32_t mark, int left) { return mark == U'?' ? 4 - left : mark == U'!' ? 4 - 2 * (left % 2) : left; }

// Turns sentences into notes, one per syllable, and keeps the running time.
class Speaker {
public:
	Speaker(const Voice& call, const Voice& knock) : call(call), knock(knock) {}

	void Say(std::u32string_view sentence) {
		// A sentence that ends without a mark yields its last letter here, which LastSteps treats
		// like a full stop.
		const auto last = sentence.find_last_not_of(U" \t\r\n");
		const char32_t mark = last == std::u32string_view::npos ? U'.' : sentence[last];
		const auto syllables = SyllablesOf(sentence);
		const int count = static_cast<int>(syllables.size());
		for (int i = 0; i < count; ++i) Call(syllables[static_cast<std::size_t>(i)], i, count, mark);
		now += .2;
	}

	std::vector<Note> notes;

private:
	void Call(const Syllable& syllable, int index, int count, char32_t mark) {
		now += Has(syllable.before, U",;:–") ? .14 : Has(syllable.before, U" ") ? .02 : 0;
		const int left = count - 1 - index;
		// The melody rises by up to two steps towards the middle of the sentence and falls back.
		// The max avoids a division by zero for a single syllable.
		const double arch = 2 * std::sin(std::numbers::pi * index / std::max(1, count - 1));
		// Over the last three syllables, a question climbs through steps 2, 3, 4, an exclamation
		// goes 4, 2, 4, and anything else falls 2, 1, 0.
		const int step = left < 3 ? LastSteps(mark, left)
								  : StepOf(syllable.vowels[0]) + static_cast<int>(std::nearbyint(arch));
		// Steps run from -1 to 6, beyond the five entries of Scale. Step -1 becomes entry 4 an
		// octave down, or -12 + 9 = -3 semitones, and step 6 becomes entry 1 an octave up, or +14.
		const int octave = step < 0 ? -1 : step / 5;
		const int pitch = call.pitch + 12 * octave + Scale[step - 5 * octave];
		const double length = .075 + (syllable.vowels.size() > 1 ? .035 : 0) + (left == 0 ? .09 : 0);
		if (Has(syllable.before, U"bcdgkpqt")) // a plosive adds a click of the beak
			notes.push_back({now, knock, pitch + 12, .03, .35});
		constexpr double Slides[] = {-1, 1.5, -2.5};
		// The slide inside a sentence depends on the number of characters before the vowel, so it
		// varies between syllables yet stays the same for the same text.
		const double slide = left > 0 ? Slides[syllable.before.size() % 3] : mark == U'?' ? 3 : -2;
		Voice voice = call;
		voice.glideDepth = -slide;
		voice.glideSeconds = .04;
		notes.push_back({now, voice, pitch, length, index % 3 == 0 ? 1 : .8});
		now += length + .022;
	}

	const Voice& call;
	const Voice& knock;
	double now = 0;
};

// Keeps the beginning and the end, so that the closing intonation survives. If the last note
// starts at 5.0 s, gone is 1.8: notes that end before 2.25 s stay, those that start after 4.05 s
// move forward by 1.8, and the rest go. The list must not be empty.
void CutTheMiddleOut(std::vector<Note>& notes) {
	const double gone = notes.back().start - LongestSpeech;
	if (gone <= 0) return;
	std::vector<Note> kept;
	std::ranges::copy_if(
		notes, std::back_inserter(kept), [](const Note& note) { return note.start + note.length < 2.25; });
	for (Note note : notes) {
		note.start -= gone;
		if (note.start > 2.25) kept.push_back(note);
	}
	notes = std::move(kept);
}

} // namespace

std::vector<Note> Speak(const Description& description, const SpokenLine& line, std::string_view text) {
	const auto knock = description.voices.find("knock");
	if (knock == description.voices.end()) throw std::runtime_error("speech needs a voice \"knock\"");
	Speaker speaker(description.voices.at(line.voice), knock->second);
	const std::u32string letters = Letters(text);
	for (std::u32string_view rest = letters; !rest.empty();) {
		constexpr std::u32string_view Ends = U".!?…";
		const auto start = rest.find_first_not_of(Ends);
		if (start == std::u32string_view::npos) break;
		const auto mark = std::min(rest.find_first_of(Ends, start), rest.size());
		// A run of marks such as "?!" stays with its sentence, whose intonation follows the last
		// of them.
		const auto end = std::min(rest.find_first_not_of(Ends, mark), rest.size());
		speaker.Say(rest.substr(start, end - start));
		rest.remove_prefix(end);
	}
	if (speaker.notes.empty())
		throw std::runtime_error(line.address + ": the text \"" + line.textKey + "\" has nothing to say");
	CutTheMiddleOut(speaker.notes);
	// A member is not moved implicitly on return, so without the move the whole list would be
	// copied.
	return std::move(speaker.notes);
}

} // namespace Synth
