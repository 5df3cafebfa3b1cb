#include "kit/RecordingLog.h"
#include "kit/RunUntil.h"
#include "kit/TestFolder.h"
#include "kit/TestServer.h"
#include "velmora/engine/Engine.h"
#include "velmora/engine/EngineComponents.h"
#include "velmora/engine/device/Files.h"
#include "velmora/engine/picture/Image.h"
#include "velmora/engine/picture/TexturePage.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/ui/Rectangle.h"
#include "velmora/platform/core/logging/PlatformLoggerBuilder.h"
#include "velmora/platform/popuppages/page/DecodedImage.h"
#include "velmora/platform/popuppages/page/PageConverter.h"
#include "velmora/platform/popuppages/page/PageResources.h"
#include "velmora/platform/popuppages/renderer/VideoDecoder.h"
#include "velmora/platform/popuppages/renderer/VideoPlayer.h"

#include <gtest/gtest.h>
#include <jpeglib.h>

using namespace velmora::Popups;
using namespace std::string_literals;

namespace {

// One letter for each pixel: Red, Green, Blue, White, or a dot where it is transparent.
std::string Letters(const Picture& picture) {
	std::string letters;
	for (std::size_t at = 0; at < picture.pixels.size(); at += 4) {
		const auto has = [&](int channel) { return picture.pixels[at + channel] > 128; };
		letters += has(3) ? "KRG?B??W"[has(0) + 2 * has(1) + 4 * has(2)] : '.';
	}
	return letters;
}

std::string Word(int value) { return {static_cast<char>(value), static_cast<char>(value >> 8)}; }

// The palette is red, green and blue; a fourth colour stands for transparency.
std::string GifScreen(int width, int height) {
	return "GIF89a" + Word(width) + Word(height) + "\x81\0\0\xFF\0\0\0\xFF\0\0\0\xFF\0\0\0"s;
}

enum Disposal { Keep = 1, Clear, Restore };

// One pixel in the top row, shown for a tenth of a second.
std::string GifFrame(int left, char color, Disposal disposal = Keep) {
	const int clearColorAndEnd = 4 | static_cast<int>("RGB."s.find(color)) << 3 | 5 << 6; // three codes of LZW
	return "!\xF9\4"s + static_cast<char>(disposal << 2 | 1) + Word(10) + "\3\0,"s + Word(left) + Word(0) + Word(1) +
		Word(1) + "\0\2\2"s + Word(clearColorAndEnd) + '\0';
}

// Red, 8 x 8 pixels.
std::string ProgressiveJpeg() {
	jpeg_error_mgr errors;
	jpeg_compress_struct jpeg{};
	jpeg.err = jpeg_std_error(&errors);
	jpeg_create_compress(&jpeg);
	unsigned char* bytes = nullptr;
	unsigned long size = 0;
	jpeg_mem_dest(&jpeg, &bytes, &size);
	jpeg.image_width = jpeg.image_height = 8;
	jpeg.input_components = 3;
	jpeg.in_color_space = JCS_RGB;
	jpeg_set_defaults(&jpeg);
	jpeg_simple_progression(&jpeg);
	jpeg_start_compress(&jpeg, TRUE);
	std::array<JSAMPLE, 8 * 3> pixels{};
	for (std::size_t red = 0; red < pixels.size(); red += 3) pixels[red] = 255;
	for (JSAMPROW row = pixels.data(); jpeg.next_scanline < jpeg.image_height;) jpeg_write_scanlines(&jpeg, &row, 1);
	jpeg_finish_compress(&jpeg);
	jpeg_destroy_compress(&jpeg);
	const std::string file(bytes, bytes + size);
	std::free(bytes);
	return file;
}

// H.264 with reordered frames, 64 x 48 pixels: red, green, blue and white for a tenth of a second each. A silent sound
// track comes first, and the index last.
std::string Clip() { return Files::ReadAllBytes("tests/velmora/platform/popuppages/clip.mp4"); }

TEST(PagePictures, GifFramesAreComposedByTheirDisposal) {
	const DecodedImage image = DecodedImage::Decode(GifScreen(3, 1) + GifFrame(0, 'R') + GifFrame(0, 'G', Restore) +
		GifFrame(1, 'B', Clear) + GifFrame(2, 'G') + GifFrame(2, '.') + ";");
	std::vector<std::string> frames;
	for (const Picture& frame : image.frames) frames.push_back(Letters(frame));
	EXPECT_EQ(frames, (std::vector<std::string>{"R..", "G..", "RB.", "R.G", "R.G"}));
	EXPECT_EQ(image.delays, std::vector(5, 0.1f));
}

TEST(PagePictures, AnAnimationEndsWhereItIsDamaged) {
	const std::string start = GifScreen(1, 1) + GifFrame(0, 'R');
	for (const std::string& rest : {GifFrame(0, 'B').substr(0, 15), GifFrame(1, 'B')})
		EXPECT_EQ(DecodedImage::Decode(start + rest).frames.size(), 1u);
}

TEST(PagePictures, WhatHasNoFrameOrClaimsTooManyPixelsIsRefused) {
	std::string hugeJpeg = ProgressiveJpeg();
	hugeJpeg.replace(hugeJpeg.find("\xFF\xC2") + 5, 4, "\x7F\0\x7F\0"s);
	for (const std::string& bytes : {""s, "GIF89a"s, "\xFF\xD8\xFF\xE0 broken"s,
			 GifScreen(65535, 65535) + GifFrame(0, 'R'), GifScreen(65535, 1) + GifFrame(0, 'R'), hugeJpeg})
		EXPECT_THROW(DecodedImage::Decode(bytes), FormatException);
}

TEST(PagePictures, AJpegMayNotRepeatItsScansWithoutEnd) {
	std::string jpeg = ProgressiveJpeg();
	const std::size_t lastScan = jpeg.rfind("\xFF\xDA");
	const std::string scan = jpeg.substr(lastScan, jpeg.rfind("\xFF\xD9") - lastScan);
	for (int copy = 0; copy < 10; ++copy) jpeg.insert(lastScan, scan);
	EXPECT_EQ(Letters(DecodedImage::Decode(jpeg).frames.at(0)), std::string(64, 'R'));
	for (int copy = 0; copy < 100; ++copy) jpeg.insert(lastScan, scan);
	EXPECT_THROW(DecodedImage::Decode(jpeg), FormatException);
}

TEST(PagePicturesLong, OneFileInManySpellingsCannotExhaustTheMemory) {
	const RecordingLog log;
	const TestFolder folder;
	Engine engine;
	const std::string root = Folders::Current().persistent;
	Files::CreateFolder(root + "/gift");
	Files::WriteAllBytes(root + "/gift/a.gif", GifScreen(4096, 4096) + GifFrame(0, 'R'));
	std::string html = "<body>";
	for (std::string detour; detour.size() < 20; detour += "./") html += "<img src='" + detour + "a.gif'>";

	const auto page = std::make_shared<PopupConfig>(ConvertPage(html, {{1080, 1920}}));
	LoadResources(page, {root, "gift", PlatformLoggerBuilder({}, {}).Build()}, {}).Forget();
	EXPECT_TRUE(StepUntil(engine, 0.05, [&] { return log.Has(LogKind::Exception, "too much memory"); }));
}

TEST(PageVideo, AnMp4PlaysInOrderAndLoops) {
	// Padding before the index makes the decoder seek, as a file of ordinary size does.
	std::string clip = Clip();
	clip.insert(clip.find("moov") - 4, "\0\x10\0\x08"s + "free" + std::string(0x100000, '\0'));
	VideoDecoder decoder(clip);
	for (const char color : "RGBWRGBWR"s) {
		const VideoDecoder::Frame frame = decoder.NextFrame(32, 16);
		ASSERT_EQ(Letters(frame.picture), std::string(32 * 16, color));
		EXPECT_NEAR(frame.duration, 0.1, 0.001);
	}
}

TEST(PageVideo, DamagedOrHugeFilesAndPlaylistsAreRefused) {
	const std::string playlist = "ffconcat version 1.0\nfile tests/velmora/platform/popuppages/clip.mp4\n";
	const std::string huge = GifScreen(4100, 4100) + GifFrame(0, 'R') + ";";
	for (const std::string& bytes : {""s, Clip().substr(0, 200), playlist, huge})
		EXPECT_THROW(VideoDecoder(bytes).NextFrame(32, 16), FormatException) << bytes.substr(0, 6);
	EXPECT_EQ(Letters(VideoDecoder(GifScreen(1, 1) + GifFrame(0, 'G') + ";").NextFrame(32, 16).picture)[0], 'G');
}

// A black panel whose video comes from a server.
struct PageVideoPanel : testing::Test {
	PageVideoPanel() {
		RegisterEngineComponents();
		server.Answer("GET", "/clip.mp4", {.body = Clip()});
		Object& panel = Object::Make("Panel");
		panel.Add<Rectangle>();
		image = &panel.Add<Image>();
		image->SetTint(Color::Of(0x000000));
		player = &panel.Add<VideoPlayer>();
		player->url = server.url("/clip.mp4");
	}

	RecordingLog log;
	TestServer server;
	Engine engine;
	Image* image;
	VideoPlayer* player;
};

TEST_F(PageVideoPanel, ShowsOneFrameAfterAnotherBeyondTheEndOfTheClip) {
	for (int frame = 0; frame < 6; ++frame) {
		const Sprite before = image->sprite();
		ASSERT_TRUE(StepUntil(engine, 0.05, [&] {
			TexturePages::BringNext(); // without a window nobody else does
			return image->sprite() != before;
		}));
	}
	EXPECT_EQ(image->tint(), Color::White);
	EXPECT_FALSE(log.Has(LogKind::Warning));
}

TEST_F(PageVideoPanel, StaysStillWithoutTheLibraries) {
	player->libraries.back() = "libnot-installed.so";
	ASSERT_TRUE(
		StepUntil(engine, 0.05, [&] { return log.Has(LogKind::Warning, "libnot-installed.so is not installed"); }));
	EXPECT_FALSE(image->sprite());
	EXPECT_EQ(image->tint(), Color::Of(0x000000));
}

} // namespace
