#pragma once

#include <string_view>

namespace velmora::Html {

// The texts of the context menu. Built in, so that the renderer does not depend on the host's language files.
struct ContextMenuTexts {
	std::string_view language;
	std::string_view selectAll;
	std::string_view copy;
	std::string_view copyLink;
	std::string_view openLink;
	std::string_view copyImageLink;
	std::string_view copyImage;
	std::string_view saveImage;
	std::string_view openVideo;
	std::string_view copyVideoUrl;

	// Matches the start of a culture name such as "fr-CA". Falls back to English.
	static const ContextMenuTexts& Of(std::string_view culture);
};

} // namespace velmora::Html
