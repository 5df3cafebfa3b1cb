/*
 * Supplies frames of the requested size without touching the graphics API. The stored size doubles
 * as the set-up state: Setup fills it and Dispose clears it. ReadCaptureData needs it, so it may
 * be called only between the two, which callers can check with isSetUp.
 */
#pragma once

#include "velmora/platform/core/logging/IPlatformLogger.h"
#include "velmora/platform/playtest/capture/ICaptureReader.h"

namespace velmora::Playtests {

// Returns black frames on devices where the screen cannot be read, so that recordings at least contain data.
class NullCaptureReader : public ICaptureReader {
public:
	explicit NullCaptureReader(std::shared_ptr<IPlatformLogger> logger) : logger(std::move(logger)) {}

	void Setup(PixelSize targetResolution) override {
		size = targetResolution;
		logger->LogWarning("[NullCaptureReader] Using null capture reader - no actual screen recording will occur.");
	}
	bool isSetUp() const override { return size.has_value(); }
	std::optional<ScreenCaptureData> ReadCaptureData(int frameNumber) override {
		logger->LogDebug("[{0}] Returning null texture data for frame {1}.", {}, {"NullCaptureReader", frameNumber});
		const auto [width, height] = *size;
		// Three zero bytes per pixel, multiplied as size_t rather than int: 256 x 144 gives 110592
		// bytes.
		return ScreenCaptureData{
			frameNumber, width, height, std::vector<std::uint8_t>(std::size_t(width) * height * 3)};
	}
	void Dispose() override { size.reset(); }

private:
	const std::shared_ptr<IPlatformLogger> logger;
	std::optional<PixelSize> size;
};

} // namespace velmora::Playtests
