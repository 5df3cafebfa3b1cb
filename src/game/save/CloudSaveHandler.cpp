#include "game/save/CloudSaveHandler.h"

#include "game/logging/AppLogger.h"
#include "game/preferences/LocalPersistencePlayer.h"
#include "game/rules/AppDateTime.h"
#include "game/save/CompressedSaveData.h"
#include "game/save/SaveSnapshot.h"
#include "game/save/VersionHandler.h"
#include "velmora/base/ScopeExit.h"
#include "velmora/base/records/Record.h"
#include "velmora/base/text/Format.h"
#include "velmora/engine/tasks/Waits.h"
#include "velmora/engine/tasks/WorkerPool.h"

#include <variant>

namespace critters {

namespace {

const std::string DocumentId = "SaveData";
constexpr std::int64_t SecondsOfDoubt = 300;
constexpr std::int32_t NoDocumentYet = 404;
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

} // namespace

CloudSaveHandler::CloudSaveHandler(std::string accountId, std::shared_ptr<IPlatformCloudSave> cloudSave,
	std::shared_ptr<const VersionHandler> versionHandler)
	: accountId(std::move(accountId)), cloudSave(std::move(cloudSave)), versionHandler(std::move(versionHandler)) {}

Task<CloudSaveResult> CloudSaveHandler::Load(
	bool isNewAccount, std::int64_t knownVersion, CancellationToken cancellationToken) {
	const AnswerOrError<CloudSaveDocument> answer = co_await Fetch(cloudSave, cancellationToken);
	if (const auto* error = std::get_if<CloudSaveError>(&answer)) {
		const auto& [code, message] = *error;
		if (code == CloudSaveDisabled) co_return CloudSaveResult{.isMissing = true};
		if (code == NoDocumentYet) co_return CloudSaveResult{.isMissing = (isNewAccount && !hadCopy) || IsSaidAgain()};
		AppLogger::Error(Format("Error Fetching from the Cloud. Code {0}: {1}", code, message), "SyncCloudData");
		co_return CloudSaveResult();
	}
	hadCopy = true;
	const auto& document = std::get<CloudSaveDocument>(answer);
	if (document.timestampInMilliseconds < knownVersion) {
		if (!IsSaidAgain()) co_return CloudSaveResult();
	} else if (LocalPersistencePlayer::cloudCopyMissingSince() != 0) {
		LocalPersistencePlayer::SetCloudCopyMissingSince(0);
	}
	try {
		auto save = co_await RunOnPool(
			[body = document.data] {
				return std::make_shared<SaveData>(FromJson<CompressedSaveData>(body).Decompress());
			},
			cancellationToken);
		versionHandler->Migrate(*save);
		save->CompleteWrites();
		save->cloudVersion = document.timestampInMilliseconds;
		AppLogger::Debug("Fetched SaveData from the Cloud.", "SyncCloudData");
		co_return CloudSaveResult{.success = true, .saveData = std::move(save)};
	} catch (const IncompatibleDataException&) {
		co_return CloudSaveResult{.isNewer = true};
	} catch (const MigrationException&) {
	} catch (const std::exception&) {
		AppLogger::Exception(Exception("Failed to load from cloudSaveHandler", std::current_exception()));
	}
	co_return CloudSaveResult();
}

// One wrong answer would cost the only copy, so the service must say it twice, some time apart. The first time may lie
// in an earlier run.
bool CloudSaveHandler::IsSaidAgain() {
	const std::int64_t now = AsUnixSeconds(AppDateTime::UtcNow());
	const std::int64_t since = LocalPersistencePlayer::cloudCopyMissingSince();
	if (since != 0 && now - since >= SecondsOfDoubt) return true;
	if (since == 0 || since > now) LocalPersistencePlayer::SetCloudCopyMissingSince(now);
	AppLogger::Warn(
		"The service has no cloud copy, or an old one. It is asked again before one is published.", "SyncCloudData");
	return false;
}

Task<std::int64_t> CloudSaveHandler::Save(std::shared_ptr<const SaveSnapshot> save) {
	isPublishing = true;
	const ScopeExit finish([this] { isPublishing = false; });
	const AnswerOrError<CloudPublishDocumentResponse> answer = co_await Publish(cloudSave, accountId, save);
	if (const auto* error = std::get_if<CloudSaveError>(&answer)) {
		const std::string message = Format(
			"Error Publishing <SaveData> to the Cloud. Code {0}: {1}", error->errorCode, error->errorMessage);
		if (error->errorCode == 0)
			AppLogger::Warn(message, "PublishAsync");
		else
			AppLogger::Error(message, "PublishAsync");
		co_return 0;
	}
	const auto& response = std::get<CloudPublishDocumentResponse>(answer);
	LocalPersistencePlayer::SetLastCloudSaveTimestampKey(DocumentId, response.timestampInMilliseconds);
	LocalPersistencePlayer::SetCloudCopyMissingSince(0);
	hadCopy = true;
	AppLogger::Debug(Format("Published <SaveData> to the Cloud <{0}> at {1}ms.", response.documentId,
						 response.timestampInMilliseconds),
		"PublishAsync");
	co_return response.timestampInMilliseconds;
}

Task<> CloudSaveHandler::Delete(SaveHeader present, CancellationToken cancellation) {
	SaveData emptied;
	emptied.writes = std::move(present.writes);
	emptied.newGames = present.newGames + 1;
	// A publish in progress would restore the save.
	while (isPublishing) co_await NextFrame(cancellation);
	const AnswerOrError<CloudPublishDocumentResponse> answer = co_await Publish(
		cloudSave, accountId, std::make_shared<SaveSnapshot>(emptied));
	const auto* error = std::get_if<CloudSaveError>(&answer);
	if (error && error->errorCode != CloudSaveDisabled) {
		throw InvalidOperationException(
			Format("Error deleting <SaveData> from the Cloud. Code {0}: {1}", error->errorCode, error->errorMessage));
	}
}

} // namespace critters
