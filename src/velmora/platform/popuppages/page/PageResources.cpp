#include "velmora/platform/popuppages/page/PageResources.h"

#include "velmora/base/text/Text.h"
#include "velmora/engine/device/Files.h"
#include "velmora/engine/net/Http.h"
#include "velmora/engine/tasks/WorkerPool.h"
#include "velmora/platform/core/logging/IPlatformLogger.h"
#include "velmora/platform/html/loading/Sources.h"
#include "velmora/platform/popuppages/page/DecodedImage.h"
#include <filesystem>

namespace velmora::Popups {

namespace {

// Limits the total, since a page can reference a small file with many pixels under many different names.
constexpr std::int64_t MaxPixelsOfPage = 100'000'000;

// An image file, and all images of the page that use it.
struct PictureFile {
	std::vector<std::shared_ptr<ImageConfig>> images;
	std::string path; // empty if the download is not saved
	bool needsDownload = false;
	std::string downloaded;
};
using PictureFiles = OrderedMap<std::string, PictureFile>; // by location

void GetResourcesToLoad(const std::vector<ObjectConfig>& nodes, PictureFiles& files, IPlatformLogger& logger) {
	for (const ObjectConfig& node : nodes) {
		logger.LogInfo(
			"NativeViewController:GetResourcesToLoad - objectConfigComponents: {0}", {}, {node.components.size()});
		for (const auto& component : node.components)
			if (const auto image = std::dynamic_pointer_cast<ImageConfig>(component))
				files[image->location].images.push_back(image);
		logger.LogInfo("NativeViewController:GetResourcesToLoad - objectConfigObjects: {0}", {}, {node.objects.size()});
		GetResourcesToLoad(node.objects, files, logger);
	}
}

// Converts "/img/offer/bg.png" to "img-offer-bg.png".
std::string FileNameOf(const std::string& url) {
	const std::string path = Html::Sources::PercentDecode(Html::Sources::PathOfUrl(url));
	return Replace(Replace(path.empty() ? path : path.substr(1), "/", "-"), "\\", "-");
}

// Prevents downloads from overwriting the cache's own files.
bool MayBeSaved(const std::string& name) {
	return Files::IsPlainName(name) && name != "index.html" && name != "done.bin" && !name.ends_with(".metadata");
}

void LocateRemote(const std::string& url, PictureFile& file, const PageResources& resources) {
	constexpr char Prefix[] = "NativeViewController:FilterImagesToDownload - ";
	const std::string name = FileNameOf(url);
	const std::string cached = Files::Join(resources.rootFolder, name);
	resources.logger->LogInfo(Prefix + ("Filter image name: " + name + " path:" + cached));
	if (MayBeSaved(name) && Files::Exists(cached)) {
		resources.logger->LogInfo(Prefix + ("Image already exists name: " + name + " Location:" + cached));
		file.path = cached;
		return;
	}
	resources.logger->LogInfo(Prefix + ("Download image from Remote name: " + name + " URL:" + url));
	file.needsDownload = true;
	if (MayBeSaved(name)) file.path = Files::Join(Files::JoinPlain(resources.rootFolder, resources.popupId), name);
}

std::string LocateLocal(const std::string& location, const PageResources& resources) {
	const std::filesystem::path folder =
		std::filesystem::path(Files::JoinPlain(resources.rootFolder, resources.popupId)).lexically_normal();
	const std::string path = (folder / Replace(location, "file://", "")).lexically_normal();
	if (!path.starts_with(folder.string() + "/") || path.contains('\0') || !Files::Exists(path))
		throw FileNotFoundException("Unable to load local resource: " + location);
	return path;
}

PictureFiles LocatePictures(const PopupConfig& page, const PageResources& resources) {
	PictureFiles files;
	resources.logger->LogInfo("NativeViewController:LoadResources - creating components");
	GetResourcesToLoad(page.objects, files, *resources.logger);
	resources.logger->LogInfo("NativeViewController:FilterImagesToDownload - Filtering images");
	for (auto& [location, file] : files) {
		if (Html::Sources::IsAbsoluteUrl(location) && ToLower(location).starts_with("http"))
			LocateRemote(location, file, resources);
		else
			file.path = LocateLocal(location, resources);
	}
	return files;
}

Task<> DownloadImages(std::shared_ptr<PictureFiles> files, PageResources resources, CancellationToken token) {
	const auto logger = resources.logger;
	std::vector<std::pair<std::string, Task<HttpResponse>>> downloads;
	for (const auto& [location, file] : *files) {
		if (!file.needsDownload) continue;
		const auto request = std::make_shared<HttpRequest>(location);
		request->SetTimeout(Html::Sources::DownloadTimeoutInSeconds);
		downloads.emplace_back(location, SendHttp(request, token));
	}
	logger->LogInfo("NativeViewController:LoadResources - remote images count: {0}", {}, {downloads.size()});
	if (downloads.empty())
		co_return logger->LogInfo("NativeViewController:DownloadImages - There is no images to download");
	logger->LogInfo(
		"NativeViewController:DownloadImages - Image path: " + Files::Join(resources.rootFolder, resources.popupId));
	logger->LogInfo("NativeViewController:DownloadImages - Images to download: {0}", {}, {downloads.size()});
	for (auto& [location, download] : downloads) {
		HttpResponse response = co_await std::move(download);
		if (!response.isSuccess()) throw Exception(Format("Unable to download {0}: {1}", location, response.error));
		files->At(location).downloaded = std::move(response.body);
	}
}

std::string TakeBytes(PictureFile& file, IPlatformLogger& logger) {
	if (!file.needsDownload) {
		logger.LogInfo("NativeViewController:LoadLocalResources - Load image from: " + file.path);
		return Files::ReadAllBytes(file.path);
	}
	if (!file.path.empty()) {
		logger.LogInfo("NativeViewController:DownloadImages - Saving images on: " + file.path);
		try {
			Files::CreateFolder(std::filesystem::path(file.path).parent_path());
			Files::WriteAllBytes(file.path, file.downloaded);
		} catch (const FileException& failure) {
			logger.LogWarning("The image is shown but cannot be kept: " + failure.message());
		}
	}
	return std::move(file.downloaded);
}

void Fill(PictureFile& file, IPlatformLogger& logger) {
	const std::string bytes = TakeBytes(file, logger);
	std::shared_ptr<const DecodedImage> decoded;
	try {
		decoded = std::make_shared<DecodedImage>(DecodedImage::Decode(bytes));
	} catch (const std::exception& failure) {
		logger.LogWarning(file.images.front()->location + ": " + failure.what());
	}
	for (const auto& image : file.images) {
		image->fullPath = file.path;
		image->data = decoded;
	}
}

void FillAll(PictureFiles& files, IPlatformLogger& logger) {
	std::int64_t pixels = 0;
	for (auto& [location, file] : files) {
		Fill(file, logger);
		if (const auto& decoded = file.images.front()->data) pixels += decoded->pixelCount();
		if (pixels > MaxPixelsOfPage) throw FormatException("The pictures of the page take too much memory.");
	}
}

} // namespace

Task<> LoadResources(std::shared_ptr<PopupConfig> page, PageResources resources, CancellationToken token) {
	const auto logger = resources.logger;
	logger->LogInfo("NativeViewController:LoadResources - Loading resources from: " + resources.popupId);
	const auto files = co_await RunOnPool(
		[page, resources] { return std::make_shared<PictureFiles>(LocatePictures(*page, resources)); }, token);
	co_await DownloadImages(files, resources, token);
	co_await RunOnPool([files, logger] { FillAll(*files, *logger); }, token);
}

} // namespace velmora::Popups
