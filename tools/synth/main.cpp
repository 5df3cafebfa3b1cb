#include "RenderSounds.h"

#include <cstdio>
#include <exception>

// Makes the sounds that changed as .wav files, to listen to them while writing a description. Spoken lines have the
// length that their description assumes; the content build, which knows the texts, gives them their words.
int main(int count, char** words) {
	if (count != 3) {
		std::fprintf(stderr, "usage: %s CONTENT-FOLDER OUTPUT-FOLDER\n", words[0]);
		return 2;
	}
	try {
		for (const auto& name : Synth::RenderSounds(words[1], words[2], {}, ".wav")) std::printf("%s\n", name.c_str());
		return 0;
	} catch (const std::exception& fault) {
		std::fprintf(stderr, "%s\n", fault.what());
		return 1;
	}
}
