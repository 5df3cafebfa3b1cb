#pragma once

#include "velmora/platform/html/boxes/CssBox.h"

#include <functional>

namespace velmora::Html {

class WorkBudget;

// Structural queries on a box tree. For queries by position, see HitTest.
namespace DomUtils {

// Visits boxes in document order (pre-order).
void ForEachBox(CssBox& root, const std::function<void(CssBox&)>& visit);
// Ids are case-insensitive.
const CssBox* GetBoxById(const CssBox& root, std::string_view id);
// The attribute of this box or of its nearest ancestor that has it.
std::optional<std::string> GetAttribute(const CssBox& box, std::string_view attribute);

// Also true for a box without children.
bool ContainsInlinesOnly(const CssBox& box);
// The neighbours in the normal flow, skipping hidden, absolute and fixed boxes. Exception: an absolute first child is
// returned.
const CssBox* GetPreviousSibling(const CssBox& box, WorkBudget& budget);
const CssBox* GetNextSibling(const CssBox& box);
// Whether a text node starts with white space that follows inline content and is therefore visible.
bool IsBoxHasWhitespace(const CssBox& box, WorkBudget& budget);

// A text with one line per box, for debugging.
std::string GenerateBoxTree(const CssBox& root);

} // namespace DomUtils

} // namespace velmora::Html
