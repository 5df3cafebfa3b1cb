#pragma once

#include "platform/html/css/CssBlock.h"
#include "platform/html/css/Viewport.h"

namespace Velmora::Html {

class RAdapter;

// A parsed stylesheet: its rules by media and by class key, both without regard to case. The media "all" is always
// there, and is the one that the cascade reads. It is a value; a copy shares nothing.
class CssData {
public:
	using Blocks = std::vector<CssBlock>;
	using MediaBlocks = OrderedMap<std::string, OrderedMap<std::string, Blocks>>;
	static constexpr std::string_view AllMedia = "all";

	CssData() { mediaBlocks_[AllMedia]; }
	// The adapter may be null, unless the sheet is to be laid over its default one.
	static CssData Parse(
		RAdapter* adapter, std::string_view stylesheet, Viewport canvas, bool combineWithDefault = false);

	const MediaBlocks& mediaBlocks() const { return mediaBlocks_; }
	bool ContainsCssBlock(std::string_view className, std::string_view media = AllMedia) const;
	// In the order in which they apply: one-word rules, then descendant rules. Falls back to the media "all".
	const Blocks& GetCssBlock(std::string_view className, std::string_view media = AllMedia) const;

	// A rule whose selector is already there is merged over the earlier one.
	void AddCssBlock(std::string_view media, const CssBlock& block);
	void Combine(const CssData& other);

private:
	const Blocks* Find(std::string_view className, std::string_view media) const;

	MediaBlocks mediaBlocks_;
};

} // namespace Velmora::Html
