#pragma once

#include "platform/configuration/remote/SingleError.h"

namespace Velmora {
struct RawNetworkResponse;
}

namespace Velmora::Configuration {

// The codes of google.rpc.
ENUM(StatusCode, Ok, Cancelled, Unknown, InvalidArgument, DeadlineExceeded, NotFound, AlreadyExists, PermissionDenied,
	ResourceExhausted, FailedPrecondition, Aborted, OutOfRange, Unimplemented, Internal, Unavailable, DataLoss,
	Unauthenticated, DoNotUse = -1);

// A failure as the configuration service reports it: the JSON form of google.rpc.Status.
class ConfigurationApiException : public Exception {
public:
	static constexpr const char* ServiceName = "Configuration";

	using Exception::Exception;
	// Throws a JsonException for any other text.
	static ConfigurationApiException FromJsonString(std::string_view responseBody);
	// An unreadable body gives a failure that says so.
	static ConfigurationApiException FromPlatformNetworkResponse(const RawNetworkResponse& response);

	const char* typeName() const noexcept override { return "ConfigurationApiException"; }
	// Several lines, with the cause and all details.
	std::string ToText() const;

	StatusCode code = StatusCode::Ok;
	std::vector<std::shared_ptr<const SingleError>> details;
};

} // namespace Velmora::Configuration
