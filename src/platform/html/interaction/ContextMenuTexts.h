#pragma once

#include <string_view>

namespace Velmora::Html {

// The items of the context menu. They belong to the renderer, which must work without a host's language files.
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

	// By the beginning of a name like "fr-CA"; English for all that are not known.
	static const ContextMenuTexts& Of(std::string_view culture);
};

} // namespace Velmora::Html
