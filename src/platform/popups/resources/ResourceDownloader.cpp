/*
 * Downloads a popup's images one at a time into its folder. SaveExternalImage throws for a bad
 * name, a refused URL, an HTTP error or a failed write, and SaveAllExternalImage turns the
 * exception into a callback and a false result before it goes on with the next image.
 */
#include "platform/popups/resources/ResourceDownloader.h"

#include "engine/device/Files.h"
#include "engine/net/Http.h"
#include "platform/core/logging/IPlatformLogger.h"

namespace Velmora::Popups {

namespace {

// Names without a number count up from the one before, so NotFound is 404 and GatewayTimeout 504.
// A name put in between shifts those after it.
ENUM(HttpStatusName, BadRequest = 400, Unauthorized, PaymentRequired, Forbidden, NotFound, MethodNotAllowed,
	NotAcceptable, ProxyAuthenticationRequired, RequestTimeout, Conflict, Gone, TooManyRequests = 429,
	InternalServerError = 500, NotImplemented, BadGateway, ServiceUnavailable, GatewayTimeout);

// A download that stalls would hold up all popups behind it.
constexpr int TimeoutInSeconds = 100;

} // namespace

// The list is taken by value because the coroutine keeps its own copy across the waits; a
// reference could outlive the caller's list.
Task<bool> ResourceDownloader::SaveAllExternalImage(
	std::vector<RemoteImageData> images, Callback<RemoteImageData, std::string> onError) {
	logger->LogDebug("PopupResourceDownloader:SaveAllExternalImage");
	bool isComplete = true;
	for (const RemoteImageData& image : images) {
		try {
			co_await SaveExternalImage(image);
		} catch (const std::exception& failure) {
			isComplete = false;
			Answer(onError, image, failure.what());
		}
	}
	co_return isComplete;
}

Task<> ResourceDownloader::SaveExternalImage(RemoteImageData image) {
	logger->LogDebug("PopupResourceDownloader:SaveImage - imageURL - " + image.imageUrl);
	logger->LogDebug("PopupResourceDownloader:SaveImage - imageName - " + FileNameOf(image));
	const std::string path = folder.ImagePath(FileNameOf(image));
	// A file that is there counts as done, so a repeated run requests only the missing images.
	if (Files::Exists(path)) co_return;
	if (!image.imageUrl.starts_with("https://") && !image.imageUrl.starts_with("http://"))
		throw ArgumentException("Only http and https URLs are downloaded.");

	const auto request = std::make_shared<HttpRequest>(image.imageUrl);
	request->SetTimeout(TimeoutInSeconds);
	const HttpResponse response = co_await SendHttp(request, token);
	// The status is tested first, so a 404 is reported as NotFound and not by the response's error
	// text.
	if (response.status >= 300) {
		logger->LogError("Error when downloading image.");
		throw Exception(ToText(static_cast<HttpStatusName>(response.status)));
	}
	if (!response.isSuccess()) throw Exception(response.error);
	logger->LogDebug("Success when downloading image");
	SaveBytes(path, response.body);
}

void ResourceDownloader::SaveBytes(const std::string& path, std::string_view bytes) {
	try {
		Files::WriteAllBytes(path, bytes);
		logger->LogDebug("Saved Data to: " + path);
	} catch (const FileException& failure) {
		logger->LogWarning("Failed To Save Data to: " + path);
		logger->LogWarning("It may be missing free space in device storage! Exception: " + failure.message());
		// Thrown on so that the loop counts this image as failed.
		throw;
	}
}

} // namespace Velmora::Popups
