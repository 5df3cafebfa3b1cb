/*
 * Checks that a picture written to disk comes back byte for byte, and that refused input fails
 * with a message that says why: a size too large, or a file that holds no picture.
 */
#include "velmora/engine/picture/Png.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <unistd.h>

namespace {

struct PngTest : testing::Test {
	// The process id keeps test processes that run side by side from overwriting each other's
	// file.
	std::string path = std::filesystem::temp_directory_path() / ("PngTest" + std::to_string(getpid()) + ".png");
	~PngTest() override { std::filesystem::remove(path); }
};

TEST_F(PngTest, KeepsEveryByteIncludingColoursUnderFullTransparency) {
	const Picture picture{
		2, 3, {1, 2, 3, 0, 255, 254, 253, 255, 9, 8, 7, 128, 0, 0, 0, 0, 4, 5, 6, 1, 77, 88, 99, 255}};
	Png::Write(path, picture);
	const Picture read = Png::Read(path);
	EXPECT_EQ(read.width, 2);
	EXPECT_EQ(read.height, 3);
	EXPECT_EQ(read.pixels, picture.pixels);
}

TEST_F(PngTest, RefusesAFewBytesThatClaimAHugePicture) {
	// 20,000 x 20,000 pixels, and the beginning of their data.
	const std::uint8_t bytes[] = {137, 80, 78, 71, 13, 10, 26, 10, 0, 0, 0, 13, 73, 72, 68, 82, 0, 0, 78, 32, 0, 0, 78,
		32, 8, 6, 0, 0, 0, 227, 112, 70, 57, 0, 0, 0, 9, 73, 68, 65, 84};
	// The data are cut short as well, so the message must show that the size was what got refused.
	EXPECT_THAT([&] { Png::Decode(bytes, sizeof bytes); },
		testing::ThrowsMessage<std::runtime_error>(testing::HasSubstr("too many pixels")));
}

TEST_F(PngTest, NamesTheFileThatCannotBeRead) {
	std::ofstream(path) << "no picture";
	EXPECT_THAT([&] { Png::Read(path); }, testing::ThrowsMessage<std::runtime_error>(testing::HasSubstr(path)));
}

} // namespace
