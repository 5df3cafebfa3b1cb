#include "velmora/platform/popups/resources/ResourceDownloader.h"

#include "velmora/engine/device/Files.h"
#include "velmora/engine/net/Http.h"
#include "velmora/platform/core/Failures.h"
#include "velmora/platform/core/logging/IPlatformLogger.h"

namespace velmora::Popups {

namespace {

ENUM(HttpStatusName, MultipleChoices = 300, MovedPermanently, Found, SeeOther, NotModified, UseProxy,
	TemporaryRedirect = 307, PermanentRedirect, BadRequest = 400, Unauthorized, PaymentRequired, Forbidden, NotFound,
	MethodNotAllowed, NotAcceptable, ProxyAuthenticationRequired, RequestTimeout, Conflict, Gone, LengthRequired,
	PreconditionFailed, RequestEntityTooLarge, RequestUriTooLong, UnsupportedMediaType, RequestedRangeNotSatisfiable,
	ExpectationFailed, MisdirectedRequest = 421, UnprocessableEntity, Locked, FailedDependency, UpgradeRequired = 426,
	PreconditionRequired = 428, TooManyRequests, RequestHeaderFieldsTooLarge = 431, UnavailableForLegalReasons = 451,
	InternalServerError = 500, NotImplemented, BadGateway, ServiceUnavailable, GatewayTimeout, HttpVersionNotSupported,
	VariantAlsoNegotiates, InsufficientStorage, LoopDetected, NotExtended = 510, NetworkAuthenticationRequired);

// Limits the time for which a stalled download blocks all other popups.
constexpr int TimeoutInSeconds = 100;

} // namespace

ResourceDownloader::ResourceDownloader(
	std::shared_ptr<const PTConfig> config, std::shared_ptr<const IPopupData> popupData, CancellationToken token)
	: config(config),
	  logger(config->logger),
	  popupData(popupData),
	  folder(config->resourcesFolder, popupData->id),
	  token(std::move(token)) {}

Task<bool> ResourceDownloader::SaveAllExternalImage(Callback<RemoteImageData, std::string> onError) {
	logger->LogDebug("PopupResourceDownloader:SaveAllExternalImage");
	bool isComplete = true;
	for (int index = 0; const RemoteImageData& image : popupData->images) {
		logger->LogDebug("PopupResourceDownloader:ProcessExternalImage - currentImage - " + ToText(index++));
		try {
			co_await SaveExternalImage(image);
		} catch (const std::exception& failure) {
			logger->LogDebug("PopupResourceDownloader:SaveExternalImage - onError");
			logger->LogDebug("PopupResourceDownloader:ProcessExternalImage - onError");
			isComplete = false;
			Answer(onError, image, failure.what());
		}
		downloadedImages_.push_back(FileNameOf(image));
	}
	co_return isComplete;
}

bool ResourceDownloader::SaveHtmlData() {
	logger->LogDebug("Saving html in path " + folder.htmlPath());
	htmlPersistentPath_.clear();
	try {
		folder.SavePage(Transform(popupData->html, GetTransformation(), 0));
	} catch (const FileException& failure) {
		folder.ReportUnsavedPage(failure, PlatformLogLevel::Error, *config);
		return false;
	}
	htmlPersistentPath_ = folder.htmlPath();
	return true;
}

Task<> ResourceDownloader::SaveExternalImage(RemoteImageData image) {
	logger->LogDebug("PopupResourceDownloader:SaveImage - imageURL - " + image.imageUrl);
	logger->LogDebug("PopupResourceDownloader:SaveImage - imageName - " + FileNameOf(image));
	const std::string path = folder.ImagePath(FileNameOf(image));
	if (ImageKeyOf(image) == BackgroundImageKey) backgroundImagePath_ = path;
	if (!Files::Exists(path)) co_await DownloadImage(image.imageUrl, path);
}

Task<> ResourceDownloader::DownloadImage(std::string url, std::string savePath) {
	if (!url.starts_with("https://") && !url.starts_with("http://"))
		throw ArgumentException("Only http and https URLs are downloaded.");
	const auto request = std::make_shared<HttpRequest>(url);
	request->SetTimeout(TimeoutInSeconds);
	const HttpResponse response = co_await SendHttp(request, token);
	if (response.status >= 300) {
		logger->LogError("Error when downloading image.");
		throw Exception(ToText(static_cast<HttpStatusName>(response.status)));
	}
	if (!response.isSuccess()) throw Exception(response.error);
	if (IsWebPage(response.body)) throw Exception(WebPageReceived);
	logger->LogDebug("Success when downloading image");
	SaveBytes(savePath, response.body);
}

void ResourceDownloader::SaveBytes(const std::string& path, std::string_view bytes) {
	try {
		Files::WriteAllBytes(path, bytes);
		logger->LogDebug("Saved Data to: " + path);
	} catch (const FileException& failure) {
		logger->LogWarning("Failed To Save Data to: " + path);
		logger->LogWarning("It may be missing free space in device storage! Exception: " + failure.message());
		throw;
	}
}

} // namespace velmora::Popups
