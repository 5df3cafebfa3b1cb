#pragma once

#include <string>

namespace velmora::Html {

class CssBox;
struct CssRect;
class WorkBudget;

// Converts the selection to plain text: one line per block, an empty line between paragraphs, dashes for a horizontal
// rule.
std::string GetSelectedPlainText(const CssBox& root);
// Returns the selected part of the word.
std::string GetSelectedWord(const CssRect& word, WorkBudget& budget);
std::string GetWordWithSpaces(const CssRect& word, WorkBudget& budget);

} // namespace velmora::Html
