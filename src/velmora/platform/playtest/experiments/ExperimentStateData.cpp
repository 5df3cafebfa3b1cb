/*
 * Maps the stored part of a recording's metadata to JSON names and reads it back leniently. List
 * and Restore spell out the same names separately, so a renamed or added member must be changed in
 * both.
 */
#include "velmora/platform/playtest/experiments/ExperimentStateData.h"

#include "velmora/base/text/Numbers.h"
#include "velmora/base/time/DateTime.h"

namespace velmora::Playtests {

namespace {

// Only a JSON boolean counts; a text "true" or the number 1 gives false.
bool FlagOf(const JsonValue& value) { return value.IsBool() && value.AsBool(); }

// Integers are converted directly. Other numbers and texts must parse as the target type, so the
// text "5" is accepted too; anything else, such as null or a boolean, gives the fallback.
template<class Number>
Number NumberOf(const JsonValue& value, Number fallback) {
	if (value.kind() == JsonValue::Kind::Integer) return static_cast<Number>(value.AsInteger());
	if (!value.IsNumber() && !value.IsText()) return fallback;
	Number number{};
	return TryParse(value.IsText() ? value.AsText() : ToText(value.AsNumber()), number) ? number : fallback;
}

} // namespace

void ExperimentStateData::List(Members& m) {
	m("Finished", finished)("Rejected", rejected)("Interrupted", interrupted).OmitEmpty();
	m("StartTime", startTime)("FinishTime", finishTime)("MinDuration", minDuration)("MaxDuration", maxDuration);
	m("DiscardOnMaxDuration", discardOnMaxDuration)("UploadWithoutWiFi", uploadWithoutWiFi);
	m("TargetResolution", targetResolution)("ChunkSize", chunkSize)("FrameRate", frameRate);
}

ExperimentStateData ExperimentStateData::Restore(const JsonValue& json) {
	if (!json.IsObject()) throw JsonException("expected an object");
	ExperimentStateData state;
	state.finished = FlagOf(json["Finished"]);
	state.rejected = FlagOf(json["Rejected"]);
	if (json["Interrupted"].IsText()) state.interrupted = json["Interrupted"].AsText();
	state.startTime = NumberOf(json["StartTime"], DateTime::UtcNow().unixMilliseconds());
	// Must come after startTime, which is its fallback: without a finish time the duration is 0.
	state.finishTime = NumberOf(json["FinishTime"], state.startTime);
	state.minDuration = NumberOf(json["MinDuration"], 0.0f);
	// A missing limit becomes the largest float, which no finite duration exceeds, while a stored
	// 0 remains 0.
	state.maxDuration = NumberOf(json["MaxDuration"], std::numeric_limits<float>::max());
	state.discardOnMaxDuration = FlagOf(json["DiscardOnMaxDuration"]);
	state.uploadWithoutWiFi = FlagOf(json["UploadWithoutWiFi"]);
	// These defaults replace missing or unreadable values only; a stored number is kept even if it
	// is 0.
	state.targetResolution = NumberOf(json["TargetResolution"], DefaultTargetResolution);
	state.chunkSize = NumberOf(json["ChunkSize"], DefaultChunkSize);
	state.frameRate = NumberOf(json["FrameRate"], DefaultFrameRate);
	return state;
}

} // namespace velmora::Playtests
