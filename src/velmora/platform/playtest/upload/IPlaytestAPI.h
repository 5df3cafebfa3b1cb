#pragma once

#include "velmora/engine/tasks/Task.h"
#include "velmora/platform/playtest/experiments/ExperimentMetadata.h"

#include <variant>

namespace velmora::Playtests {

struct ResponseErrorArgs {
	std::int64_t statusCode = 0;
	std::string message;
};

// Either the response or the error.
template<class T>
class Response {
public:
	Response(T value) : outcome(std::move(value)) {}
	Response(ResponseErrorArgs error) : outcome(std::move(error)) {}

	explicit operator bool() const { return outcome.index() == 0; }
	const T& operator*() const { return std::get<T>(outcome); }
	const ResponseErrorArgs& error() const { return std::get<ResponseErrorArgs>(outcome); }

private:
	std::variant<T, ResponseErrorArgs> outcome;
};

// The playtest service: provides experiments for this device, registers recordings and provides upload links.
class IPlaytestAPI {
public:
	virtual ~IPlaytestAPI() = default;
	virtual Task<Response<std::vector<RawActiveExperiment>>> GetConfig(DeviceInformation device) = 0;
	virtual Task<Response<RawRecording>> GetRecording(MetadataPointer metadata) = 0;
	// Fails with status 409 when the recording is already registered.
	virtual Task<Response<RawRecording>> CreateRecording(MetadataPointer metadata, RawRecording recording) = 0;
	virtual Task<Response<std::monostate>> UpdateRecording(MetadataPointer metadata, RawRecording recording) = 0;
	// Returns a presigned URL. Failures are logged.
	virtual Task<Response<std::string>> GetUploadLink(MetadataPointer metadata, std::string fileName) = 0;
};

// For requests that failed without a message.
inline std::string MessageOrUnknown(const std::string& message) { return message.empty() ? "Unknown error" : message; }

} // namespace velmora::Playtests
