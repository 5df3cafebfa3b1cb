#pragma once

#include <string>

namespace Velmora::Html {

class CssBox;
struct CssRect;
class WorkBudget;

// The selection as plain text: a line for each block, an empty line between paragraphs, dashes for a rule.
std::string GetSelectedPlainText(const CssBox& root);
// The selected part of a selected word.
std::string GetSelectedWord(const CssRect& word, WorkBudget& budget);
std::string GetWordWithSpaces(const CssRect& word, WorkBudget& budget);

} // namespace Velmora::Html
