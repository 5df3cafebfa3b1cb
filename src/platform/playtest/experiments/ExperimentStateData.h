#pragma once

#include "base/records/Record.h"

#include <optional>

namespace Velmora::Playtests {

// The part of a recording's metadata that is stored beside its files, so that a later run can upload it.
struct ExperimentStateData {
	static constexpr std::int32_t DefaultTargetResolution = 144;
	static constexpr std::int32_t DefaultChunkSize = 512'000;
	static constexpr std::int32_t DefaultFrameRate = 5;

	bool finished = false;
	bool rejected = false;
	std::optional<std::string> interrupted; // why the recording was cut short
	std::int64_t startTime = 0; // Unix time in milliseconds
	std::int64_t finishTime = 0;
	float minDuration = 0; // seconds
	float maxDuration = 0; // 0: no limit
	bool discardOnMaxDuration = false;
	bool uploadWithoutWiFi = false;
	std::int32_t targetResolution = 0; // pixels of a frame's short side
	std::int32_t chunkSize = 0; // bytes of frames in one archive
	std::int32_t frameRate = 0;

	void List(Members& m);
	// A member that is missing or of the wrong kind gets its default. Throws when the value is no object.
	static ExperimentStateData Restore(const JsonValue& json);
};

} // namespace Velmora::Playtests
