/*
 * Builds and changes the box tree and answers questions that depend on a box's place in it. A box
 * enters the tree through Insert, which sets its parent and index, and leaves it through TakeBoxes
 * or ConsumeBoxes. Loads registered with a box end with it or earlier through Dispose.
 */
#include "velmora/platform/html/boxes/CssBox.h"

#include "velmora/base/text/Format.h"
#include "velmora/platform/html/boxes/CssBoxFrame.h"
#include "velmora/platform/html/boxes/SpecialBoxes.h"
#include "velmora/platform/html/text/Scan.h"

namespace velmora::Html {

CssBox::CssBox(std::shared_ptr<BoxDocument> document, std::optional<HtmlTag> tag)
	: CssBoxProperties(std::move(document)), tag(std::move(tag)) {}

// Cancels only this box's own loads. The children are destroyed with the members right after and
// cancel theirs in the same way.
CssBox::~CssBox() { EndLoads(); }

std::unique_ptr<CssBox> CssBox::CreateBlock(std::shared_ptr<BoxDocument> document) {
	auto block = std::make_unique<CssBox>(std::move(document));
	block->Set(CssProperty::Display, "block");
	return block;
}

CssBox& CssBox::CreateBox(HtmlTag tag, CssBox& parent) {
	const std::shared_ptr<BoxDocument>& document = parent.document();
	if (tag.name() == "img") return parent.Append(std::make_unique<CssBoxImage>(document, std::move(tag)));
	if (tag.name() == "iframe") return parent.Append(std::make_unique<CssBoxFrame>(document, std::move(tag)));
	if (tag.name() == "hr") return parent.Append(std::make_unique<CssBoxHr>(document, std::move(tag)));
	return parent.Append(std::make_unique<CssBox>(document, std::move(tag)));
}

CssBox& CssBox::CreateTextBox(std::string_view text, CssBox& parent) {
	CssBox& box = parent.Append(std::make_unique<CssBox>(parent.document()));
	box.SetText(text);
	return box;
}

const CssBox& CssBox::containingBlock() const {
	// The root is its own containing block, so a walk upwards must not wait for null.
	if (!parentBox_) return *this;
	const CssBox* block = parentBox_;
	while (!block->isBlockContainer() && block->parentBox_) block = block->parentBox_;
	return *block;
}

// The index may be 0 to the number of children. Siblings from there on move by one and are
// renumbered: inserting at 1 among three children sets the indexes 1, 2 and 3.
CssBox& CssBox::Insert(std::size_t index, std::unique_ptr<CssBox> child) {
	child->parentBox_ = this;
	boxes_.insert(boxes_.begin() + static_cast<std::ptrdiff_t>(index), std::move(child));
	for (std::size_t moved = index; moved < boxes_.size(); ++moved) boxes_[moved]->indexInParent_ = moved;
	return *boxes_[index];
}

CssBox::Children CssBox::TakeBoxes() {
	// The children keep their old index until Insert assigns a new one.
	for (const auto& child : boxes_) child->parentBox_ = nullptr;
	return std::exchange(boxes_, {});
}

void CssBox::ConsumeBoxes(const std::function<void(CssBox&)>& visit) {
	// The list is detached before the first visit, so boxes() is already empty for the visitor,
	// while each child still knows its parent.
	for (auto& child : std::exchange(boxes_, {})) {
		visit(*child);
		child.reset();
	}
}

std::string_view CssBox::GetAttribute(std::string_view name, std::string_view defaultValue) const {
	return tag ? tag->TryGetAttribute(name, defaultValue) : defaultValue;
}

const HtmlAttributes& CssBox::attributes() const {
	static const HtmlAttributes none;
	return tag ? tag->attributes() : none;
}

bool CssBox::isBlockContainer() const { return IsAnyOf(display(), {"block", "list-item", "table", "table-cell"}); }

bool CssBox::isFixed() const { return position() == "fixed" || (parentBox_ && parentBox_->isFixed()); }

bool CssBox::preservesWhiteSpace() const { return IsAnyOf((*this)[CssProperty::WhiteSpace], {"pre", "pre-wrap"}); }

void CssBox::SetText(std::string_view text) {
	text_ = text;
	// Words of the old text must not survive it. ParseToWords creates the new ones.
	words_.clear();
}

// True without any words, so also for a text node that was not yet split.
bool CssBox::isSpaceOrEmpty() const { return std::ranges::all_of(words_, &CssRect::isSpaces); }

void CssBox::OffsetTop(double amount) {
	// Rectangles, words and children have page coordinates of their own, not relative to the box,
	// so each must move by the same amount.
	for (RRect& rectangle : layout().rectangles) rectangle.y += amount;
	for (CssRect& word : words_) word.rectangle.y += amount;
	for (const auto& child : boxes_) child->OffsetTop(amount);
	if (layout().listItemBox) layout().listItemBox->OffsetTop(amount);
	SetLocation(location() + RSize{0, amount});
}

void CssBox::Dispose() {
	EndLoads();
	for (const auto& child : boxes_) child->Dispose();
}

void CssBox::EndLoads() {
	// Tests the pointer, since layout() would allocate a state just to find no loads.
	if (!layout_) return;
	// Emptying the list first ensures that a load is disposed once, even if Dispose is followed by
	// the destructor.
	for (const auto& load : std::exchange(layout_->loads, {})) load->Dispose();
}

std::string CssBox::ToText() const {
	const std::string name = (parentBox_ ? "" : "Root: ") + (tag ? tag->ToText() : "anon");
	if (isBlock()) return Format("{0} Block {1}, Children:{2}", name, (*this)[CssProperty::FontSize], boxes_.size());
	if (display() == "none") return name + " None";
	return Format("{0} {1}: {2}", name, display(), text_);
}

} // namespace velmora::Html
