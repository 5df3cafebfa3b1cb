#include "velmora/platform/localization/loading/FileUtils.h"

namespace velmora::LocalizationInternal {

namespace {

constexpr std::int64_t NotFound = 404;

FileUtils::Contents ContentsOf(const HttpResponse& response) {
	if (response.status == NotFound) return {};
	if (!response.isSuccess()) return {response.body, response.error};
	return {response.body, std::nullopt};
}

} // namespace

std::string FileUtils::AppendFileProtocol(const std::string& path) {
	return path.starts_with("file://") || path.starts_with("jar:") ? path : "file://" + path;
}

Task<FileUtils::Contents> FileUtils::ReadWithTask(std::string path) {
	co_return ContentsOf(co_await GetHttp(AppendFileProtocol(path)));
}

FileUtils::Contents FileUtils::ReadWithLoop(const std::string& path) {
	HttpRequest request = ReadWithAsyncOperation(path, {});
	return ContentsOf(request.Wait());
}

HttpRequest FileUtils::ReadWithAsyncOperation(
	const std::string& path, std::function<void(const Contents&)> onComplete) {
	HttpRequest request(AppendFileProtocol(path));
	request.Send([onComplete = std::move(onComplete)](const HttpResponse& response) {
		if (onComplete) onComplete(ContentsOf(response));
	});
	return request;
}

} // namespace velmora::LocalizationInternal
