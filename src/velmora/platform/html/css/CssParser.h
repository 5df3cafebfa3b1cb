#pragma once

#include "velmora/platform/html/WorkBudget.h"
#include "velmora/platform/html/css/CssData.h"
#include "velmora/platform/html/css/CssValueParser.h"

namespace velmora::Html {

// Parses stylesheets: comments, media blocks and selectors; CssDeclarations parses the content of the rules. Malformed
// CSS is skipped silently. Only a sheet that exceeds the work budget causes an exception.
class CssParser {
public:
	// Without an adapter, colour names are unknown.
	CssParser(RAdapter* adapter, Viewport canvas) : valueParser_(adapter, canvas) {}

	const CssValueParser& valueParser() const { return valueParser_; }

	// Includes the blocks of all media types.
	CssData ParseStyleSheet(std::string_view stylesheet, bool combineWithDefault = false) const;
	// Adds the rules to cssData: first those outside media blocks, then those in blocks of this media type ("all":
	// every block). "(orientation: portrait)" counts as the media type "portrait", and likewise for "landscape".
	void ParseStyleSheet(
		CssData& cssData, std::string_view stylesheet, std::string_view media, WorkBudget& budget) const;
	// Empty for an empty selector, or for pseudo-classes other than "link" and "hover".
	std::optional<CssBlock> ParseCssBlock(std::string_view selector, std::string_view declarations) const;

	RColor ParseColor(std::string_view color) const { return valueParser_.GetActualColor(color); }

private:
	void FeedStyleBlock(CssData& cssData, std::string_view rule, std::string_view media, WorkBudget& budget) const;

	CssValueParser valueParser_;
};

} // namespace velmora::Html
