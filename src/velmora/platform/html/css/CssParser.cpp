/*
 * Turns a stylesheet into CssData in two passes over the text without comments: first the rules
 * outside media blocks, then those inside, by media name. FeedStyleBlock splits a rule's selector
 * list, has ParseCssBlock parse each selector with the declarations, and stores the result. The
 * finders return views, so the strings they search must outlive the loops over them. One
 * WorkBudget is passed through the whole parse and charged before work that the input can
 * multiply.
 */
#include "velmora/platform/html/css/CssParser.h"

#include "velmora/base/text/Text.h"
#include "velmora/platform/html/ArgChecker.h"
#include "velmora/platform/html/css/CssDeclarations.h"
#include "velmora/platform/html/drawing/RAdapter.h"
#include "velmora/platform/html/text/Scan.h"

namespace velmora::Html {

namespace {

constexpr std::string_view AtMedia = "@media";
// Also removes the HTML comment marks "<!--" and "-->" around a stylesheet.
constexpr std::string_view SelectorTrimCharacters = "\r\n\t -!<>";
// Includes ">", so splitting removes it; ReadCombinators finds it again in the gap between two
// words.
constexpr std::string_view Combinators = " \t\r\n\f\v>";

std::string RemoveComments(std::string_view sheet) {
	std::string kept;
	for (std::size_t open = sheet.find("/*"); open != NotFound; open = sheet.find("/*")) {
		kept += sheet.substr(0, open);
		const std::size_t close = sheet.find("*/", open + 2);
		// An unclosed comment swallows the rest of the sheet.
		if (close == NotFound) return kept;
		sheet.remove_prefix(close + 2);
	}
	return kept.append(sheet);
}

// Finds the closing brace that matches the first opening one.
std::size_t FindBalancingBrace(std::string_view text, std::size_t from) {
	int depth = 0;
	for (std::size_t i = from; i < text.size(); ++i) {
		if (text[i] == '{') ++depth;
		// Zero or less also stops at a closing brace that comes before any opening one.
		if (text[i] == '}' && --depth <= 0) return i;
	}
	return NotFound;
}

// An unclosed block extends to the end of the sheet.
std::string RemoveMediaBlocks(std::string_view sheet) {
	std::string kept;
	for (std::size_t begin = sheet.find(AtMedia); begin != NotFound; begin = sheet.find(AtMedia)) {
		kept += sheet.substr(0, begin);
		const std::size_t close = FindBalancingBrace(sheet, begin);
		if (close == NotFound) return kept;
		sheet.remove_prefix(close + 1);
	}
	return kept.append(sheet);
}

// Finds all rules of the form "selector { declarations }". For nested blocks, returns the inner rule.
std::vector<std::string_view> FindPlainRules(std::string_view sheet) {
	std::vector<std::string_view> rules;
	while (true) {
		// Starts at 1 because at least one character must precede the brace. If there is none, the
		// search for the closing brace starts at npos and fails as well.
		const std::size_t open = sheet.find('{', 1);
		const std::size_t close = sheet.find('}', open);
		if (close == NotFound) return rules;
		const bool isNested = Slice(sheet, open + 1, close).contains('{');
		// Skips closing braces left over from an outer block: "} b{c}" yields " b{c}". Without
		// one, npos + 1 gives 0.
		const std::size_t strayClose = sheet.rfind('}', open);
		const std::size_t begin = isNested ? open + 2 : strayClose + 1;
		rules.push_back(Slice(sheet, begin, close + 1));
		sheet.remove_prefix(close + 1);
	}
}

std::vector<std::string_view> FindInnermostRules(std::string_view atRule) {
	std::vector<std::string_view> rules;
	std::size_t begin = 0;
	for (std::size_t brace = atRule.find_first_of("{}"); brace != NotFound;) {
		const std::size_t next = atRule.find_first_of("{}", brace + 1);
		// An opening brace followed directly by a closing one is innermost. In "@media
		// print{a{b}c{d}}" this finds "a{b}" and "c{d}", each starting after the previous brace.
		if (atRule[brace] == '{' && next != NotFound && atRule[next] == '}') {
			rules.push_back(Slice(atRule, begin, next + 1));
		}
		begin = brace + 1;
		brace = next;
	}
	return rules;
}

std::vector<std::string_view> FindAtRules(std::string_view sheet) {
	std::vector<std::string_view> atRules;
	while (true) {
		const std::size_t at = sheet.find('@');
		// Without "@" or "{" the start is npos, which finds no closing brace and ends the loop.
		const std::size_t close = FindBalancingBrace(sheet, sheet.find('{', at));
		if (close == NotFound) return atRules;
		atRules.push_back(Slice(sheet, at, close + 1));
		sheet.remove_prefix(close + 1);
	}
}

// Empty for other at-rules, and for nested media blocks.
std::vector<std::string_view> MediaNamesOf(std::string_view atRule) {
	const std::size_t open = atRule.find_first_of("{}");
	if (!StartsWithIgnoreCase(atRule, AtMedia) || atRule[open] != '{') return {};
	for (std::size_t inner = FindIgnoreCase(atRule, AtMedia, open); inner != NotFound;) {
		// The at-rule ends with its closing brace, so this search succeeds. An opening brace here
		// means that the inner "@media" has a block of its own.
		const std::size_t brace = atRule.find_first_of("{}", inner);
		if (atRule[brace] == '{') return {};
		inner = FindIgnoreCase(atRule, AtMedia, brace);
	}
	const std::string_view query = Trim(Slice(atRule, AtMedia.size(), open));
	if (query == "(orientation: landscape)") return {"landscape"};
	if (query == "(orientation: portrait)") return {"portrait"};
	// Any other query is split at spaces, and each word counts as a media name.
	return Tokenize(query, " ");
}

void ReadCombinators(std::string_view selector, CssBlock& block) {
	const std::vector<std::string_view> words = Tokenize(selector, Combinators);
	block.className = words.size() > 1 ? words.back() : selector;
	// Walks backwards to list the nearest ancestor first. For "ul > li a", "li" comes first with
	// the gap " ", then "ul" with " > ", which makes it a direct parent.
	for (std::size_t next = words.size(); next-- > 1;) {
		const std::string_view word = words[next - 1];
		// Spans the text between two neighbouring words, which works only while both are views of
		// the same selector.
		const std::string_view gap(word.data() + word.size(), words[next].data());
		block.selectors.push_back({std::string(word), gap.contains('>')});
	}
}

// Returns a block without properties.
std::optional<CssBlock> ParseSelector(std::string_view written) {
	const std::string lower = Lower(written);
	std::string_view selector = lower;
	std::string_view pseudoClass;
	// Everything after the first colon is the pseudo-class, so "a:hover b" gives "hover b" and is
	// rejected below. A leading "::" stays part of the name.
	if (const std::size_t colon = selector.find(':'); colon != NotFound && !selector.starts_with("::")) {
		pseudoClass = Trim(selector.substr(colon + 1));
		selector = Trim(selector.substr(0, colon));
	}
	// "link" is accepted but treated like no pseudo-class.
	if (selector.empty() || !IsAnyOf(pseudoClass, {"", "link", "hover"})) return std::nullopt;
	CssBlock block{.className = {}, .hover = pseudoClass == "hover"};
	ReadCombinators(selector, block);
	return block;
}

} // namespace

CssData CssParser::ParseStyleSheet(std::string_view stylesheet, bool combineWithDefault) const {
	if (combineWithDefault) ArgChecker::AssertArgNotNull(valueParser_.adapter(), "adapter");
	// A copy, so the rules added below do not change the adapter's default stylesheet.
	CssData cssData = combineWithDefault ? valueParser_.adapter()->defaultCssData() : CssData();
	WorkBudget budget;
	ParseStyleSheet(cssData, stylesheet, CssData::AllMedia, budget);
	return cssData;
}

void CssParser::ParseStyleSheet(
	CssData& cssData, std::string_view stylesheet, std::string_view media, WorkBudget& budget) const {
	const std::string sheet = RemoveComments(stylesheet);
	const std::string plain = RemoveMediaBlocks(sheet);
	// Comes before the media blocks, so that their properties win when both set the same one for
	// the same selector.
	for (const std::string_view rule : FindPlainRules(plain)) FeedStyleBlock(cssData, rule, CssData::AllMedia, budget);

	for (const std::string_view atRule : FindAtRules(sheet)) {
		for (const std::string_view name : MediaNamesOf(atRule)) {
			// With "all", blocks for each named media type are read, otherwise only those that
			// name the requested one.
			if (IsBlank(name) || (media != CssData::AllMedia && name != media)) continue;
			// Charged per name, because each name in the query scans the whole block again.
			budget.Spend(atRule.size());
			for (const std::string_view rule : FindInnermostRules(atRule))
				FeedStyleBlock(cssData, rule, Trim(name), budget);
		}
	}
}

std::optional<CssBlock> CssParser::ParseCssBlock(std::string_view selector, std::string_view declarations) const {
	std::optional<CssBlock> block = ParseSelector(selector);
	if (block) block->properties = CssDeclarations::ParseCssBlockProperties(declarations, valueParser_);
	return block;
}

void CssParser::FeedStyleBlock(
	CssData& cssData, std::string_view rule, std::string_view media, WorkBudget& budget) const {
	const std::size_t open = rule.find('{');
	if (open == NotFound) return;
	const std::string_view declarations = Slice(rule, open + 1, rule.find('}', open));
	for (const std::string_view selector : Tokenize(rule.substr(0, open), ",")) {
		// The declarations are parsed anew for each selector in the list.
		budget.Spend(declarations.size());
		const std::optional<CssBlock> block = ParseCssBlock(TrimAny(selector, SelectorTrimCharacters), declarations);
		if (!block) continue;
		// AddCssBlock compares the new block with the rules already stored for its class name, and
		// longer selectors make each comparison dearer.
		budget.Spend(cssData.GetCssBlock(block->className).size() * (1 + selector.size() / 16));
		budget.SpendOnText(media.size());
		cssData.AddCssBlock(media, *block);
		// Styling reads only "all", so a media rule must be stored there too in order to take
		// effect.
		if (media != CssData::AllMedia) cssData.AddCssBlock(CssData::AllMedia, *block);
	}
}

} // namespace velmora::Html
