/*
 * Works out where the files of one cached popup lie, saves its page there and puts image file
 * names into the page. FileNameOf names an image both for its download and for the page, so the
 * two agree. TransformationOf gathers these names by placeholder, and Transform fills the html
 * with them.
 */
#include "platform/popups/resources/PopupFolder.h"

#include "base/text/Text.h"
#include "engine/device/Files.h"
#include "platform/core/logging/IPlatformLogger.h"
#include "platform/popups/PTConfig.h"
#include "platform/popups/monitoring/AnalyticsEvents.h"

namespace Velmora::Popups {

PopupFolder::PopupFolder(const std::string& root, const std::string& popupId)
	: popupId(popupId), path_(Files::JoinPlain(root, popupId)) {}

std::string PopupFolder::metadataPath() const { return Files::Join(path_, popupId + ".metadata"); }
std::string PopupFolder::htmlPath() const { return Files::Join(path_, "index.html"); }
std::string PopupFolder::donePath() const { return Files::Join(path_, DoneFile); }

std::string PopupFolder::ImagePath(const std::string& fileName) const {
	const std::string imagePath = Files::JoinPlain(path_, fileName);
	// Case is ignored because some file systems ignore it: there, an image named INDEX.HTML would
	// overwrite the page.
	for (const std::string& reserved : {metadataPath(), htmlPath(), donePath()})
		if (EqualsIgnoreCase(imagePath, reserved)) throw ArgumentException("No image may be named " + fileName + ".");
	return imagePath;
}

bool PopupFolder::SavePage(const std::string& html, const PTConfig& config) const {
	config.logger->LogDebug("Saving html in path " + htmlPath());
	try {
		Files::WriteAllText(htmlPath(), html + "\n");
		return true;
	} catch (const std::exception& failure) {
		const std::string message = failure.what();
		config.logger->LogError("Failed to save the page in the persistent data folder. The permission to write to the "
								"device storage may be missing. Exception: " +
			message);
		AnalyticsEvents::SendEvent(
			AnalyticsEvents::SavePopupHTMLFailed, *config.threading, {{"message", message}, {"popup_id", popupId}});
		// The exception ends here, so the result is the caller's only sign that there is no new
		// page.
		return false;
	}
}

std::string FileNameOf(const RemoteImageData& image) { return Replace(image.imageName, "resources/", ""); }

std::string ImageKeyOf(const RemoteImageData& image) {
	return image.imageKey.empty() ? "background-image" : image.imageKey;
}

Transformation TransformationOf(const IPopupData& data) {
	Transformation transformation;
	// Images that share a key line up in list order: a.png and b.png, both with the key hero,
	// become the two choices for {{hero}}.
	for (const RemoteImageData& image : data.images)
		transformation["{{" + ImageKeyOf(image) + "}}"].push_back(FileNameOf(image));
	return transformation;
}

std::string Transform(std::string html, const Transformation& transformation, std::size_t order) {
	// With two names, order 1 takes the second and order 2 falls back to the first. A list must
	// not be empty, or at(0) throws.
	for (const auto& [placeholder, fileNames] : transformation)
		html = Replace(html, placeholder, fileNames.at(order < fileNames.size() ? order : 0));
	return html;
}

} // namespace Velmora::Popups
