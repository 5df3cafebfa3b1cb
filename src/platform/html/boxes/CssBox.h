#pragma once

#include "base/Owned.h"
#include "platform/html/boxes/CssBoxProperties.h"
#include "platform/html/boxes/CssRect.h"
#include "platform/html/boxes/HtmlTag.h"

#include <functional>

namespace Velmora::Html {

class RImage;

// An image that a box shows, and how far its loading has come.
struct BoxImage {
	bool isRequested = false;
	bool isLoadingComplete = false; // with or without an image
	std::shared_ptr<RImage> image;
	RRect rectangle; // the part to show; empty: all of it
};

// A node of the box tree: an element, a run of text, or the root, which has no tag either. A box owns its children
// and its words. It is passive: DomParser builds and styles it, BoxLayout places it and BoxPainter draws it.
class CssBox : public CssBoxProperties {
public:
	using Children = std::vector<std::unique_ptr<CssBox>>;

	// What layout leaves in a box besides its location and size.
	struct LayoutState {
		std::vector<std::shared_ptr<CssLineBox>> lineBoxes; // of a block with inline content
		std::vector<RRect> rectangles;                      // of an inline box: one for each line that shows it
		const CssLineBox* firstHostingLineBox = nullptr;
		const CssLineBox* lastHostingLineBox = nullptr;
		std::unique_ptr<CssBox> listItemBox; // a list item's marker
		BoxImage background;
		std::vector<std::shared_ptr<IDisposable>> loads;
		int listNumber = 0;
		bool wordsSizeMeasured = false;
		bool tableFixed = false; // the placeholders for row spans are in
	};

	explicit CssBox(std::shared_ptr<BoxDocument> document, std::optional<HtmlTag> tag = std::nullopt);
	~CssBox() override;
	// The root of a new tree.
	static std::unique_ptr<CssBox> CreateBlock(std::shared_ptr<BoxDocument> document);
	// Both make the parent's last child. "img", "iframe" and "hr" get their special kinds of box.
	static CssBox& CreateBox(HtmlTag tag, CssBox& parent);
	// The text must live as long as the document.
	static CssBox& CreateTextBox(std::string_view text, CssBox& parent);

	CssBox* parentBox() const { return parentBox_; }
	const Children& boxes() const { return boxes_; }
	std::size_t indexInParent() const { return indexInParent_; }
	// The nearest ancestor that is a block, list item, table or cell; else the root.
	const CssBox& containingBlock() const;
	CssBox& Append(std::unique_ptr<CssBox> child) { return Insert(boxes_.size(), std::move(child)); }
	CssBox& Insert(std::size_t index, std::unique_ptr<CssBox> child);
	// Takes all children out, to be appended again here or elsewhere in the tree.
	Children TakeBoxes();
	// For a reader that walks the tree once: frees each child after its visit, which must not look at siblings.
	void ConsumeBoxes(const std::function<void(CssBox&)>& visit);

	// Null for a run of text and for the root.
	const HtmlTag* htmlTag() const { return tag ? &*tag : nullptr; }
	bool IsElement(std::string_view tagName) const { return tag && tag->name() == tagName; }
	bool HasAttribute(std::string_view name) const { return tag && tag->HasAttribute(name); }
	std::string_view GetAttribute(std::string_view name, std::string_view defaultValue = {}) const;
	// None for a box without a tag.
	const HtmlAttributes& attributes() const;
	bool disabled() const { return HasAttribute("disabled"); }
	std::string_view src() const { return GetAttribute("src"); }
	virtual std::string_view hrefLink() const { return GetAttribute("href"); }
	// An "a" with an id is taken for an anchor, not for a link.
	virtual bool isClickable() const { return IsElement("a") && !HasAttribute("id"); }

	bool isBrElement() const { return IsElement("br"); }
	bool isInline() const { return (display() == "inline" || display() == "inline-block") && !isBrElement(); }
	bool isBlock() const { return display() == "block"; }
	// Blocks, list items, tables and cells: what can be a containing block.
	bool isBlockContainer() const;
	bool isImage() const { return words_.size() == 1 && words_.front().isImage; }
	bool isVisible() const { return (*this)[CssProperty::Visibility] == "visible"; }
	bool isRightToLeft() const { return (*this)[CssProperty::Direction] == "rtl"; }
	// Itself or by an ancestor.
	bool isFixed() const;
	// Absolute or fixed.
	bool isOutOfFlow() const { return position() == "absolute" || position() == "fixed"; }
	bool preservesWhiteSpace() const;

	// Of a run of text, as the page wrote it.
	const std::optional<std::string_view>& text() const { return text_; }
	void SetText(std::string_view text);
	void ParseToWords() { words_ = SplitIntoWords(*this, text_.value_or("")); }
	std::vector<CssRect>& words() { return words_; }
	const std::vector<CssRect>& words() const { return words_; }
	// Children are not looked at.
	bool isSpaceOrEmpty() const;

	// The first line's rectangle of an inline box, else the bounds.
	RRect firstRectangle() const { return layout().rectangles.empty() ? bounds() : layout().rectangles.front(); }
	// Moves the laid-out box down, with all that is in it.
	void OffsetTop(double amount);

	// A download or the like that must not outlast the box.
	void DisposeWithBox(std::shared_ptr<IDisposable> load) { layout().loads.push_back(std::move(load)); }
	// Ends the loads of this box and of its descendants.
	void Dispose();

	std::string ToText() const;

	// Made on first use: a tree that is only read does without.
	LayoutState& layout() const { return layout_ ? *layout_ : *(layout_ = std::make_unique<LayoutState>()); }

protected:
	const CssBoxProperties* GetParent() const override { return parentBox_; }

private:
	void EndLoads();

	CssBox* parentBox_ = nullptr;
	std::size_t indexInParent_ = 0;
	Children boxes_;
	std::optional<HtmlTag> tag;
	std::optional<std::string_view> text_;
	std::vector<CssRect> words_;
	mutable std::unique_ptr<LayoutState> layout_;
};

} // namespace Velmora::Html
