#include "game/analytics/Analytics.h"
#include "kit/Replaced.h"
#include "kit/TestDevice.h"
#include "kit/TestPlayer.h"
#include "services/LocalServices.h"
#include "services/PlaytestService.h"
#include "velmora/base/ScopeExit.h"
#include "velmora/engine/Loop.h"
#include "velmora/engine/device/Files.h"
#include "velmora/engine/device/Window.h"
#include "velmora/engine/picture/Renderer.h"
#include "velmora/engine/picture/Screen.h"
#include "velmora/platform/core/PlatformSettings.h"

#include <cstdio>
#include <gtest/gtest.h>
#include <jpeglib.h>

namespace {

Picture DecodeJpeg(const std::string& bytes) {
	jpeg_decompress_struct codec{};
	jpeg_error_mgr errors{};
	codec.err = jpeg_std_error(&errors);
	jpeg_create_decompress(&codec);
	jpeg_mem_src(&codec, reinterpret_cast<const unsigned char*>(bytes.data()), bytes.size());
	jpeg_read_header(&codec, TRUE);
	codec.out_color_space = JCS_EXT_RGBA;
	jpeg_start_decompress(&codec);
	Picture picture{int(codec.output_width), int(codec.output_height), {}};
	picture.pixels.resize(std::size_t(picture.width) * picture.height * 4);
	while (codec.output_scanline < codec.output_height) {
		JSAMPROW row = picture.pixels.data() + codec.output_scanline * picture.width * 4;
		jpeg_read_scanlines(&codec, &row, 1);
	}
	jpeg_destroy_decompress(&codec);
	return picture;
}

// The mean difference of a channel, from 0 to 255.
double Difference(const Picture& frame, const Picture& screen) {
	const int scale = screen.width / frame.width;
	double sum = 0;
	for (int y = 0; y < frame.height; ++y) {
		for (int x = 0; x < frame.width * 4; ++x) {
			const int original = screen.pixels[(y * screen.width + x / 4) * scale * 4 + x % 4];
			if (x % 4 != 3) sum += std::abs(frame.pixels[y * frame.width * 4 + x] - original);
		}
	}
	return sum / (frame.width * frame.height * 3);
}

} // namespace

TEST(PlaytestRecording, ABattleIsUploadedAsUprightPictures) {
	LocalServices services;
	services.Get<PlaytestService>()->AddExperiment(R"({"id":"battle","RecordingId":"r","triggers":{"playT":{}},
		"stoppers":{},"aborters":{},"attrs":{"min_duration":0,"max_duration":1}})");
	const Replaced<PlatformSettings> settings(std::make_shared<PlatformSettings>(services.Settings()));
	const ScopeExit restoreScreen([] { Screen::Fit(1080, 1920); });
	Window window("Test", 288, 512);
	TestPlayer player{TestPlayer::Closed()};
	player.device().reachable = Reachability::ReachableViaLocalAreaNetwork;
	player.Start(PreparedSave::MiddleGame);
	player.Wait(3);

	// Drawing is slow without a graphics card, so one frame of the battle stays on the screen.
	Renderer renderer(window);
	renderer.DrawScenesCompletely();
	const Picture screen = window.ReadPixels();
	player.WaitUntil("the recording", [&] {
		player.Get<Analytics>().SendEvent("playT", false);
		return Files::FolderExists(Files::Join(Folders::Current().persistent, "playtest-recordings/battle"));
	});
	PlaytestState::Recording recording;
	player.WaitUntil(
		"the upload",
		[&] {
			recording = services.Get<PlaytestService>()->recordings().ValueOr("battle/r", {});
			return recording.record["finished"] == JsonValue(true);
		},
		120);

	const std::string folder = Folders::Current().temporary;
	Files::WriteAllBytes(Files::Join(folder, "0001.zip"), FromBase64(recording.files.At("0001.zip")));
	ASSERT_EQ(std::system(("cd '" + folder + "' && unzip -tqq 0001.zip && unzip -qq 0001.zip").c_str()), 0);
	EXPECT_GE(Files::FilesIn(folder, "*.jpg", false).size(), 4u);
	const Picture frame = DecodeJpeg(Files::ReadAllBytes(Files::Join(folder, "0001_rgb@720p.jpg")));
	ASSERT_EQ(frame.width, 144);
	ASSERT_EQ(frame.height, 256);
	EXPECT_LT(Difference(frame, screen), 20);
}

TEST(PlaytestRecording, ClosingTheGameKeepsItForTheNextStart) {
	LocalServices services;
	services.Get<PlaytestService>()->AddExperiment(R"({"id":"battle","RecordingId":"r","triggers":{"playT":{}},
		"stoppers":{},"aborters":{},"attrs":{"min_duration":0,"max_duration":0,"chunk_length":1}})");
	const Replaced<PlatformSettings> settings(std::make_shared<PlatformSettings>(services.Settings()));
	TestPlayer player{TestPlayer::Closed()};
	player.device().reachable = Reachability::ReachableViaLocalAreaNetwork;
	player.Start(PreparedSave::MiddleGame);
	const std::string folder = Files::Join(Folders::Current().persistent, "playtest-recordings/battle/r");
	player.WaitUntil("the recording", [&] {
		player.Get<Analytics>().SendEvent("playT", false);
		return Files::Exists(folder + "/0003.zip");
	});
	player.Quit();
	EXPECT_TRUE(Files::Exists(folder + "/experiment_state.json"));

	player.Start();
	player.WaitUntil(
		"the upload",
		[&] { return services.Get<PlaytestService>()->recordings().At("battle/r").files.Contains("metadata.json"); },
		60);
	EXPECT_FALSE(services.Get<PlaytestService>()->recordings().At("battle/r").record["rejected"].AsBool());
}
