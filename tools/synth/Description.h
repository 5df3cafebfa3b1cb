#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

// What a .sound file says: the voices of the band, a piece of music, effects, spoken lines. Reading checks every name
// and number and reports the first fault as "day.sound:12: ..."; how anything sounds is left to the files beside this
// one. content/sound/README.md explains the language.
namespace Synth {

struct Tone {
	double ratio = 1;
	double amount = 1;
	double fall = 0; // seconds until it has lost 60 dB; 0 holds
};

struct Voice {
	std::vector<Tone> tones;
	double stringTones = 0; // a plucked string: so many more tones, plucked at a place from 0 to 1
	double stringPlace = 0;
	double stringFall = 0;
	double noise = 0;
	double noiseFall = 0;
	double noiseLow = 0;
	double noiseHigh = 0;
	double attack = .004;
	double release = .08;
	double ring = 0; // 1: dies by itself, however short it is held
	double vibratoDepth = 0;
	double vibratoSpeed = 0;
	double glideDepth = 0;
	double glideSeconds = 1;
	double gain = 1;
	int pitch = 60;

	void Set(std::string_view key, std::string_view value);
};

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

struct Phrase {
	Bars chords;
	std::map<std::string, Bars> lines; // by part
};

struct Note {
	double start = 0;
	Voice voice;
	int pitch = 60;
	double length = 0;
	double loudness = 1;
};

struct Effect {
	std::string name;
	double peak = 0;
	std::vector<Note> notes;
};

struct SpokenLine {
	std::string address;
	std::string voice;
	std::string textKey;
	int letters = 0; // the length to assume while there is no text
};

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
	std::vector<std::string> usedFiles; // whole paths, for the question whether anything changed
};

Description ReadDescription(const std::string& path);

// "c4" is 60, "a4" is 69 and sounds at 440 Hz; "bb4" and "f#4" are the black keys.
int PitchOf(std::string_view name);

} // namespace Synth
