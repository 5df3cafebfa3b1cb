/*
 * Parses .sound files into a Description. A Reader takes one file line by line, and Statement
 * passes each line's words to the method for its first word, which stores the outcome in the
 * shared result. Included files are read by Readers of their own. Names of voices, parts and
 * inherited phrases must be defined before they are used, while the order of phrases in intro and
 * loop is checked after the last line. Every problem is thrown as an exception, which gains the
 * file name and usually the line number on its way out.
 */
#include "Description.h"

#include <charconv>
#include <filesystem>
#include <fstream>
#include <set>
#include <sstream>
#include <stdexcept>

namespace Synth {
namespace {

using Words = std::vector<std::string>;

constexpr double ShortestEnd = 4; // seconds

// The whole text must be a number: "4x" and an empty text both throw. from_chars ignores the
// locale, so the decimal separator is a point.
double Number(std::string_view text) {
	double number = 0;
	const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
	if (error != std::errc() || end != text.data() + text.size())
		throw std::runtime_error("\"" + std::string(text) + "\" is no number");
	return number;
}

// Parses "1:.5:2" as three numbers. An empty text gives zeros, which turns the setting off.
std::vector<double> Numbers(std::string_view text, std::size_t count) {
	std::vector<double> numbers;
	while (!text.empty()) {
		const auto colon = text.find(':');
		numbers.push_back(Number(text.substr(0, colon)));
		text.remove_prefix(colon == std::string_view::npos ? text.size() : colon + 1);
	}
	if (!numbers.empty() && numbers.size() != count)
		throw std::runtime_error("expected " + std::to_string(count) + " numbers with colons between them");
	// Changes only the empty list, because any other size equals count by now.
	numbers.resize(count);
	return numbers;
}

// Reads triples with commas between them: "1:.5:2,3:.2:1" gives two tones. An empty text gives
// none.
std::vector<Tone> Tones(std::string_view text) {
	std::vector<Tone> tones;
	while (!text.empty()) {
		const auto comma = text.find(',');
		const auto numbers = Numbers(text.substr(0, comma), 3);
		tones.push_back({numbers[0], numbers[1], numbers[2]});
		text.remove_prefix(comma == std::string_view::npos ? text.size() : comma + 1);
	}
	return tones;
}

// Maps a setting's name to the members that its numbers are stored in.
template<class Target>
using Settings = std::map<std::string_view, std::vector<double Target::*>>;

// The number of members listed for a key is also the number of values that it requires.
// "vibrato=.3:5" sets vibratoDepth to .3 and vibratoSpeed to 5, and "vibrato=" sets both to 0.
template<class Target>
void SetNumbers(Target& target, const Settings<Target>& known, std::string_view key, std::string_view value) {
	const auto setting = known.find(key);
	if (setting == known.end()) throw std::runtime_error("unknown setting " + std::string(key));
	const auto numbers = Numbers(value, setting->second.size());
	for (std::size_t i = 0; i < numbers.size(); ++i) target.*setting->second[i] = numbers[i];
}

// Target needs a Set method, as Voice and Part have. Settings are applied from left to right, so
// the last one wins when a key is repeated.
template<class Target>
void Apply(Target& target, const Words& words, std::size_t from) {
	for (std::size_t i = from; i < words.size(); ++i) {
		const auto sign = words[i].find('=');
		if (sign == std::string::npos) throw std::runtime_error("\"" + words[i] + "\" is no setting");
		target.Set(std::string_view(words[i]).substr(0, sign), std::string_view(words[i]).substr(sign + 1));
	}
}

// The reference points into the map. Some callers ignore it and use the call only to reject
// unknown names.
template<class Value>
const Value& Find(const std::map<std::string, Value>& known, const std::string& name) {
	const auto found = known.find(name);
	if (found == known.end()) throw std::runtime_error("unknown name \"" + name + "\"");
	return found->second;
}

// Splits a line into words. A word that begins with # starts a comment; f#4 is a note.
Words WordsOf(const std::string& line) {
	Words words;
	std::istringstream stream(line);
	for (std::string word; stream >> word && word[0] != '#';) words.push_back(word);
	return words;
}

// Skips the first word, which names the line. "chords C | F G" gives the bars {C} and {F, G}. A
// "|" at the start or end, or two in a row, leaves an empty bar and throws.
Bars BarsOf(const Words& words) {
	Bars bars(1);
	for (std::size_t i = 1; i < words.size(); ++i)
		if (words[i] == "|")
			bars.emplace_back();
		else
			bars.back().push_back(words[i]);
	for (const auto& bar : bars)
		if (bar.empty()) throw std::runtime_error("a bar is empty");
	return bars;
}

// The parser of one .sound file. Each line is a statement, identified by its first word.
class Reader {
public:
	explicit Reader(const std::string& path) : path(path) {}

	Description Read() {
		std::ifstream file(path);
		if (!file) throw std::runtime_error("cannot read " + path.string());
		int number = 0;
		for (std::string line; std::getline(file, line);) {
			// Counts blank and comment lines too, so that the number in a message matches the
			// file.
			++number;
			const auto words = WordsOf(line);
			if (words.empty()) continue;
			try {
				Statement(words);
			} catch (const std::exception& fault) {
				// For an included file the prefixes add up: the outer file and line come first,
				// then the inner ones.
				throw std::runtime_error(path.filename().string() + ":" + std::to_string(number) + ": " + fault.what());
			}
		}
		// Only now are all phrases known; intro and loop may name phrases that follow further
		// down.
		CheckForms();
		// Moves the member out instead of copying it, so a Reader can read only once.
		return std::move(result);
	}

private:
	void Statement(const Words& words) {
		const auto& head = words[0];
		// Comes before the keywords: once a phrase has begun, a part's name at the start of a line
		// means that part's notes, even if it equals a keyword. Before the first phrase, such a
		// line is an unknown statement.
		if (phrase && (head == "chords" || result.parts.contains(head))) return Line(words);
		Need(words, 2);
		if (head == "use") return Use(words[1]);
		if (head == "then") return Follow(words);
		if (head == "voice") return ReadVoice(words);
		if (head == "part") {
			Part part;
			Apply(part, words, 2);
			// The result is not needed; the call throws when the voice is unknown.
			Find(result.voices, part.voice);
			result.parts[words[1]] = part;
			return;
		}
		if (head == "phrase") return BeginPhrase(words);
		if (head == "effect") {
			Need(words, 3);
			// The notes that follow with "at" are added to this effect until the next one begins.
			result.effects.push_back({words[1], Number(words[2]), {}});
			return;
		}
		if (head == "at") return ReadNote(words);
		if (head == "clip") {
			Need(words, 4);
			Find(result.voices, words[2]);
			result.spokenLines.push_back({words[1], words[2], words[3]});
			return;
		}
		if (head == "intro" || head == "loop") {
			(head == "intro" ? result.intro : result.loop).assign(words.begin() + 1, words.end());
			return;
		}
		ReadNumbers(words);
	}

	static void Need(const Words& words, std::size_t count) {
		if (words.size() < count) throw std::runtime_error("\"" + words[0] + "\" needs more words");
	}

	// Handles the statements that are just a name and its numbers, here separated by spaces: "echo
	// .75 .4" sets echoBeats and echoAgain. Additional words are ignored. An unknown first word of
	// any line ends up here and throws.
	void ReadNumbers(const Words& words) {
		static const Settings<Description> known = {
			{"tempo", {&Description::tempo}},
			{"bar", {&Description::bar}},
			{"swing", {&Description::swing}},
			{"loudness", {&Description::loudness}},
			{"echo", {&Description::echoBeats, &Description::echoAgain}},
			{"room", {&Description::roomSeconds, &Description::roomBrightness}},
		};
		const auto statement = known.find(words[0]);
		if (statement == known.end()) throw std::runtime_error("what is \"" + words[0] + "\"?");
		Need(words, 1 + statement->second.size());
		for (std::size_t i = 0; i < statement->second.size(); ++i) result.*statement->second[i] = Number(words[1 + i]);
	}

	// The name is relative to the folder of the including file. usedFiles collects the file and
	// everything that it includes in turn.
	Description Include(const std::string& name) {
		const auto usedFile = (path.parent_path() / name).string();
		auto used = Reader(usedFile).Read();
		result.usedFiles.push_back(usedFile);
		result.usedFiles.insert(result.usedFiles.end(), used.usedFiles.begin(), used.usedFiles.end());
		return used;
	}

	void Use(const std::string& name) {
		// Only the voices are taken over, and they replace earlier ones of the same name.
		// Accessing the field directly extends the temporary's lifetime over the loop; a getter
		// that returns a reference would not.
		for (auto& [voiceName, voice] : Include(name).voices) result.voices[voiceName] = voice;
	}

	void Follow(const Words& words) {
		for (std::size_t i = 1; i < words.size(); ++i) {
			result.followers.push_back(Include(words[i]));
			// Files with only voices or effects can be included with "use", but a follower needs a
			// loop to play.
			if (result.followers.back().loop.empty()) throw std::runtime_error(words[i] + " is no music");
		}
	}

	void ReadVoice(const Words& words) {
		const bool derived = words.size() > 2 && words[2].starts_with("like=");
		// A copy, so later changes to the base voice do not affect this one. "like=" is recognized
		// only directly after the voice's name.
		Voice voice = derived ? Find(result.voices, words[2].substr(5)) : Voice();
		Apply(voice, words, derived ? 3 : 2);
		result.voices[words[1]] = voice;
	}

	void BeginPhrase(const Words& words) {
		const Phrase start = words.size() == 4 && words[2] == "=" ? Find(result.phrases, words[3]) : Phrase();
		// The start is copied before the new entry is made, so a phrase can even extend its own
		// earlier version. The pointer stays valid because a std::map does not move its elements.
		phrase = &(result.phrases[words[1]] = start);
		ownLines.clear();
	}

	// A part's first line in a phrase replaces the inherited bars; further lines append.
	void Line(const Words& words) {
		auto& line = words[0] == "chords" ? phrase->chords : phrase->lines[words[0]];
		// insert reports true only for the first line of this name in the phrase. With four
		// inherited bars, a line of two bars leaves two, and another such line makes four.
		if (ownLines.insert(words[0]).second) line.clear();
		const auto bars = BarsOf(words);
		line.insert(line.end(), bars.begin(), bars.end());
	}

	void ReadNote(const Words& words) {
		Need(words, 5);
		if (result.effects.empty()) throw std::runtime_error("a note before the first effect");
		Voice voice = Find(result.voices, words[2]);
		// Settings at the end of the line change the copied voice, thus only this note.
		Apply(voice, words, 5);
		// "x" takes the voice's own pitch. It is read after Apply, so a "pitch=" on the same line
		// counts.
		const int pitch = words[3] == "x" ? voice.pitch : PitchOf(words[3]);
		result.effects.back().notes.push_back({Number(words[1]), voice, pitch, Number(words[4]), 1});
	}

	void CheckForms() const {
		for (const auto* form : {&result.intro, &result.loop}) {
			for (const auto& name : *form)
				if (Find(result.phrases, name).chords.empty())
					throw std::runtime_error(path.filename().string() + ": phrase " + name + " has no chords");
		}
		// A file without intro and loop is valid: it may only supply voices or effects.
		if (result.intro.empty() && result.loop.empty()) return;
		// The reverb tail is then the same at the end of both, so the loop is seamless.
		if (result.intro.empty() || result.loop.empty() || result.intro.back() != result.loop.back())
			throw std::runtime_error(path.filename().string() + ": intro and loop must end with the same phrase");
		// at cannot throw here, because the loop above has found each phrase.
		const auto bars = static_cast<double>(result.phrases.at(result.loop.back()).chords.size());
		// A bar of 4 beats at tempo 120 lasts 4 * 60 / 120 = 2 seconds, so the phrase needs at
		// least two such bars.
		if (bars * result.bar * 60 / result.tempo < ShortestEnd)
			throw std::runtime_error(path.filename().string() + ": the last phrase must last 4 seconds");
	}

	std::filesystem::path path;
	Description result;
	// Null until the first phrase begins; then it points into result.phrases.
	Phrase* phrase = nullptr;
	// The line names that the current phrase has already set itself, as opposed to inherited ones.
	std::set<std::string> ownLines;
};

} // namespace

void Voice::Set(std::string_view key, std::string_view value) {
	static const Settings<Voice> known = {
		{"string", {&Voice::stringTones, &Voice::stringPlace, &Voice::stringFall}},
		{"noise", {&Voice::noise, &Voice::noiseFall, &Voice::noiseLow, &Voice::noiseHigh}},
		{"vibrato", {&Voice::vibratoDepth, &Voice::vibratoSpeed}},
		{"glide", {&Voice::glideDepth, &Voice::glideSeconds}},
		{"attack", {&Voice::attack}},
		{"release", {&Voice::release}},
		{"ring", {&Voice::ring}},
		{"gain", {&Voice::gain}},
	};
	// These two are no plain numbers, so they cannot be in the table: tones is a list of any
	// length, and pitch is a note's name.
	if (key == "tones")
		tones = Tones(value);
	else if (key == "pitch")
		pitch = PitchOf(value);
	else
		SetNumbers(*this, known, key, value);
}

void Part::Set(std::string_view key, std::string_view value) {
	static const Settings<Part> known = {
		{"gain", {&Part::gain}},
		{"pan", {&Part::pan}},
		{"echo", {&Part::echo}},
		{"room", {&Part::room}},
		{"strum", {&Part::strum}},
	};
	// The voice's name is only stored here; Reader checks that it exists after all settings are
	// applied.
	if (key == "voice")
		voice = value;
	else if (key == "low")
		low = PitchOf(value);
	else
		SetNumbers(*this, known, key, value);
}

int PitchOf(std::string_view name) {
	// Octaves begin at c, so a and b are the highest notes of theirs.
	constexpr int Semitones[] = {9, 11, 0, 2, 4, 5, 7}; // a to g
	if (name.size() < 2 || name[0] < 'a' || name[0] > 'g')
		throw std::runtime_error("\"" + std::string(name) + "\" is no note");
	// Only the second character can be a sign: in "bb3" the first b is the note and the second the
	// flat.
	const int sign = name[1] == '#' ? 1 : name[1] == 'b' ? -1 : 0;
	const double octave = Number(name.substr(sign == 0 ? 1 : 2));
	// The 12 makes c-1 note 0, as in MIDI. "a4" is 12 + 9 + 48 = 69, and "bb3" is 12 + 11 - 1 + 36
	// = 58.
	return 12 + Semitones[name[0] - 'a'] + sign + 12 * static_cast<int>(octave);
}

Description ReadDescription(const std::string& path) { return Reader(path).Read(); }

} // namespace Synth
