/*
 * Turns words of a box tree into plain text. The writer visits the tree in document order, appends
 * the selected part of each selected word and adds breaks, spaces and rules as boxes close.
 * Whatever follows the last selected word is cut off at the end. Whole and partly selected words
 * share one helper, which takes an empty span for a whole word.
 */
#include "velmora/platform/html/interaction/SelectedText.h"

#include "velmora/base/text/Text.h"
#include "velmora/platform/html/WorkBudget.h"
#include "velmora/platform/html/dom/DomUtils.h"
#include "velmora/platform/html/interaction/SelectionHandler.h"
#include "velmora/platform/html/text/Scan.h"

namespace velmora::Html {

namespace {

constexpr std::size_t RuleLength = 80;

// Includes adjacent spaces if the selection continues on that side.
std::string TextOf(const CssRect& word, const SelectedSpan& span, WorkBudget& budget) {
	const auto& [start, end] = span;
	const bool hasSpaceBefore = !start && word.hasSpaceBefore && DomUtils::IsBoxHasWhitespace(*word.ownerBox, budget);
	const std::string part(Slice(word.text, start ? start->length : 0, end ? end->length : NotFound));
	return (hasSpaceBefore ? " " : "") + part + (!end && word.hasSpaceAfter ? " " : "");
}

struct PlainTextWriter {
	std::string text;
	std::size_t endOfSelection = 0;
	WorkBudget budget;

	void Write(const CssBox& box) {
		for (const CssRect& word : box.words()) {
			if (!word.isSelected()) continue;
			text += GetSelectedWord(word, budget);
			endOfSelection = text.size();
		}
		if (box.text() && IsBlank(*box.text())) text += ' ';
		if (box[CssProperty::Visibility] != "hidden" && box.display() != "none") {
			for (const auto& child : box.boxes()) Write(*child);
		}
		// Closing adds nothing while the text is empty, so boxes ahead of the first output leave
		// no blank lines.
		if (!text.empty()) Close(box);
	}

	void Close(const CssBox& box) {
		if (box.IsElement("hr")) text += (text.ends_with('\n') ? "" : "\n") + std::string(RuleLength, '-') + '\n';
		const bool endsLine = IsAnyOf(box.display(), {"block", "list-item", "table-row"});
		if (endsLine && !(box.isBrElement() && text.ends_with('\n'))) text += '\n';
		if (box.display() == "table-cell") text += ' ';
		// A block paragraph has just got its own line break, so "a\n" becomes "a\n\n" here.
		if (box.IsElement("p") && !EndsInEmptyLine()) text += '\n';
	}

	// Counts breaks in the trailing whitespace and stops at two; spaces between them do not
	// matter, so "a\n \n" qualifies.
	bool EndsInEmptyLine() const {
		int breaks = 0;
		for (auto last = text.rbegin(); last != text.rend() && IsSpace(*last) && breaks < 2; ++last)
			breaks += *last == '\n';
		return breaks == 2;
	}
};

} // namespace

std::string GetSelectedPlainText(const CssBox& root) {
	PlainTextWriter writer;
	writer.Write(root);
	return std::string(Trim(Slice(writer.text, 0, writer.endOfSelection)));
}

std::string GetSelectedWord(const CssRect& word, WorkBudget& budget) {
	// The word must be selected, as its selection pointer is dereferenced.
	return TextOf(word, word.selection->SpanOf(word), budget);
}

std::string GetWordWithSpaces(const CssRect& word, WorkBudget& budget) { return TextOf(word, {}, budget); }

} // namespace velmora::Html
