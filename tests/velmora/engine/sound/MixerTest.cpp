/*
 * Checks the mixer by listening: clips with known sample values are played through a channel and
 * the mixed output is compared number by number. Hear pulls samples as an audio device would,
 * which moves the sounds on; Wait instead calls Update, which lets time pass with no device
 * pulling. Ramp clips show which place of a clip is heard, steady ones show loudness through their
 * level. The clip tests at the end pack samples into bytes and read them back, whole or block by
 * block.
 */
#include "velmora/engine/sound/Mixer.h"
#include "velmora/base/random/Random.h"

#include "velmora/engine/sound/SoundChannel.h"
#include "velmora/engine/sound/SoundReader.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>
#include <numeric>

namespace {

constexpr double Frame = 1 / 60.;

// Samples that count up from `first`: every one tells its own place.
std::shared_ptr<const SoundClip> Ramp(int first, int length) {
	std::vector<std::int16_t> samples(static_cast<std::size_t>(length));
	// Samples are 16 bits wide, so first + length may not exceed 32768.
	std::iota(samples.begin(), samples.end(), static_cast<std::int16_t>(first));
	return std::make_shared<SoundClip>(1, std::move(samples));
}

std::shared_ptr<const SoundClip> Steady(double seconds, int level = 10000) {
	return std::make_shared<SoundClip>(1,
		std::vector<std::int16_t>(
			static_cast<std::size_t>(seconds * SoundClip::Rate), static_cast<std::int16_t>(level)));
}

class MixerTest : public testing::Test {
protected:
	// What the left side plays next.
	std::vector<int> Hear(std::size_t length) {
		std::vector<std::int16_t> both(2 * length);
		mixer.Mix(both);
		std::vector<int> left(length);
		for (std::size_t i = 0; i < length; ++i) left[i] = both[2 * i];
		return left;
	}

	std::vector<int> HearSeconds(double seconds) { return Hear(static_cast<std::size_t>(seconds * SoundClip::Rate)); }

	void Wait(double seconds) {
		for (double time = 0; time < seconds; time += Frame) mixer.Update(Frame);
	}

	std::shared_ptr<Mixer> shared = std::make_shared<Mixer>();
	Mixer& mixer = *shared;
	SoundChannel channel{shared};
};

} // namespace

TEST_F(MixerTest, MusicGoesFromItsIntroIntoItsLoopWithoutAGap) {
	channel.Play(Ramp(0, 8000), false);
	std::vector<int> heard;
	for (int frame = 0; frame < 40; ++frame) {
		// After 15 blocks, 7995 of the 8000 samples are out. The channel must report the end by
		// then, so that the loop can queue behind the last 5 samples; one block later there would
		// be a gap.
		if (frame > 0 && !channel.isPlaying()) channel.Play(Ramp(8000, 6000), true);
		const auto next = Hear(533);
		heard.insert(heard.end(), next.begin(), next.end());
	}
	for (int i = 0; i < 20000; ++i) {
		// Sample 14000, for example, gives 8000 + 6000 % 6000 = 8000, the start of the loop again.
		const int expected = i < 14000 ? i : 8000 + (i - 8000) % 6000;
		ASSERT_NEAR(heard[static_cast<std::size_t>(i)], expected, 1) << i;
	}
}

TEST_F(MixerTest, WithoutADeviceTimePassesAsWithOne) {
	channel.Play(Steady(1), false);
	Wait(.8);
	EXPECT_TRUE(channel.isPlaying());
	mixer.SetPaused(true);
	Wait(5);
	EXPECT_TRUE(channel.isPlaying()) << "a pause must not end it";
	mixer.SetPaused(false);
	// Together .8 and .2 use up the one second of the clip; the 5 paused seconds do not count.
	Wait(.2);
	EXPECT_FALSE(channel.isPlaying());
	channel.Play(Steady(1), true);
	Wait(60);
	EXPECT_TRUE(channel.isPlaying());
}

TEST_F(MixerTest, ASoundPlayedOnceKeepsThePitchItStartedWith) {
	channel.SetPitch(2);
	channel.PlayOnce(Ramp(0, 8000));
	channel.SetPitch(1);
	const auto heard = Hear(5000);
	// At pitch 2 the 8000 samples last 4000: place 3000 holds the value 6000, and after place 4000
	// there is silence.
	EXPECT_NEAR(heard[3000], 6000, 1);
	EXPECT_EQ(heard[4001], 0);
}

TEST_F(MixerTest, StopEndsEverySoundOfItsChannelWithoutAClick) {
	SoundChannel other(shared);
	other.Play(Steady(1, 1000), true);
	channel.Play(Steady(1), false);
	channel.PlayOnce(Steady(1));
	HearSeconds(.1);
	channel.Stop();
	EXPECT_FALSE(channel.isPlaying());
	EXPECT_TRUE(other.isPlaying());
	const auto heard = HearSeconds(.01);
	// Cutting off two clips of level 10000 would jump by about 20000; a short fade keeps each step
	// below 300.
	for (std::size_t i = 1; i < heard.size(); ++i) ASSERT_LT(std::abs(heard[i] - heard[i - 1]), 300) << i;
	EXPECT_NEAR(heard.back(), 1000, 1);
}

TEST_F(MixerTest, APauseStopsTheSoundAndGoesOnWhereItWas) {
	channel.Play(Ramp(0, 30000), false);
	Hear(5000);
	mixer.SetPaused(true);
	EXPECT_EQ(Hear(3000).back(), 0);
	EXPECT_EQ(Hear(3000).front(), 0);
	mixer.SetPaused(false);
	// Pausing fades out over 160 samples, which use up the clip too. So it goes on at 5160, and
	// the last of the 1000 samples is 6159.
	EXPECT_NEAR(Hear(1000).back(), 5000 + 160 + 999, 2);
}

TEST_F(MixerTest, MoreSoundsThanAllowedAreDropped) {
	// At most two of the same sound at once, and at least .05 seconds between their starts.
	channel.SetLimits(2, .05);
	const auto sound = Steady(.5, 1000);
	const auto count = [&](double gap) {
		channel.Stop();
		HearSeconds(1);
		for (int i = 0; i < 4; ++i) {
			channel.PlayOnce(sound);
			HearSeconds(gap);
		}
		// Each sounding copy adds 1000 to the level, so dividing by 1000 counts them.
		return std::lround(HearSeconds(.01).back() / 1000.);
	};
	EXPECT_EQ(count(.06), 2) << "two at once";
	EXPECT_EQ(count(0), 1) << "too soon after the first";
	channel.PlayOnce(Steady(.5, 2000));
	EXPECT_EQ(std::lround(HearSeconds(.01).back() / 1000.), 3) << "another sound need not wait";
}

TEST_F(MixerTest, ManyLoudSoundsStayBelowTheTop) {
	for (int i = 0; i < 8; ++i) channel.PlayOnce(Steady(.1, 20000));
	const auto heard = Hear(100);
	// The plain sum is 160000, far beyond 16 bits, and must be pressed under the top instead of
	// wrapping round.
	EXPECT_GT(heard.back(), 32000);
	EXPECT_LE(*std::ranges::max_element(heard), 32767);
}

TEST_F(MixerTest, AMissingClipPlaysNothingAndARemovedChannelFallsSilent) {
	channel.PlayOnce(nullptr);
	channel.Play(nullptr, true);
	EXPECT_FALSE(channel.isPlaying());
	{
		SoundChannel gone(shared);
		gone.Play(Steady(1), true);
		Hear(100);
	}
	const auto heard = HearSeconds(.01);
	EXPECT_GT(heard.front(), 9000);
	EXPECT_EQ(heard.back(), 0);
}

TEST(SoundClipTest, PackingLosesNothing) {
	// Neighbours at opposite extremes differ by 65535, which does not fit a signed 16-bit
	// difference.
	std::vector<std::int16_t> samples = {-32768, 32767, 32767, -32768, 0, 1, -1, 5, -32768, -32768};
	for (int i = 0; i < 20000; ++i) samples.push_back(static_cast<std::int16_t>(9000 * std::sin(i * .05)));
	for (const int sides : {1, 2}) {
		const SoundClip clip(sides, samples);
		const auto packed = clip.Pack();
		// Bytes are compared with a number of samples of two bytes each, so packing must save more
		// than half.
		EXPECT_LT(packed.size(), samples.size());
		const auto unpacked = SoundClip::Unpack(packed);
		EXPECT_EQ(unpacked.sides(), sides);
		EXPECT_EQ(unpacked.samples(), samples);
		EXPECT_ANY_THROW(SoundClip::Unpack(packed.substr(0, packed.size() / 2)));
	}
	EXPECT_ANY_THROW(SoundClip::Unpack("RIFF"));
}

// What plays must be the same sound, also where resampling reads across blocks and across the end of a loop.
TEST(SoundClipTest, MusicIsStreamedFromItsPackedBlocks) {
	// A little longer than what is kept decoded, so that Unpack returns a streamed clip.
	std::vector<std::int16_t> samples(2 * (SoundClip::LongestDecoded + 100));
	RandomEngine random(5);
	for (auto& sample : samples) sample = static_cast<std::int16_t>(random.Range(-9000, 9000));
	const auto music = std::make_shared<SoundClip>(SoundClip::Unpack(SoundClip(2, samples).Pack()));
	ASSERT_TRUE(music->isStreamed());
	ASSERT_EQ(music->length(), samples.size() / 2);

	SoundReader reader(music);
	constexpr std::size_t edge = SoundClip::BlockLength;
	// Goes back and forth over the edge of a block, then jumps from the last sample to the first,
	// as a loop does.
	for (const std::size_t index :
		{edge - 1, edge, edge - 1, 3 * edge, music->length() - 1, std::size_t{0}, edge * 2 - 1})
		for (const std::size_t side : {0, 1}) EXPECT_EQ(reader.Read(index, side), samples[2 * index + side]) << index;
}
