#pragma once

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
	static constexpr char DoneFile[] = "done.bin";

	// Throws ArgumentException unless the id is a plain file name, so that no id leads out of the root.
	PopupFolder(const std::string& root, const std::string& popupId);

	const std::string& path() const { return path_; }
	std::string metadataPath() const;
	std::string htmlPath() const;
	std::string donePath() const;
	// Throws ArgumentException for a name that leaves the folder or is that of another of its files.
	std::string ImagePath(const std::string& fileName) const;

	// A failure is logged and reported.
	bool SavePage(const std::string& html, const PTConfig& config) const;

private:
	std::string popupId;
	std::string path_;
};

std::string FileNameOf(const RemoteImageData& image);
// An image without a key is the background.
std::string ImageKeyOf(const RemoteImageData& image);
Transformation TransformationOf(const IPopupData& data);
// Each placeholder becomes its file of that order, or its first file when it has fewer.
std::string Transform(std::string html, const Transformation& transformation, std::size_t order);

} // namespace Velmora::Popups
