#pragma once

#include "velmora/platform/configuration/remote/SingleError.h"

namespace velmora {
struct RawNetworkResponse;
}

namespace velmora::Configuration {

// The status codes of google.rpc (gRPC).
ENUM(StatusCode, Ok, Cancelled, Unknown, InvalidArgument, DeadlineExceeded, NotFound, AlreadyExists, PermissionDenied,
	ResourceExhausted, FailedPrecondition, Aborted, OutOfRange, Unimplemented, Internal, Unavailable, DataLoss,
	Unauthenticated, DoNotUse = -1);

// An error response of the configuration service, in the JSON form of google.rpc.Status.
class ConfigurationApiException : public Exception {
public:
	static constexpr const char* ServiceName = "Configuration";

	using Exception::Exception;
	// Throws a JsonException when the text is no such response.
	static ConfigurationApiException FromJsonString(std::string_view responseBody);
	// An unreadable body gives an exception with a message that says so.
	static ConfigurationApiException FromPlatformNetworkResponse(const RawNetworkResponse& response);

	const char* typeName() const noexcept override { return "ConfigurationApiException"; }
	// A multi-line text with the cause and all details.
	std::string ToText() const;

	StatusCode code = StatusCode::Ok;
	std::vector<std::shared_ptr<const SingleError>> details;
};

} // namespace velmora::Configuration
