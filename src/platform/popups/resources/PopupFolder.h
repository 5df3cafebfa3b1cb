#pragma once

#include "platform/core/logging/IPlatformLogger.h"
#include "platform/popups/resources/IResourcesManager.h"

namespace Velmora::Popups {

struct PTConfig;

// The files of one cached popup:
//     <id>.metadata   its record
//     the images      under their names
//     index.html      the page, which names these files
//     done.bin        written last; without it, the folder counts for nothing
class PopupFolder {
public:
	// Throws ArgumentException unless the id is a plain file name, so that no id leads out of the root.
	PopupFolder(const std::string& root, const std::string& popupId);

	const std::string& path() const { return path_; }
	std::string metadataPath() const;
	std::string htmlPath() const;
	std::string donePath() const;
	// Throws ArgumentException for a name that leaves the folder or is that of another of its files.
	std::string ImagePath(const std::string& fileName) const;

	// These throw FileException.
	void SavePage(const std::string& html) const;
	static void Delete(const std::string& path);

	// To the log and to monitoring.
	void ReportUnsavedPage(const Exception& failure, PlatformLogLevel level, const PTConfig& config) const;

private:
	std::string popupId;
	std::string path_;
};

std::string FileNameOf(const RemoteImageData& image);
// An image without a key is the background.
inline constexpr char BackgroundImageKey[] = "background-image";
std::string ImageKeyOf(const RemoteImageData& image);
Transformation TransformationOf(const IPopupData& data);
// Each placeholder becomes its file of that order, or its first file when it has fewer. Throws ArgumentException for a
// negative order.
std::string Transform(std::string html, const Transformation& transformation, int order);

} // namespace Velmora::Popups
