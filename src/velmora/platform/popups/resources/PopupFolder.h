#pragma once

#include "velmora/platform/core/logging/IPlatformLogger.h"
#include "velmora/platform/popups/resources/IResourcesManager.h"

namespace velmora::Popups {

struct PTConfig;

// The folder of a cached popup:
//     <id>.metadata   its record
//     the images      under their names
//     index.html      the page, which names these files
//     done.bin        written last; without it, the folder counts for nothing
class PopupFolder {
public:
	// Throws ArgumentException when the id is no valid file name, which prevents path traversal.
	PopupFolder(const std::string& root, const std::string& popupId);

	const std::string& path() const { return path_; }
	std::string metadataPath() const;
	std::string htmlPath() const;
	std::string donePath() const;
	// Throws ArgumentException when the name leads out of the folder or conflicts with its other files.
	std::string ImagePath(const std::string& fileName) const;

	// Both throw FileException.
	void SavePage(const std::string& html) const;
	static void Delete(const std::string& path);

	// Writes to the log and to analytics.
	void ReportUnsavedPage(const Exception& failure, PlatformLogLevel level, const PTConfig& config) const;

private:
	std::string popupId;
	std::string path_;
};

std::string FileNameOf(const RemoteImageData& image);
// Used for images without a key.
inline constexpr char BackgroundImageKey[] = "background-image";
std::string ImageKeyOf(const RemoteImageData& image);
Transformation TransformationOf(const IPopupData& data);
// Replaces each placeholder by its file with the index `order`, or by its first file if it has fewer. Throws
// ArgumentException when the index is negative.
std::string Transform(std::string html, const Transformation& transformation, int order);

} // namespace velmora::Popups
