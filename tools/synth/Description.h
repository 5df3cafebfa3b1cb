#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

// The parsed form of a .sound file: instruments, a piece of music, sound effects and spoken lines. The parser checks
// names and numbers and reports the first error as "day.sound:12: ...". Synthesis is left to the other files of this
// folder. content/sound/README.md explains the language.
namespace Synth {

// One partial: a sine wave at a multiple of the note's frequency.
struct Tone {
	double ratio = 1;
	double amount = 1;
	double fall = 0; // decay time: seconds to lose 60 dB; 0 sustains
};

// An instrument: partials for additive synthesis, band-passed noise, an envelope and pitch modulation.
struct Voice {
	std::vector<Tone> tones;
	double stringTones = 0; // a plucked string: the number of harmonics, then the pluck position from 0 to 1
	double stringPlace = 0;
	double stringFall = 0;
	double noise = 0;
	double noiseFall = 0;
	double noiseLow = 0;
	double noiseHigh = 0;
	double attack = .004;
	double release = .08;
	double ring = 0; // 1: the note decays fully, however briefly it is held
	double vibratoDepth = 0;
	double vibratoSpeed = 0;
	double glideDepth = 0;
	double glideSeconds = 1;
	double gain = 1;
	int pitch = 60;

	void Set(std::string_view key, std::string_view value);
};

// A mixer channel of a piece: its instrument, gain, pan and the send levels for echo and reverb.
struct Part {
	std::string voice;
	double gain = 1;
	double pan = 0;
	double echo = 0;
	double room = 0;
	int low = 60;
	double strum = 0;

	void Set(std::string_view key, std::string_view value);
};

using Bars = std::vector<std::vector<std::string>>;

// A section of a piece: its chords and what each part plays, bar by bar.
struct Phrase {
	Bars chords;
	std::map<std::string, Bars> lines; // by part
};

// One note of a sound effect or of speech. Times are in seconds.
struct Note {
	double start = 0;
	Voice voice;
	int pitch = 60;
	double length = 0;
	double loudness = 1;
};

// A sound effect: a few notes, normalized to a peak level in dB.
struct Effect {
	std::string name;
	double peak = 0;
	std::vector<Note> notes;
};

// A line of dialogue, synthesized from its localized text.
struct SpokenLine {
	std::string address;
	std::string voice;
	std::string textKey;
};

// Everything that one file defines, together with the instruments of the files that it includes.
struct Description {
	std::map<std::string, Voice> voices;
	std::map<std::string, Part> parts;
	std::map<std::string, Phrase> phrases;
	std::vector<std::string> intro;
	std::vector<std::string> loop;
	std::vector<Effect> effects;
	std::vector<SpokenLine> spokenLines;
	double tempo = 96;
	double bar = 4; // beats
	double swing = 0;
	double loudness = -25;
	double echoBeats = .75;
	double echoAgain = .3;
	double roomSeconds = 1.2;
	double roomBrightness = 3000;
	std::vector<std::string> usedFiles; // paths of the included files, which are build dependencies
	std::vector<Description> followers; // pieces that play, each with its intro, before the loop starts over
};

Description ReadDescription(const std::string& path);

// The MIDI note number: "c4" is 60, "a4" is 69 (440 Hz); "bb4" is B flat and "f#4" is F sharp.
int PitchOf(std::string_view name);

} // namespace Synth
