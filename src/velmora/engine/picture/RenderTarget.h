#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

namespace velmora {

struct PixelSize {
	int width = 0;
	int height = 0;

	bool operator==(const PixelSize&) const = default;
};

// An off-screen framebuffer on the GPU (8-bit RGBA, no depth), for screen capture: copy the screen into one, scale it
// down into a smaller one, read that back. It needs a window and belongs to the main thread. Every operation leaves the
// renderer's state as it found it.
class RenderTarget {
public:
	static constexpr std::string_view OpenGLES3 = "OpenGLES3";
	// "none" without a window.
	static std::string_view graphicsApi();
	// Of the window; without one, of the device's screen.
	static PixelSize screenSize();

	explicit RenderTarget(PixelSize size);
	~RenderTarget();
	RenderTarget(const RenderTarget&) = delete;
	RenderTarget& operator=(const RenderTarget&) = delete;

	PixelSize size() const { return size_; }

	// Both scale to this target's size. The screen is complete at the end of the frame, before it is presented.
	void CopyScreen();
	void CopyFrom(const RenderTarget& source);
	// Rows from top to bottom, three bytes per pixel, no padding. Stalls until the GPU is done. Throws a
	// std::runtime_error on failure.
	std::vector<std::uint8_t> ReadRgb() const;

private:
	void Blit(unsigned source, PixelSize sourceSize);

	const PixelSize size_;
	unsigned framebuffer = 0;
	unsigned colors = 0;
};

} // namespace velmora
