/*
 * Draws with plain GL calls into a real window and checks the copy that ReadPixels hands back.
 * PixelAt picks four bytes, one RGBA pixel, out of the rows, which lie one after another from the
 * top.
 */
#include "velmora/engine/device/Window.h"

#include <GLES3/gl3.h>
#include <gtest/gtest.h>

#include <algorithm>

namespace {

std::vector<std::uint8_t> PixelAt(const Picture& picture, int x, int y) {
	const auto pixel = picture.pixels.begin() + (std::ptrdiff_t(y) * picture.width + x) * 4;
	return {pixel, pixel + 4};
}

// Opened twice, because the graphics driver must survive the first window.
TEST(WindowTest, ReadsBackWhatWasDrawnWithTheTopRowFirst) {
	for (int run = 0; run < 2; ++run) {
		const Window window("Test", 31, 20);
		glClearColor(0, 0, 1, 1);
		glClear(GL_COLOR_BUFFER_BIT);
		glEnable(GL_SCISSOR_TEST);
		glScissor(0, 15, 10, 5); // counted from the bottom left
		glClearColor(1, 0, 0, 1);
		glClear(GL_COLOR_BUFFER_BIT);
		const Picture picture = window.ReadPixels();
		ASSERT_EQ(picture.width, 31);
		ASSERT_EQ(picture.height, 20);
		// The scissor box covers rows 15 to 19 from the bottom, which are 0 to 4 from the top, and
		// columns 0 to 9.
		EXPECT_EQ(PixelAt(picture, 9, 4), (std::vector<std::uint8_t>{255, 0, 0, 255}));
		EXPECT_EQ(PixelAt(picture, 10, 4), (std::vector<std::uint8_t>{0, 0, 255, 255}));
		EXPECT_EQ(PixelAt(picture, 9, 5), (std::vector<std::uint8_t>{0, 0, 255, 255}));
	}
}

} // namespace
