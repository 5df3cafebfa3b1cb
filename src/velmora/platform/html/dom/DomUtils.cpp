/*
 * Answers structural questions about a box tree by walking its parents, child lists and sibling
 * indexes. The searches backwards share one stepping function, which charges the work budget and
 * stores a jump distance in the layout data of the box. They therefore write to the tree although
 * the boxes are const, so two threads must not run them on the same tree at once.
 */
#include "velmora/platform/html/dom/DomUtils.h"

#include "velmora/base/text/Format.h"
#include "velmora/base/text/Text.h"
#include "velmora/platform/html/WorkBudget.h"

namespace velmora::Html {

namespace {

bool IsInFlow(const CssBox& box) { return box.display() != "none" && !box.isOutOfFlow(); }

// The nearest earlier sibling in the flow, otherwise the first child unless it is hidden.
const CssBox* StepBack(const CssBox& box, WorkBudget& budget) {
	if (!box.parentBox() || box.indexInParent() == 0) return nullptr;
	const CssBox::Children& siblings = box.parentBox()->boxes();
	std::size_t index = box.indexInParent() - 1;
	// Siblings outside the flow remember how far they had to step, so that long rows of them take linear time.
	for (; index > 0 && !IsInFlow(*siblings[index]); budget.Spend())
		index -= std::min(index, siblings[index]->layout().distanceToPrevious);
	// Later siblings use this distance to jump over the box. If box 0 is in the flow, boxes 1 to 3
	// are absolute and the calls come in document order, they store 1, 2 and 3, and the call for
	// box 4 goes from 3 straight to 0.
	box.layout().distanceToPrevious = box.indexInParent() - index;
	// The loop stops at index 0 without checking that box, so a hidden first child has to be
	// excluded here.
	return siblings[index]->display() == "none" ? nullptr : siblings[index].get();
}

// A first child has nothing before it in its parent, so the search climbs until there is an
// earlier sibling. It gives up at a block container, because content before that is not on the
// same line.
const CssBox* GetPreviousContainingBlockSibling(const CssBox& box, WorkBudget& budget) {
	const CssBox* inner = &box;
	for (; inner->parentBox() && inner->indexInParent() == 0; inner = inner->parentBox()) {
		if (inner->isBlockContainer()) return nullptr;
	}
	return StepBack(*inner, budget);
}

void WriteBoxTree(std::string& text, const CssBox& box, std::size_t depth) {
	const std::string indent(2 * depth, ' ');
	text += Format("{0}<{1}", indent, box.display());
	if (box.htmlTag()) text += Format(" element=\"{0}\"", box.htmlTag()->name());
	if (!box.words().empty()) text += Format(" words=\"{0}\"", box.words().size());
	text += box.boxes().empty() ? "/>\r\n" : ">\r\n";
	for (const auto& child : box.boxes()) WriteBoxTree(text, *child, depth + 1);
	if (!box.boxes().empty()) text += Format("{0}</{1}>\r\n", indent, box.display());
}

} // namespace

// The child list is read after the visit, so the callback may change the children of the box it
// receives, but not the child lists of its ancestors, which are still being iterated.
void DomUtils::ForEachBox(CssBox& root, const std::function<void(CssBox&)>& visit) {
	visit(root);
	for (const auto& child : root.boxes()) ForEachBox(*child, visit);
}

// Returns the first match in document order. An empty id matches nothing.
const CssBox* DomUtils::GetBoxById(const CssBox& root, std::string_view id) {
	if (!id.empty() && EqualsIgnoreCase(root.GetAttribute("id"), id)) return &root;
	for (const auto& child : root.boxes()) {
		if (const CssBox* found = GetBoxById(*child, id)) return found;
	}
	return nullptr;
}

// An attribute that is present but empty also ends the climb, since only its presence is tested.
std::optional<std::string> DomUtils::GetAttribute(const CssBox& box, std::string_view attribute) {
	if (box.HasAttribute(attribute)) return std::string(box.GetAttribute(attribute));
	return box.parentBox() ? GetAttribute(*box.parentBox(), attribute) : std::nullopt;
}

bool DomUtils::ContainsInlinesOnly(const CssBox& box) { return std::ranges::all_of(box.boxes(), &CssBox::isInline); }

const CssBox* DomUtils::GetPreviousSibling(const CssBox& box, WorkBudget& budget) {
	const CssBox* sibling = StepBack(box, budget);
	// StepBack can return a first child outside the flow; a fixed one is dropped here.
	return sibling && sibling->position() != "fixed" ? sibling : nullptr;
}

const CssBox* DomUtils::GetNextSibling(const CssBox& box) {
	if (!box.parentBox()) return nullptr;
	const CssBox::Children& siblings = box.parentBox()->boxes();
	for (std::size_t index = box.indexInParent() + 1; index < siblings.size(); ++index) {
		if (IsInFlow(*siblings[index])) return siblings[index].get();
	}
	return nullptr;
}

bool DomUtils::IsBoxHasWhitespace(const CssBox& box, WorkBudget& budget) {
	// These cheap checks come first, so that budget is spent only on inline text that starts with
	// a space.
	if (box.words().empty() || !box.words().front().hasSpaceBefore || !box.isInline()) return false;
	const CssBox* sibling = GetPreviousContainingBlockSibling(box, budget);
	return sibling && sibling->isInline();
}

std::string DomUtils::GenerateBoxTree(const CssBox& root) {
	std::string text;
	WriteBoxTree(text, root, 0);
	return text;
}

} // namespace velmora::Html
