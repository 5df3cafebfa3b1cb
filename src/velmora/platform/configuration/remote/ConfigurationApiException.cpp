/*
 * Turns a failed response of the service into an exception with a status code, a message and
 * details. FromPlatformNetworkResponse first lets FromJsonString read the body. If that throws, it
 * builds a substitute with the code Unknown that carries the parsing failure as its cause. ToText
 * writes either kind out for a log.
 */
#include "velmora/platform/configuration/remote/ConfigurationApiException.h"

#include "velmora/base/text/Format.h"
#include "velmora/platform/configuration/providers/IConfigurationProvider.h"
#include "velmora/platform/core/networking/PlatformNetworkResponse.h"

namespace velmora::Configuration {

namespace {

// The body as the service sends it. The details stay raw JSON here and are converted one by one in
// FromJsonString.
struct Status {
	StatusCode code{};
	std::string message;
	std::vector<JsonValue> details;

	void List(Members& m) { m("code", code)("message", message)("details", details); }
};

// Describes a network error in the same form as the service's own details. Only the description
// comes from the error; the other values are fixed.
std::shared_ptr<const SingleError> DetailOf(const NetworkResponseError& error) {
	const auto detail = std::make_shared<ResourceInfo>();
	detail->resourceType = "configuration";
	detail->resourceName = "configuration";
	detail->owner = "ConfigurationManager";
	detail->description = error.message;
	return detail;
}

} // namespace

ConfigurationApiException ConfigurationApiException::FromJsonString(std::string_view responseBody) {
	const auto status = FromJson<Status>(ParseObject(responseBody));
	ConfigurationApiException failure(status.message);
	failure.code = status.code;
	for (const JsonValue& detail : status.details) failure.details.push_back(SingleError::Read(detail));
	return failure;
}

ConfigurationApiException ConfigurationApiException::FromPlatformNetworkResponse(const RawNetworkResponse& response) {
	try {
		return FromJsonString(response.rawData);
	} catch (const std::exception&) {
		// The current exception must be taken inside this handler. It becomes the inner exception,
		// which ToText prints after "Caused by".
		ConfigurationApiException failure("Failed to parse Configuration error response", std::current_exception());
		failure.code = StatusCode::Unknown;
		if (response.error) failure.details.push_back(DetailOf(*response.error));
		return failure;
	}
}

std::string ConfigurationApiException::ToText() const {
	// A NotFound with the message "no such app" begins "ConfigurationApiException: no such app.
	// Code=NotFound (5)".
	std::string text = Format(
		"{0}ApiException: {1}. Code={2} ({3})\n", ServiceName, message(), code, static_cast<int>(code));
	if (inner()) text += "Caused by " + Describe(inner()).message + "\n";
	if (!details.empty()) text += "Details:\n";
	for (const auto& detail : details) text += "\n" + detail->type + ":\n" + detail->ToText() + "\n";
	return text;
}

} // namespace velmora::Configuration
