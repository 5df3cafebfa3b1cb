#include "velmora/platform/playtest/upload/AWSS3Uploader.h"

#include "velmora/base/text/Text.h"
#include "velmora/engine/device/Files.h"
#include "velmora/engine/net/Origin.h"
#include "velmora/engine/tasks/WorkerPool.h"
#include "velmora/platform/core/Failures.h"

#include <deque>
#include <map>

namespace velmora::Playtests {

namespace {

constexpr int NotFoundStatus = 404;

// Error messages must not contain the URL, since its signature is a secret.
void CheckSignedUrl(const std::string& url) {
	const Origin origin(url);
	if (!origin.isSecure() || (origin.scheme != "https" && origin.scheme != "http"))
		throw ArgumentException("The upload URL is not https");
	if (!url.contains('?')) throw ArgumentException("The upload URL is not signed");
}

std::string ContentTypeOf(const std::string& fileName) {
	const std::size_t dot = fileName.rfind('.');
	return "application/" + (dot == std::string::npos ? "" : fileName.substr(dot + 1));
}

} // namespace

Task<bool> AWSS3Uploader::UploadFilesAsync(std::vector<std::string> paths, MetadataPointer metadata,
	std::shared_ptr<IPlaytestAPI> api, CancellationToken token) {
	std::deque<std::string> queue(paths.begin(), paths.end());
	std::erase_if(queue, IsBlank);
	std::map<std::string, int> attempts;
	int accepted = 0;
	for (; !queue.empty() && !token.isCancelled(); queue.pop_front()) {
		const std::string path = queue.front();
		const int attempt = ++attempts[path];
		const Outcome outcome = co_await Attempt(path, metadata, api);
		if (outcome == Outcome::Accepted)
			++accepted;
		else if (attempt < MaxAttempts)
			queue.push_back(path);
		else
			GiveUp(path, outcome);
	}
	const auto tried = static_cast<int>(attempts.size());
	if (accepted != tried)
		logger->LogError("Upload completed with failures. Successful: {0}/{1}", {}, {accepted, tried});
	co_return accepted == tried;
}

Task<AWSS3Uploader::Outcome> AWSS3Uploader::Attempt(
	std::string path, MetadataPointer metadata, std::shared_ptr<IPlaytestAPI> api) {
	const auto link = co_await api->GetUploadLink(metadata, Files::NameOf(path));
	if (!link || (*link).empty()) co_return Outcome::NoLink;
	try {
		const Outcome outcome = co_await UploadFileAsync(path, *link);
		if (outcome == Outcome::Accepted) Files::Delete(path);
		co_return outcome;
	} catch (const std::exception& failure) {
		logger->LogError(std::string("AWS Upload request failed: ") + failure.what());
		co_return Outcome::Failed;
	}
}

Task<AWSS3Uploader::Outcome> AWSS3Uploader::UploadFileAsync(std::string path, std::string url) {
	CheckSignedUrl(url);
	std::string bytes = co_await RunOnPool([path] { return Files::ReadAllBytes(path); });
	const HttpFields headers{{"Content-Type", ContentTypeOf(Files::NameOf(path))}};
	// Query parameters must not be added, since they would invalidate the signature.
	const auto response = co_await networking->SendRequestAsync<JsonValue>(HTTPMethod::Put, url,
		PlatformNetworkingOptions{.overrideJsonEncoding = true}, RequestBody::Bytes(std::move(bytes)), {}, headers);
	// The file is deleted once it is accepted.
	if (!response.error && !IsWebPage(response)) co_return Outcome::Accepted;
	logger->LogError(
		"Upload failed: " + (response.error ? MessageOrUnknown(response.error->message) : WebPageReceived));
	co_return response.statusCode == NotFoundStatus ? Outcome::NotFound : Outcome::Refused;
}

void AWSS3Uploader::GiveUp(const std::string& path, Outcome lastOutcome) {
	if (lastOutcome == Outcome::NoLink)
		return logger->LogError("Max retries reached for getting upload link for file: " + path);
	if (lastOutcome == Outcome::Refused) return logger->LogError("Max retries reached for uploading file: " + path);
	if (lastOutcome == Outcome::Failed) return logger->LogError("Max retries reached for file: " + path);
	// The storage responded with 404 and would do so again, so the file is deleted.
	try {
		Files::Delete(path);
		logger->LogWarning("Max retries reached with 404 error for file: " + path + ". File deleted from disk.");
	} catch (const FileException& failure) {
		logger->LogError("Failed to delete file after 404 errors: " + path + ". Error: " + failure.message());
	}
}

} // namespace velmora::Playtests
