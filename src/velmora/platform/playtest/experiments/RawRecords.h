#pragma once

#include "velmora/base/collections/OrderedMap.h"
#include "velmora/base/records/Record.h"

#include <optional>

namespace velmora::Playtests {

// Request and response bodies of the playtest service.

// The parameters that an analytics event must have to match. Without any, every event of that name matches.
using RuleParameters = std::optional<OrderedMap<std::string, std::string>>;
// Rules by the name of the analytics event.
using EventRules = OrderedMap<std::string, RuleParameters>;

struct RawExperimentAttributes {
	std::int32_t minDuration = 0; // seconds
	std::int32_t maxDuration = 0;
	std::int32_t maxRecordingsPerSession = 0;
	std::int32_t chunkLength = 0;
	std::int32_t fps = 0;
	std::int32_t targetResolution = 0;
	float scale = 0;
	std::int32_t decimation = 0;
	bool discardOnMaxDuration = false;
	bool discardOnBackground = false;
	bool uploadWithoutWiFi = false;

	void List(Members& m) {
		m("min_duration", minDuration).Required()("max_duration", maxDuration).Required();
		m("max_recordings_per_session", maxRecordingsPerSession)("chunk_length", chunkLength)("fps", fps);
		m("target_resolution", targetResolution)("scale", scale)("decimation", decimation);
		m("discard_tmax", discardOnMaxDuration)("discard_bg", discardOnBackground);
		m("upload_without_wifi", uploadWithoutWiFi);
	}
};

struct RawActiveExperiment {
	std::string id;
	EventRules triggers;
	EventRules stoppers;
	EventRules aborters;
	RawExperimentAttributes attributes;
	std::optional<std::string> recordingId;

	void List(Members& m) {
		m("id", id).Required()("triggers", triggers).Required()("stoppers", stoppers).Required();
		m("aborters", aborters).Required()("attrs", attributes).Required()("RecordingId", recordingId);
	}
};

struct RawDeviceInfo {
	std::string systemVersion;
	std::string deviceModel;
	std::string appVersion;
	std::string language;
	std::string country;

	void List(Members& m) {
		m("os_version", systemVersion)("device_model", deviceModel)("app_version", appVersion);
		m("lang", language)("country", country);
	}
};

struct RawRecordingMetadata {
	std::int64_t startTime = 0; // Unix time in milliseconds
	std::int64_t finishTime = 0;
	std::int32_t originalWidth = 0;
	std::int32_t originalHeight = 0;
	float rescaling = 0;
	RawDeviceInfo deviceInfo;
	std::int32_t fps = 0;
	std::int32_t targetResolution = 0;

	void List(Members& m) {
		m("start_time", startTime)("finish_time", finishTime);
		m("original_width", originalWidth).Required()("original_height", originalHeight).Required();
		m("rescaling", rescaling)("device_info", deviceInfo)("fps", fps)("target_resolution", targetResolution);
	}
};

struct RawRecording {
	std::string id;
	std::string adId;
	std::string tenantId;
	std::string platform;
	std::string playerId;
	std::string firstInstallId;
	std::string playtestVersion;
	std::int32_t totalTime = 0; // milliseconds
	std::optional<RawRecordingMetadata> metadata;
	std::optional<RawDeviceInfo> deviceInfo;
	bool finished = false;
	bool rejected = false;
	std::optional<std::string> interrupted;

	void List(Members& m) {
		m("id", id).Required()("adid", adId).Required()("tenant_id", tenantId).Required();
		m("platform", platform).Required()("playerID", playerId)("firstInstallID", firstInstallId);
		m("ptaas_version", playtestVersion)("total_time", totalTime).Required()("metadata", metadata);
		m("device_info", deviceInfo)("finished", finished)("rejected", rejected)("interrupted", interrupted);
	}
};

struct UploadResponse {
	std::string url;

	void List(Members& m) { m("url", url); }
};

} // namespace velmora::Playtests
