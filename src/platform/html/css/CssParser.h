#pragma once

#include "platform/html/WorkBudget.h"
#include "platform/html/css/CssData.h"
#include "platform/html/css/CssValueParser.h"

namespace Velmora::Html {

// Reads stylesheets into rules: comments, media blocks and selectors. CssDeclarations reads what stands between a
// rule's braces. Malformed CSS is skipped without a word; only a sheet that exceeds the work budget is an error.
class CssParser {
public:
	// Without an adapter no colour name is known.
	CssParser(RAdapter* adapter, Viewport canvas) : valueParser_(adapter, canvas) {}

	const CssValueParser& valueParser() const { return valueParser_; }

	// With the blocks of every media.
	CssData ParseStyleSheet(std::string_view stylesheet, bool combineWithDefault = false) const;
	// Adds to existing rules. Only the media blocks of this media are read ("all" reads every one), after the sheet's
	// plain rules; "(orientation: portrait)" is the media "portrait", and likewise for "landscape".
	void ParseStyleSheet(
		CssData& cssData, std::string_view stylesheet, std::string_view media, WorkBudget& budget) const;
	// Nothing for an empty selector, or for a pseudo class other than "link" and "hover".
	std::optional<CssBlock> ParseCssBlock(std::string_view selector, std::string_view declarations) const;

	RColor ParseColor(std::string_view color) const { return valueParser_.GetActualColor(color); }

private:
	void FeedStyleBlock(CssData& cssData, std::string_view rule, std::string_view media, WorkBudget& budget) const;

	CssValueParser valueParser_;
};

} // namespace Velmora::Html
