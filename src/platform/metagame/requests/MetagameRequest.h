#pragma once

#include "engine/tasks/Completion.h"
#include "platform/connection/KorvaneRecord.h"
#include "platform/connection/QueuedRequest.h"
#include "platform/core/Callback.h"
#include "platform/metagame/MetagameClient.h"

namespace Velmora {

using RequestRecorder = std::function<void(const KorvaneRecord& record)>;

// What a caller asks for.
struct RequestDescription {
	std::string route;
	PayloadProducer parameters;
	Payload response; // filled by the answer
	QueuedRequestOptions options = {};
	// For callers that do not await the request. Neither is called once it is cancelled.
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

// One request on its way to the game server. It is sent at most once and has exactly one outcome: a result, the
// exception that kept it from being sent, or its cancellation.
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

	// The completion runs before the caller gets the outcome, possibly inside this call. When nothing could be sent, it
	// runs without an error: the connection is not to blame.
	void Execute(MetagameClient& client, MetagameClient::ResponseCallback completion);
	// A cancelled request is still sent when it is executed; only its result is dropped.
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

} // namespace Velmora
