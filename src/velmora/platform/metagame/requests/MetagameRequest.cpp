/*
 * Carries one game-server request from waiting through in flight to answered. Execute sends it
 * through the client, and Finish takes the reply. On either path the completion runs first, then
 * the result goes to the awaiting caller and the callbacks. Cancel settles the outcome early, and
 * Finish then drops the reply.
 */
#include "velmora/platform/metagame/requests/MetagameRequest.h"

#include "velmora/engine/Log.h"
#include "velmora/platform/core/logging/IPlatformLogger.h"

namespace velmora {

namespace {

JsonValue ToRecordedJson(const Payload& payload) {
	return JsonValue::Parse(payload.message() ? ProtobufSerializer(SerializationFormat::Json).Encode(payload)
											  : JsonPayloadSerializer().Encode(payload));
}

} // namespace

// metadata_ is declared before the description member, so it copies the route and options from the
// parameter before that is moved from.
MetagameRequest::MetagameRequest(std::int32_t identifier, RequestDescription description,
	std::shared_ptr<IPlatformLogger> logger, RequestRecorder onRequest)
	: metadata_{identifier, description.route, description.options},
	  description(std::move(description)),
	  logger(std::move(logger)),
	  onRequest(std::move(onRequest)) {}

std::string MetagameRequest::ToText() const { return Format("{0} (#{1})", metadata_.route, identifier()); }

void MetagameRequest::Execute(MetagameClient& client, MetagameClient::ResponseCallback completion) {
	logger->LogDebug("[MetagameConnection] Requesting {0}", {}, {ToText()});
	stage = Stage::InFlight;
	try {
		Send(client, completion);
	} catch (...) {
		// Set before the completion runs, so that a Cancel made from there finds an answered
		// request and leaves the result alone.
		stage = Stage::Answered;
		completion({});
		// The outcome reaches only callers that await it. Those that passed callbacks would not
		// learn of the exception, so it is logged too.
		if (description.successCallback || description.failureCallback) Log::Exception(std::current_exception());
		outcome.TryFail(std::current_exception());
	}
}

void MetagameRequest::Cancel() {
	metadata_.options.shouldHandleError = false;
	if (isAnswered()) return; // the caller gets the response, even if an error handler has just dropped the request
	isCancelled_ = true;
	outcome.TryCancel();
}

void MetagameRequest::Send(MetagameClient& client, const MetagameClient::ResponseCallback& completion) {
	// The parameters are produced when the request is sent, not when it is created.
	const Payload payload = description.parameters ? description.parameters() : Payload();
	if (onRequest) onRequest({metadata_.route, ToRecordedJson(payload)});
	// Keeps the request alive until it is answered, even if it has left the queue.
	client.Request(metadata_.route, payload, description.response,
		[self = SharedFrom(this), completion](const auto& error) { self->Finish(error, completion); });
}

void MetagameRequest::Finish(
	const std::optional<MetagameError>& error, const MetagameClient::ResponseCallback& completion) {
	stage = Stage::Answered;
	Log::Guard("finishing a game-server request", [&] { completion(error); });
	// Cancel has already settled the outcome, so neither it nor the callbacks are touched here.
	if (isCancelled_) {
		return logger->LogDebug(
			error ? "[MetagameConnection] Ignored canceled error." : "[MetagameConnection] Ignored canceled response.");
	}
	outcome.TrySet(error ? Result<>::Error(std::make_exception_ptr(error->ToException())) : Result<>::Success());
	if (error && description.failureCallback) description.failureCallback(*error);
	if (!error && description.successCallback) description.successCallback(description.response);
}

} // namespace velmora
