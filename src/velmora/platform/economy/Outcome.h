#pragma once

#include "velmora/engine/tasks/Task.h"
#include "velmora/platform/core/Callback.h"
#include "velmora/platform/core/Error.h"
#include "velmora/platform/core/Result.h"
#include "velmora/platform/core/networking/PlatformNetworkResponse.h"

#include <expected>

namespace velmora {

// Awaits an operation of the store or wallet and passes its result to the matching callback.
template<class T, class Failure>
Task<> Report(Task<std::expected<T, Failure>> operation, std::type_identity_t<Callback<T>> success,
	std::type_identity_t<Callback<Failure>> failure) {
	const std::expected<T, Failure> outcome = co_await operation;
	if (outcome)
		Answer(success, *outcome);
	else
		Answer(failure, outcome.error());
}

// Error metadata that describe a response. `defaults` are added.
template<class T>
Error::Metadata MetadataOf(const PlatformNetworkResponse<T>& response, const Error::Metadata& defaults = {}) {
	Error::Metadata metadata{{"statusCode", response.statusCode},
		{"response", response.rawData.empty() ? JsonValue() : JsonValue(response.rawData)}};
	for (const auto& [key, value] : defaults) metadata.Set(key, value);
	if (response.deserializationException)
		metadata.Set("deserializationException", TextOf(response.deserializationException));
	return metadata;
}

// The parsed response, or an error if the request failed or its body cannot be parsed.
template<class T>
std::expected<T, Error> RecordOf(
	const PlatformNetworkResponse<T>& response, std::string errorCode, const Error::Metadata& defaults = {}) {
	if (!response.error && response.data) return *response.data;
	return std::unexpected(Error(std::move(errorCode),
		response.error ? response.error->message : "The response could not be read", MetadataOf(response, defaults)));
}

} // namespace velmora
