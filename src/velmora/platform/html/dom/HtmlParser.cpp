/*
 * Builds the box tree in one pass from left to right. The position marks the start of the source
 * not yet consumed: the main loop turns the text before the next "<" into a text box, then a
 * reader for comments, tags or style content moves the position on. The open boxes form a stack
 * from the root to the innermost open element, which becomes the parent of new boxes. Malformed
 * markup is tolerated, and only the limits on depth and number of boxes throw.
 */
#include "velmora/platform/html/dom/HtmlParser.h"

#include "velmora/base/text/Format.h"
#include "velmora/base/text/Text.h"
#include "velmora/platform/html/WorkBudget.h"
#include "velmora/platform/html/text/HtmlUtils.h"
#include "velmora/platform/html/text/Scan.h"

namespace velmora::Html {

static constexpr std::string_view SpacesAndEquals = " \t\r\n\f\v=";

// NotFound needs its own test, since as the largest value it would pass the comparison.
static bool IsAtOrAfter(std::size_t found, std::size_t position) { return found != NotFound && found >= position; }

std::unique_ptr<CssBox> HtmlParser::ParseDocument(std::string_view source, std::shared_ptr<BoxDocument> document) {
	// The conversion replaces invalid UTF-8, so that all texts of the tree are valid.
	source = document->Intern(ToUtf8(ToUtf16(source)));
	// Moves the document away, so the source has to be interned before this.
	std::unique_ptr<CssBox> root = CssBox::CreateBlock(std::move(document));
	HtmlParser(source, *root).Parse();
	return root;
}

// The last terminators are located once, so that many unclosed comments do not each cause a scan
// to the end of the source.
HtmlParser::HtmlParser(std::string_view source, CssBox& root)
	: source(source), lastTagEnd(source.rfind('>')), lastCommentEnd(source.rfind("-->")), openBoxes{&root} {}

void HtmlParser::Parse() {
	for (std::size_t open = source.find('<'); open != NotFound; open = source.find('<', position)) {
		AddTextBox(open, *openBoxes.back());
		if (source.substr(open).starts_with("<!")) {
			SkipCommentOrDeclaration();
			continue;
		}
		// No ">" is left, so the rest, including this "<", becomes text below.
		if (!ReadTag()) break;
		if (openBoxes.back()->IsElement("style") && !ReadStyleContent()) return;
	}
	// The remaining text goes to the root, even if elements are still open.
	if (!IsBlank(source.substr(position))) AddTextBox(source.size(), *openBoxes.front());
}

void HtmlParser::SkipCommentOrDeclaration() {
	position += 2;
	const bool isComment = source.substr(position).starts_with('-');
	const std::string_view terminator = isComment ? "-->" : ">";
	// Without a terminator only "<!" is skipped and the rest is read as ordinary content. The
	// search starts right after "<!", so "<!-->" is a complete comment.
	if (IsAtOrAfter(isComment ? lastCommentEnd : lastTagEnd, position)) {
		position = source.find(terminator, position) + terminator.size();
	}
}

bool HtmlParser::ReadTag() {
	if (!IsAtOrAfter(lastTagEnd, position)) return false;
	// The next character exists, because a ">" follows the "<" at the current position. For "< "
	// and "<>" just these two characters are dropped.
	if (IsSpace(source[position + 1]) || source[position + 1] == '>') {
		position += 2;
		return true;
	}
	const std::size_t close = source.find('>', position);
	std::string_view inner = Slice(source, position + 1, close);
	position = close + 1;

	const bool isClosing = inner.starts_with('/');
	if (isClosing) inner.remove_prefix(1);
	const bool isSelfClosing = inner.ends_with('/');
	for (int slash = 0; slash < 2 && inner.ends_with('/'); ++slash) inner.remove_suffix(1);

	const std::string_view name = inner.substr(0, inner.find_first_of(Spaces));
	if (isClosing)
		CloseElement(Lower(name));
	else
		OpenElement(Lower(name), inner.substr(name.size()), isSelfClosing);
	return true;
}

// Takes the content as raw text, so that a "<" in the CSS opens no element. The closing tag is
// left for the main loop. Without one, parsing ends and the rest of the page is dropped.
bool HtmlParser::ReadStyleContent() {
	const std::size_t end = FindIgnoreCase(source, "</style>", position);
	if (end != NotFound) AddTextBox(end, *openBoxes.back());
	return end != NotFound;
}

void HtmlParser::OpenElement(std::string name, std::string_view attributes, bool isSelfClosing) {
	// The root is on the stack too, so exactly MaxDepth elements can be open. The limit also
	// bounds the recursion of functions that walk the tree.
	if (openBoxes.size() > MaxDepth) {
		throw PageTooComplexException(Format("The page nests elements more than {0} deep", MaxDepth));
	}
	CountBox();
	// Must be determined before the name is moved into the tag. Single elements are not pushed, so
	// what follows them becomes a sibling.
	const bool isSingle = isSelfClosing || HtmlUtils::IsSingleTag(name);
	CssBox& box = CssBox::CreateBox(
		HtmlTag(std::move(name), isSingle, ExtractAttributes(attributes)), *openBoxes.back());
	if (!isSingle) openBoxes.push_back(&box);
}

void HtmlParser::CloseElement(std::string_view name) {
	if (openBoxes.size() == 1 || HtmlUtils::IsSingleTag(name)) return;
	std::size_t depth = openBoxes.size() - 1;
	while (depth > 0 && !openBoxes[depth]->IsElement(name)) --depth;
	// Closes the nearest match and everything inside it: with root, div, b and i open, "</b>"
	// leaves root and div. Without a match only the innermost element is closed. The root is never
	// removed.
	openBoxes.resize(depth > 0 ? depth : openBoxes.size() - 1);
}

void HtmlParser::AddTextBox(std::size_t end, CssBox& parent) {
	if (end > position) {
		CountBox();
		CssBox::CreateTextBox(Slice(source, position, end), parent);
	}
	position = end;
}

void HtmlParser::CountBox() {
	if (++boxCount > MaxBoxes) throw PageTooComplexException(Format("The page has more than {0} boxes", MaxBoxes));
}

// In the text a="x y" b=z, the first value has 3 characters, and 3 more cover its quotes and the
// space, which leaves b=z.
HtmlAttributes HtmlParser::ExtractAttributes(std::string_view text) {
	HtmlAttributes attributes;
	while (!(text = Slice(text, text.find_first_not_of(Spaces))).empty()) {
		// Searching from index 1 gives the key at least one character even if the text starts with
		// "=", so each round makes progress.
		const std::string_view key = text.substr(0, text.find_first_of(SpacesAndEquals, 1));
		text = Slice(text, text.find_first_not_of(SpacesAndEquals, key.size()));

		const bool isQuoted = text.starts_with('"') || text.starts_with('\'');
		const std::string_view value = isQuoted ? Slice(text, 1, text.find(text.front(), 1))
												: text.substr(0, text.find_first_of(Spaces));
		attributes.Set(Lower(key), HtmlUtils::DecodeHtml(value));
		// The character after a value is skipped as a separator, whatever it is.
		text = Slice(text, value.size() + (isQuoted ? 3 : 1));
	}
	return attributes;
}

} // namespace velmora::Html
