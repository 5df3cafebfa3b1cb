#pragma once

#include "platform/html/boxes/CssBox.h"

#include <functional>

namespace Velmora::Html {

class WorkBudget;

// Questions about the structure of a box tree. Those about places are in HitTest.
namespace DomUtils {

// In document order, a box before its children.
void ForEachBox(CssBox& root, const std::function<void(CssBox&)>& visit);
// Ids are compared without regard to case.
const CssBox* GetBoxById(const CssBox& root, std::string_view id);
// Of the box, or else of its nearest ancestor that has it.
std::optional<std::string> GetAttribute(const CssBox& box, std::string_view attribute);

// Also for a box without children.
bool ContainsInlinesOnly(const CssBox& box);
// The neighbours in the normal flow: hidden, absolute and fixed boxes are passed over. An absolute first child counts.
const CssBox* GetPreviousSibling(const CssBox& box, WorkBudget& budget);
const CssBox* GetNextSibling(const CssBox& box);
// Whether a run of text begins with a space that follows inline content, and so takes room.
bool IsBoxHasWhitespace(const CssBox& box, WorkBudget& budget);

// One line for each box, for debugging.
std::string GenerateBoxTree(const CssBox& root);

} // namespace DomUtils

} // namespace Velmora::Html
