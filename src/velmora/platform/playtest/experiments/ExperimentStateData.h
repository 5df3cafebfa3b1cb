#pragma once

#include "velmora/base/records/Record.h"

#include <optional>

namespace velmora::Playtests {

// The part of a recording's metadata that is stored with its files and needed to upload it in a later session.
struct ExperimentStateData {
	static constexpr std::int32_t DefaultTargetResolution = 144;
	static constexpr std::int32_t DefaultChunkSize = 512'000;
	static constexpr std::int32_t DefaultFrameRate = 5;

	bool finished = false;
	bool rejected = false;
	std::optional<std::string> interrupted; // why the recording was cut short, if it was
	std::int64_t startTime = 0; // Unix time in milliseconds
	std::int64_t finishTime = 0;
	float minDuration = 0; // seconds
	float maxDuration = 0; // 0: no limit
	bool discardOnMaxDuration = false;
	bool uploadWithoutWiFi = false;
	std::int32_t targetResolution = 0; // length of a frame's short side in pixels
	std::int32_t chunkSize = 0; // bytes of frames per archive
	std::int32_t frameRate = 0;

	void List(Members& m);
	// Missing or invalid members get default values. Throws when the JSON is not an object.
	static ExperimentStateData Restore(const JsonValue& json);
};

} // namespace velmora::Playtests
