#include "game/save/CloudSaveHandler.h"

#include "game/account/NetworkConnection.h"
#include "game/logging/AppLogger.h"
#include "game/preferences/LocalPersistencePlayer.h"
#include "game/save/CompressedSaveData.h"
#include "game/save/SaveSnapshot.h"
#include "game/save/VersionHandler.h"
#include "velmora/base/records/Record.h"
#include "velmora/base/text/Format.h"
#include "velmora/base/time/SystemClock.h"
#include "velmora/engine/tasks/Waits.h"
#include "velmora/engine/tasks/WorkerPool.h"

#include <variant>

namespace critters {

namespace {

const std::string DocumentId = "SaveData";
constexpr std::int64_t PublishWindowInSeconds = 300;
// The error code of CloudSaveDummy, which is used while cloud saving is disabled.
constexpr std::int32_t CloudSaveDisabled = -1;

template<class Answer>
using AnswerOrError = std::variant<Answer, CloudSaveError>;

Task<AnswerOrError<CloudSaveDocument>> Fetch(std::shared_ptr<IPlatformCloudSave> cloudSave, CancellationToken token) {
	Completion<AnswerOrError<CloudSaveDocument>> answer;
	cloudSave->FetchDocument(
		DocumentId, [answer](const CloudSaveDocument& document) { answer.TrySet(document); },
		[answer](const CloudSaveError& error) { answer.TrySet(error); });
	co_return co_await answer.Wait(token);
}

JsonValue BodyOf(SaveData save) {
	save.PrepareForCloud();
	return ToJsonValue(CompressedSaveData(save, CompressionMethod::Brotli));
}

// Published from the worker thread: after a pause of the app there may be no further frame to do it on the main thread.
Task<AnswerOrError<CloudPublishDocumentResponse>> Publish(
	std::shared_ptr<IPlatformCloudSave> cloudSave, std::string accountId, std::shared_ptr<const SaveSnapshot> save) {
	Completion<AnswerOrError<CloudPublishDocumentResponse>> answer;
	co_await RunOnPool([cloudSave, accountId, save, answer] {
		cloudSave->PublishDocument(
			DocumentId, BodyOf(save->ToSave()),
			[answer](const CloudPublishDocumentResponse& response) { answer.TrySet(response); },
			[answer](const CloudSaveError& error) { answer.TrySet(error); }, accountId);
	});
	co_return co_await answer;
}

// Runs however the task ends.
struct FinishPublishingAtEnd {
	CloudSaveHandler& handler;
	~FinishPublishingAtEnd() { handler.FinishPublishing(); }
};

} // namespace

CloudSaveHandler::CloudSaveHandler(std::string accountId, std::shared_ptr<IPlatformCloudSave> cloudSave,
	std::shared_ptr<const VersionHandler> versionHandler)
	: accountId(std::move(accountId)),
	  cloudSave(std::move(cloudSave)),
	  versionHandler(std::move(versionHandler)),
	  lastCloudSaveTimestamp(LocalPersistencePlayer::GetLastCloudSaveTimestampKey(DocumentId)) {}

Task<CloudSaveResult> CloudSaveHandler::Load(CancellationToken cancellationToken) {
	if (NetworkConnection::isConnecting()) co_await NetworkConnection::WaitWhileConnecting(cancellationToken);
	if (!NetworkConnection::isConnected()) co_return CloudSaveResult();

	const AnswerOrError<CloudSaveDocument> answer = co_await Fetch(cloudSave, cancellationToken);
	if (const auto* error = std::get_if<CloudSaveError>(&answer)) co_return CloudSaveResult{.error = *error};

	const auto& document = std::get<CloudSaveDocument>(answer);
	auto save = co_await RunOnPool(
		[body = document.data] { return std::make_shared<SaveData>(FromJson<CompressedSaveData>(body).Decompress()); },
		cancellationToken);
	versionHandler->Migrate(*save);
	co_return CloudSaveResult{
		true, {}, std::move(save), lastCloudSaveTimestamp, document.timestampInMilliseconds, document.data};
}

bool CloudSaveHandler::CanPublish() const { return !isPublishing_ && NetworkConnection::isConnected(); }

void CloudSaveHandler::Save(std::shared_ptr<const SaveSnapshot> save, bool force) {
	heldBack = save;
	if (synced_ && CanPublish()) PublishAsync(std::move(save), force).Forget();
}

void CloudSaveHandler::SaveHeldBack() {
	if (heldBack) Save(heldBack, true);
}

Task<> CloudSaveHandler::ForceSave(std::shared_ptr<const SaveSnapshot> save) {
	while (!CanPublish()) co_await NextFrame();
	co_await PublishAsync(std::move(save), true);
}

Task<bool> CloudSaveHandler::PublishDecidedSave(std::shared_ptr<const SaveSnapshot> save) {
	co_return CanPublish() && co_await PublishAsync(std::move(save), true);
}

Task<bool> CloudSaveHandler::PublishAsync(std::shared_ptr<const SaveSnapshot> save, bool force) {
	const auto now = static_cast<std::int64_t>(SystemClock::Current().runningTime());
	if (!force && now - lastPublishTime < PublishWindowInSeconds) co_return false;
	isPublishing_ = true;
	const FinishPublishingAtEnd finish{*this};
	lastPublishTime = now;

	const AnswerOrError<CloudPublishDocumentResponse> answer = co_await Publish(cloudSave, accountId, save);
	if (const auto* error = std::get_if<CloudSaveError>(&answer)) {
		const std::string message = Format(
			"Error Publishing <SaveData> to the Cloud. Code {0}: {1}", error->errorCode, error->errorMessage);
		if (error->errorCode == 0)
			AppLogger::Warn(message, "PublishAsync");
		else
			AppLogger::Error(message, "PublishAsync");
		co_return false;
	}
	if (heldBack == save) heldBack = nullptr;
	const auto& response = std::get<CloudPublishDocumentResponse>(answer);
	lastCloudSaveTimestamp = response.timestampInMilliseconds;
	LocalPersistencePlayer::SetLastCloudSaveTimestampKey(DocumentId, lastCloudSaveTimestamp);
	AppLogger::Debug(Format("Published <SaveData> to the Cloud <{0}> at {1}ms.", response.documentId,
						 response.timestampInMilliseconds),
		"PublishAsync");
	co_return true;
}

Task<> CloudSaveHandler::Delete(std::int32_t newGames, CancellationToken cancellation) {
	SaveData emptied;
	emptied.newGames = newGames;
	// A publish in progress would restore the save.
	while (isPublishing_) co_await NextFrame(cancellation);
	const AnswerOrError<CloudPublishDocumentResponse> answer = co_await Publish(
		cloudSave, accountId, std::make_shared<SaveSnapshot>(emptied));
	const auto* error = std::get_if<CloudSaveError>(&answer);
	if (error && error->errorCode != CloudSaveDisabled) {
		throw InvalidOperationException(
			Format("Error deleting <SaveData> from the Cloud. Code {0}: {1}", error->errorCode, error->errorMessage));
	}
}

} // namespace critters
