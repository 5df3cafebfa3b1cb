/*
 * Stores rules under lower-case media and class names and finds them again. Parse leaves the
 * reading to CssParser, which adds its rules through AddCssBlock; that method also serves Combine,
 * so both merge in the same way. Lookups go through Find, which creates no entries.
 */
#include "velmora/platform/html/css/CssData.h"

#include "velmora/platform/html/ArgChecker.h"
#include "velmora/platform/html/css/CssParser.h"
#include "velmora/platform/html/text/Scan.h"

namespace velmora::Html {

CssData CssData::Parse(RAdapter* adapter, std::string_view stylesheet, Viewport canvas, bool combineWithDefault) {
	return CssParser(adapter, canvas).ParseStyleSheet(stylesheet, combineWithDefault);
}

bool CssData::ContainsCssBlock(std::string_view className, std::string_view media) const {
	return Find(className, media) != nullptr;
}

const CssData::Blocks& CssData::GetCssBlock(std::string_view className, std::string_view media) const {
	// Shared by failed lookups, so that a reference can be returned without adding an entry.
	static const Blocks none;
	const Blocks* blocks = Find(className, media);
	if (!blocks && media != AllMedia) blocks = Find(className, AllMedia);
	return blocks ? *blocks : none;
}

void CssData::AddCssBlock(std::string_view media, const CssBlock& block) {
	ArgChecker::AssertArgNotNullOrEmpty(block.className, "@class");
	Blocks& blocks = mediaBlocks_[Lower(media)][Lower(block.className)];
	const auto same = std::ranges::find_if(blocks, [&](const CssBlock& each) { return each.EqualsSelector(block); });
	if (same != blocks.end()) return same->Merge(block);
	// A rule without ancestors goes to the front, which keeps simple rules ahead of descendant
	// ones whatever order they arrive in.
	blocks.insert(block.selectors.empty() ? blocks.begin() : blocks.end(), block);
}

void CssData::Combine(const CssData& other) {
	for (const auto& [media, classes] : other.mediaBlocks_) {
		for (const auto& [className, blocks] : classes) {
			// Where selectors match, the properties of the other stylesheet win.
			for (const CssBlock& block : blocks) AddCssBlock(media, block);
		}
	}
}

const CssData::Blocks* CssData::Find(std::string_view className, std::string_view media) const {
	const auto* classes = mediaBlocks_.Find(Lower(media));
	return classes ? classes->Find(Lower(className)) : nullptr;
}

} // namespace velmora::Html
