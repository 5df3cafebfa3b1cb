#pragma once

#include "velmora/platform/html/css/CssBlock.h"
#include "velmora/platform/html/css/Viewport.h"

namespace velmora::Html {

class RAdapter;

// A parsed stylesheet: rules by media type and className, both case-insensitive. Styling uses only the media type
// "all", which always exists. Copies are independent.
class CssData {
public:
	using Blocks = std::vector<CssBlock>;
	using MediaBlocks = OrderedMap<std::string, OrderedMap<std::string, Blocks>>;
	static constexpr std::string_view AllMedia = "all";

	CssData() { mediaBlocks_[AllMedia]; }
	// The adapter is needed only to combine the stylesheet with its default one, and to look up colour names.
	static CssData Parse(
		RAdapter* adapter, std::string_view stylesheet, Viewport canvas, bool combineWithDefault = false);

	const MediaBlocks& mediaBlocks() const { return mediaBlocks_; }
	bool ContainsCssBlock(std::string_view className, std::string_view media = AllMedia) const;
	// Returns rules in the order of application: simple selectors first, then descendant selectors. Falls back to the
	// media type "all".
	const Blocks& GetCssBlock(std::string_view className, std::string_view media = AllMedia) const;

	// If a rule with the same selector exists, the new properties are merged into it.
	void AddCssBlock(std::string_view media, const CssBlock& block);
	void Combine(const CssData& other);

private:
	const Blocks* Find(std::string_view className, std::string_view media) const;

	MediaBlocks mediaBlocks_;
};

} // namespace velmora::Html
