#include "velmora/platform/popups/resources/PopupFolder.h"

#include "velmora/base/text/Text.h"
#include "velmora/engine/device/Files.h"
#include "velmora/platform/core/logging/IPlatformLogger.h"
#include "velmora/platform/popups/PTConfig.h"
#include "velmora/platform/popups/monitoring/AnalyticsEvents.h"

namespace velmora::Popups {

namespace {

constexpr char DoneFile[] = "done.bin";

} // namespace

PopupFolder::PopupFolder(const std::string& root, const std::string& popupId)
	: popupId(popupId), path_(Files::JoinPlain(root, popupId)) {}

std::string PopupFolder::metadataPath() const { return Files::Join(path_, popupId + ".metadata"); }
std::string PopupFolder::htmlPath() const { return Files::Join(path_, "index.html"); }
std::string PopupFolder::donePath() const { return Files::Join(path_, DoneFile); }

std::string PopupFolder::ImagePath(const std::string& fileName) const {
	const std::string imagePath = Files::JoinPlain(path_, fileName);
	for (const std::string& reserved : {metadataPath(), htmlPath(), donePath()})
		if (EqualsIgnoreCase(imagePath, reserved)) throw ArgumentException("No image may be named " + fileName + ".");
	return imagePath;
}

void PopupFolder::SavePage(const std::string& html) const { Files::WriteAllText(htmlPath(), html + "\n"); }

void PopupFolder::Delete(const std::string& path) {
	// Delete the marker first. If the app is killed before the rest is deleted, the folder no longer counts as
	// complete.
	Files::Delete(Files::Join(path, DoneFile));
	Files::DeleteFolder(path, true);
}

void PopupFolder::ReportUnsavedPage(const Exception& failure, PlatformLogLevel level, const PTConfig& config) const {
	const std::string text = "Failed to save the page in the persistent data folder. The permission to write to the "
							 "device storage may be missing. Exception: ";
	config.logger->Log(level, nullptr, text + failure.message(), {}, {});
	AnalyticsEvents::SendEvent(AnalyticsEvents::SavePopupHTMLFailed, *config.threading,
		{{"message", failure.message()}, {"popup_id", popupId}});
}

std::string FileNameOf(const RemoteImageData& image) { return Replace(image.imageName, "resources/", ""); }

std::string ImageKeyOf(const RemoteImageData& image) {
	return image.imageKey.empty() ? BackgroundImageKey : image.imageKey;
}

Transformation TransformationOf(const IPopupData& data) {
	Transformation transformation;
	for (const RemoteImageData& image : data.images)
		transformation["{{" + ImageKeyOf(image) + "}}"].push_back(FileNameOf(image));
	return transformation;
}

std::string Transform(std::string html, const Transformation& transformation, int order) {
	if (order < 0) throw ArgumentException("The order of an image cannot be negative.");
	for (const auto& [placeholder, fileNames] : transformation)
		html = Replace(html, placeholder, fileNames.at(order < std::ssize(fileNames) ? order : 0));
	return html;
}

} // namespace velmora::Popups
