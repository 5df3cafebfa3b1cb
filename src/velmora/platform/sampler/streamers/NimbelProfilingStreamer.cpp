#include "velmora/platform/sampler/streamers/NimbelProfilingStreamer.h"

#include "velmora/base/text/Text.h"
#include "velmora/engine/Log.h"
#include "velmora/engine/device/Files.h"
#include "velmora/platform/sampler/streamers/OverlayElement.h"

#include <bit>

namespace velmora::Sampler {

void NimbelProfilingStreamer::OnStarted() {
	const std::string& folder = Folders::Current().persistent;
	file = Files::Create(Files::Join(folder, "nimbel_readings.bin"));
	Log::Information("[Nimbel] Writing profile results to " + folder);
	const Vector2 screen = object().Find<Rectangle>()->size();
	AddOverlayLabel(object(), {4, screen.y - 50}, {screen.x, 20}).SetText("Nimbel Profiling Active");
}

void NimbelProfilingStreamer::OnDestroyed() {
	Flush();
	file.Close();
}

void NimbelProfilingStreamer::RecordDataLayout(const std::vector<NimbelLogger>& loggers) {
	WriteWord(static_cast<std::uint32_t>(loggers.size()));
	for (const NimbelLogger& logger : loggers) WriteText(logger.name);
}

void NimbelProfilingStreamer::AddFloat(const NimbelLogger&, float log) { WriteWord(std::bit_cast<std::uint32_t>(log)); }

void NimbelProfilingStreamer::StartMarker(const std::string& marker) {
	buffer += MarkerByte;
	WriteText(marker);
}

void NimbelProfilingStreamer::WriteWord(std::uint32_t word) {
	for (int shift = 0; shift < 32; shift += 8) buffer += static_cast<char>(word >> shift);
}

void NimbelProfilingStreamer::WriteText(const std::string& text) {
	const std::u16string units = ToUtf16(text);
	std::size_t length = units.size();
	for (; length >= 0x80; length >>= 7) buffer += static_cast<char>(length | 0x80);
	buffer += static_cast<char>(length);
	for (const char16_t unit : units) buffer += unit < 0x80 ? static_cast<char>(unit) : '?';
}

void NimbelProfilingStreamer::Flush() {
	if (file.isOpen()) file.Write(buffer);
	buffer.clear();
}

} // namespace velmora::Sampler
