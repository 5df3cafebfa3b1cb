#pragma once

#include "velmora/engine/device/FileStream.h"
#include "velmora/engine/scene/Component.h"
#include "velmora/platform/sampler/streamers/INimbelStreamer.h"

namespace velmora::Sampler {

// Records every reading into "nimbel_readings.bin", from the component's start to its end, and says so on the screen.
// Add it to an object whose Rectangle covers the screen, and hand it to Nimbel::AddStreamer. The file is little-endian:
//     layout    a 32-bit count, then each logger's name
//     tick      the byte 0, then one 32-bit float for each logger
//     marker    the byte 1, then its name; starts and stops look alike
// A name is its length as a varint, then ASCII.
class NimbelProfilingStreamer : public Component, public INimbelStreamer {
public:
	void RecordDataLayout(const std::vector<NimbelLogger>& loggers);

	void PreNimbelTick() override { buffer += DataByte; }
	void AddFloat(const NimbelLogger& logger, float log) override;
	void StartMarker(const std::string& marker) override;
	void StopMarker(const std::string& marker) override { StartMarker(marker); }

	void OnStarted() override;
	void OnLateUpdate() override { Flush(); }
	void OnDestroyed() override;

private:
	static constexpr char DataByte = 0;
	static constexpr char MarkerByte = 1;

	void WriteWord(std::uint32_t word);
	void WriteText(const std::string& text);
	void Flush();

	FileStream file;
	std::string buffer;
};

} // namespace velmora::Sampler
