#include "synth/Sounds.h"

#include "kit/TestFolder.h"

#include <gtest/gtest.h>

#include <cmath>
#include <fstream>

namespace {

// The loudness of a quarter of a sound, and that of its differences, which grow with its height and brightness.
struct Quarter {
	double loudness;
	double brightness;
};

// Measured on what the first synthesiser of this language made of the same description.
struct Known {
	const char* name;
	std::size_t side;
	std::size_t length;
	Quarter quarters[4];
};

constexpr Known KnownSounds[] = {
	{"blow", 0, 15907, {{1520, 86}, {63, 5}, {3, 0}, {0, 0}}},
	{"greeting", 0, 78911, {{2198, 209}, {1950, 196}, {2007, 213}, {1833, 197}}},
	{"question", 0, 47680, {{2341, 246}, {2433, 230}, {2354, 204}, {1049, 75}}},
	{"sample_intro", 0, 128016, {{2103, 240}, {2605, 397}, {2597, 365}, {1980, 209}}},
	{"sample_intro", 1, 128016, {{2252, 265}, {2286, 357}, {3426, 470}, {2446, 266}}},
	{"sample_loop", 0, 256032, {{1879, 231}, {836, 88}, {2367, 328}, {2309, 298}}},
	{"sample_loop", 1, 256032, {{2155, 266}, {716, 73}, {2269, 314}, {2977, 382}}},
	{"whistled", 0, 17600, {{6251, 940}, {5712, 903}, {450, 71}, {2, 0}}},
};

double Power(const std::vector<double>& samples) {
	double sum = 0;
	for (const double sample : samples) sum += sample * sample;
	return std::sqrt(sum / static_cast<double>(samples.size()));
}

Quarter Measure(const SoundClip& clip, std::size_t side, std::size_t quarter) {
	std::vector<double> samples;
	std::vector<double> differences;
	for (std::size_t i = clip.length() * quarter / 4; i < clip.length() * (quarter + 1) / 4; ++i) {
		const double sample = clip.samples()[i * static_cast<std::size_t>(clip.sides()) + side];
		if (!samples.empty()) differences.push_back(sample - samples.back());
		samples.push_back(sample);
	}
	return {Power(samples), Power(differences)};
}

} // namespace

TEST(SoundsTest, ADescriptionSoundsAsItAlwaysDid) {
	const auto textOf = [](const std::string& key) {
		return std::string(
			key == "greeting_text" ? "Olá, {0}! Come to the table: who is hungry?" : "question, question, question");
	};
	std::map<std::string, SoundClip> clips;
	for (const auto& sound : Synth::SoundsOf("tests/tools/synth/sample.sound", textOf).sounds) {
		const auto made = sound.make();
		for (std::size_t i = 0; i < made.size(); ++i) clips.emplace(sound.names[i], made[i]);
	}
	EXPECT_EQ(clips.size(), 6u);
	for (const auto& known : KnownSounds) {
		const auto& clip = clips.at(known.name);
		EXPECT_EQ(clip.length(), known.length) << known.name;
		for (std::size_t i = 0; i < 4; ++i) {
			const auto quarter = Measure(clip, known.side, i);
			const auto place = std::string(known.name) + ", quarter " + std::to_string(i);
			EXPECT_NEAR(quarter.loudness, known.quarters[i].loudness, 1 + .01 * known.quarters[i].loudness) << place;
			EXPECT_NEAR(quarter.brightness, known.quarters[i].brightness, 1 + .01 * known.quarters[i].brightness)
				<< place;
		}
	}
}

TEST(SoundsTest, AMedleyPlaysEachPieceAndReturnsToTheFirst) {
	const TestFolder folder;
	const auto clipsOf = [&](const std::string& name, const std::string& text) {
		const auto path = folder.path() + "/" + name;
		std::ofstream(path) << "voice a tones=1:1:0\npart tune voice=a\nphrase p\n" << text;
		return Synth::SoundsOf(path).sounds.at(0).make();
	};
	const auto slow = clipsOf("slow.sound", "chords F | C | F\ntune c4 d4\ntempo 60\nintro p\nloop p p");
	const std::string quick = "chords F | C\ntune g4 f4 e4 d4\nintro p\nloop p";
	const auto alone = clipsOf("quick.sound", quick);
	const auto medley = clipsOf("medley.sound", quick + "\nthen slow.sound");
	EXPECT_EQ(medley[0].samples(), alone[0].samples());
	constexpr double Rests = 4;
	EXPECT_NEAR(medley[1].seconds(),
		alone[0].seconds() + alone[1].seconds() + slow[0].seconds() + slow[1].seconds() + Rests, 0.001);
	EXPECT_EQ(medley[1].samples().back(), alone[0].samples().back());
}

TEST(SoundsTest, AFaultNamesItsLine) {
	const TestFolder folder;
	const auto faultOf = [&](const std::string& text) {
		const auto path = folder.path() + "/faulty.sound";
		std::ofstream(path) << "voice a tones=1:1:0\npart tune voice=a\nphrase p\n" << text;
		try {
			for (const auto& sound : Synth::SoundsOf(path).sounds) sound.make();
			return std::string("none");
		} catch (const std::exception& fault) {
			return std::string(fault.what());
		}
	};
	const char* const cases[][2] = {
		{"chords F | C\ntune c5 d5 e5 f5 g5 | .\nintro p\nloop p", "phrase p: tune, bar 1: 5 steps do not fit"},
		{"chords Fish\nbar 8\nintro p\nloop p", "phrase p: unknown chord \"ish\""},
		{"tune c5 | | d5", "faulty.sound:4: a bar is empty"},
		{"\nvoice b tones=1:x:0", "faulty.sound:5: \"x\" is no number"},
		{"effect e -9\nat 0 b c4 .1", "faulty.sound:5: unknown name \"b\""},
		{"sing la", "faulty.sound:4: what is \"sing\"?"},
		{"chords F\nloop p", "faulty.sound: intro and loop must end with the same phrase"},
	};
	for (const auto& [text, fault] : cases) EXPECT_EQ(faultOf(text), fault);
}
