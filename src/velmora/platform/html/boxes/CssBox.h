#pragma once

#include "velmora/base/Owned.h"
#include "velmora/platform/html/boxes/CssBoxProperties.h"
#include "velmora/platform/html/boxes/CssRect.h"
#include "velmora/platform/html/boxes/HtmlTag.h"

#include <functional>

namespace velmora::Html {

class RImage;

// An image shown by a box, and its loading state.
struct BoxImage {
	bool isRequested = false;
	bool isLoadingComplete = false; // also set when loading failed
	std::shared_ptr<RImage> image;
	RRect rectangle; // the visible part; empty: the whole image
};

// A node of the box tree: an element, a text node or the root. It owns its children and its words. It holds only data:
// DomParser builds and styles it, BoxLayout positions it and BoxPainter draws it.
class CssBox : public CssBoxProperties {
public:
	using Children = std::vector<std::unique_ptr<CssBox>>;

	// The results of layout, besides location and size.
	struct LayoutState {
		std::vector<std::shared_ptr<CssLineBox>> lineBoxes; // the lines of a block with inline content
		std::vector<RRect> rectangles; // for an inline box: its rectangle on each line
		const CssLineBox* firstHostingLineBox = nullptr;
		const CssLineBox* lastHostingLineBox = nullptr;
		std::unique_ptr<CssBox> listItemBox; // a list item's marker
		BoxImage background;
		std::vector<std::shared_ptr<IDisposable>> loads;
		std::size_t distanceToPrevious = 1; // in boxes, to the previous sibling in the flow
		int listNumber = 0;
		bool wordsSizeMeasured = false;
		bool tableFixed = false; // placeholders for cells with row spans are inserted
	};

	explicit CssBox(std::shared_ptr<BoxDocument> document, std::optional<HtmlTag> tag = std::nullopt);
	~CssBox() override;
	// Creates the root of a new tree.
	static std::unique_ptr<CssBox> CreateBlock(std::shared_ptr<BoxDocument> document);
	// These two append a new box to the parent. "img", "iframe" and "hr" get their own subclasses.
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
	// Removes and returns all children, to be appended here or to another box of the tree.
	Children TakeBoxes();
	// Visits all children and frees each one after its visit. For code that reads the tree once; the visitor must not
	// access siblings.
	void ConsumeBoxes(const std::function<void(CssBox&)>& visit);

	// Null for text nodes and the root.
	const HtmlTag* htmlTag() const { return tag ? &*tag : nullptr; }
	bool IsElement(std::string_view tagName) const { return tag && tag->name() == tagName; }
	bool HasAttribute(std::string_view name) const { return tag && tag->HasAttribute(name); }
	std::string_view GetAttribute(std::string_view name, std::string_view defaultValue = {}) const;
	// Empty for a box without a tag.
	const HtmlAttributes& attributes() const;
	bool disabled() const { return HasAttribute("disabled"); }
	std::string_view src() const { return GetAttribute("src"); }
	virtual std::string_view hrefLink() const { return GetAttribute("href"); }
	// An "a" element with an id counts as an anchor, not as a link.
	virtual bool isClickable() const { return IsElement("a") && !HasAttribute("id"); }

	bool isBrElement() const { return IsElement("br"); }
	bool isInline() const { return (display() == "inline" || display() == "inline-block") && !isBrElement(); }
	bool isBlock() const { return display() == "block"; }
	// Whether it can be a containing block: block, list item, table or cell.
	bool isBlockContainer() const;
	bool isImage() const { return words_.size() == 1 && words_.front().isImage; }
	bool isVisible() const { return (*this)[CssProperty::Visibility] == "visible"; }
	bool isRightToLeft() const { return (*this)[CssProperty::Direction] == "rtl"; }
	// Whether this box or an ancestor has a fixed position.
	bool isFixed() const;
	// Whether it has an absolute or fixed position.
	bool isOutOfFlow() const { return position() == "absolute" || position() == "fixed"; }
	bool preservesWhiteSpace() const;

	// The original text of a text node.
	const std::optional<std::string_view>& text() const { return text_; }
	void SetText(std::string_view text);
	void ParseToWords() { words_ = SplitIntoWords(*this, text_.value_or("")); }
	std::vector<CssRect>& words() { return words_; }
	const std::vector<CssRect>& words() const { return words_; }
	// Ignores children.
	bool isSpaceOrEmpty() const;

	// An inline box's rectangle on its first line; the bounds of any other box.
	RRect firstRectangle() const { return layout().rectangles.empty() ? bounds() : layout().rectangles.front(); }
	// Moves the box and its content down after layout.
	void OffsetTop(double amount);

	// Registers an image download or similar that must be cancelled when the box is destroyed.
	void DisposeWithBox(std::shared_ptr<IDisposable> load) { layout().loads.push_back(std::move(load)); }
	// Cancels the loads of this box and its descendants.
	void Dispose();

	std::string ToText() const;

	// Allocated on first use, since a tree that is only read does not need it.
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

} // namespace velmora::Html
