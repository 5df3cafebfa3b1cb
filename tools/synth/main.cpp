/*
 * Command-line front end that lists the sounds of a description, renders the chosen ones and
 * writes each clip to its own file in the output folder. Selection comes before make, so a sound
 * that is not asked for costs no rendering and cannot fail in it. Errors arrive as exceptions and
 * end the run with code 1, while wrong usage gives 2.
 */
#include "Sounds.h"

#include <algorithm>
#include <cstdio>
#include <exception>
#include <fstream>

namespace {

// The header goes out just as it lies in memory, so it must have no padding and the host must be
// little-endian.
void WriteWaveFile(const std::string& path, const SoundClip& clip) {
	struct Header {
		char riff[4] = {'R', 'I', 'F', 'F'};
		std::uint32_t sizeBehind = 0;
		char kind[8] = {'W', 'A', 'V', 'E', 'f', 'm', 't', ' '};
		std::uint32_t formatSize = 16;
		std::uint16_t format = 1; // PCM
		std::uint16_t sides = 0;
		std::uint32_t rate = SoundClip::Rate;
		std::uint32_t bytesPerSecond = 0;
		std::uint16_t bytesPerPlace = 0;
		std::uint16_t bitsPerSample = 16;
		char data[4] = {'d', 'a', 't', 'a'};
		std::uint32_t dataSize = 0;
	} header;
	static_assert(sizeof(Header) == 44);
	header.sides = static_cast<std::uint16_t>(clip.sides());
	header.bytesPerPlace = static_cast<std::uint16_t>(2 * clip.sides());
	header.bytesPerSecond = header.rate * header.bytesPerPlace;
	header.dataSize = static_cast<std::uint32_t>(2 * clip.samples().size());
	// The first eight bytes, the tag and this size itself, do not count: 1000 bytes of data give
	// 1036.
	header.sizeBehind = header.dataSize + sizeof(header) - 8;
	std::ofstream file(path, std::ios::binary);
	file.write(reinterpret_cast<const char*>(&header), sizeof(header));
	file.write(reinterpret_cast<const char*>(clip.samples().data()), header.dataSize);
	// A failed open or write leaves the stream in a failed state, so this one check covers them
	// all.
	if (!file.flush()) throw std::runtime_error("cannot write " + path);
}

} // namespace

// Renders the sounds of a description, or only the named one, as .wav files for listening.
int main(int count, char** words) {
	if (count < 3 || count > 5) {
		std::fputs("Usage: synth DESCRIPTION.sound OUTPUT-FOLDER [NAME [TEXT]]\n"
				   "A spoken line needs both, and says the TEXT.\n",
			stderr);
		return 2;
	}
	try {
		const std::string only = count > 3 ? words[3] : "";
		// Stays empty without a fourth argument, and then rendering a spoken line throws.
		const std::string text = count > 4 ? words[4] : "";
		for (const auto& sound : Synth::SoundsOf(words[1], [&](const std::string&) { return text; }).sounds) {
			// Either name of a piece selects both its intro and its loop, since one make call
			// renders them together.
			if (!only.empty() && std::ranges::find(sound.names, only) == sound.names.end()) continue;
			const auto clips = sound.make();
			for (std::size_t i = 0; i < clips.size(); ++i) {
				WriteWaveFile(std::string(words[2]) + "/" + sound.names[i] + ".wav", clips[i]);
				std::printf("%-40s %5.1f s\n", sound.names[i].c_str(), clips[i].seconds());
			}
		}
		return 0;
	} catch (const std::exception& fault) {
		std::fprintf(stderr, "%s\n", fault.what());
		return 1;
	}
}
