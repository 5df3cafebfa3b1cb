#pragma once

#include "velmora/engine/tasks/Completion.h"
#include "velmora/platform/connection/KorvaneRecord.h"
#include "velmora/platform/connection/QueuedRequest.h"
#include "velmora/platform/core/Callback.h"
#include "velmora/platform/metagame/MetagameClient.h"

namespace velmora {

using RequestRecorder = std::function<void(const KorvaneRecord& record)>;

// The parameters of a new request.
struct RequestDescription {
	std::string route;
	PayloadProducer parameters;
	Payload response; // filled when the response arrives
	QueuedRequestOptions options = {};
	// For callers that do not await the request. Not called after it was cancelled.
	std::function<void(const Payload& response)> successCallback = {};
	Callback<MetagameError> failureCallback = {};

	template<class Response>
	static RequestDescription WithCallbacks(std::string route, PayloadProducer parameters, Callback<Response> onSuccess,
		Callback<MetagameError> onFailure) {
		return {.route = std::move(route),
			.parameters = std::move(parameters),
			.response = Payload::Of<Response>(),
			.successCallback = [onSuccess](const Payload& response) { Answer(onSuccess, response.As<Response>()); },
			.failureCallback = std::move(onFailure)};
	}
};

// A request to the game server. It is sent at most once and ends in exactly one way: with a response, with the
// exception that prevented sending, or by cancellation.
class MetagameRequest : public Owned {
public:
	MetagameRequest(std::int32_t identifier, RequestDescription description, std::shared_ptr<IPlatformLogger> logger,
		RequestRecorder onRequest);

	const QueuedRequestMetadata& metadata() const { return metadata_; }
	std::int32_t identifier() const { return metadata_.identifier; }
	bool shouldHandleError() const { return metadata_.options.shouldHandleError; }
	bool isWaiting() const { return stage == Stage::Waiting; }
	bool isAnswered() const { return stage == Stage::Answered; }
	bool isCancelled() const { return isCancelled_; }
	Task<Result<>> GetAwaitable() const { return outcome.Wait(); }
	std::string ToText() const;

	// `completion` is called before the caller receives the result, possibly inside this call. If the request could not
	// be sent, it is called without an error, since the connection is not at fault.
	void Execute(MetagameClient& client, MetagameClient::ResponseCallback completion);
	// A request cancelled before it was sent is still sent; only its result is dropped.
	void Cancel();

private:
	enum class Stage { Waiting, InFlight, Answered };

	void Send(MetagameClient& client, const MetagameClient::ResponseCallback& completion);
	void Finish(const std::optional<MetagameError>& error, const MetagameClient::ResponseCallback& completion);

	QueuedRequestMetadata metadata_;
	const RequestDescription description;
	const std::shared_ptr<IPlatformLogger> logger;
	const RequestRecorder onRequest;
	Completion<Result<>> outcome;
	Stage stage = Stage::Waiting;
	bool isCancelled_ = false;
};

} // namespace velmora
