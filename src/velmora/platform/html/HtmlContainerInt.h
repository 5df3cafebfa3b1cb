#pragma once

#include "velmora/base/events/BindableEvent.h"
#include "velmora/platform/html/HtmlEvents.h"
#include "velmora/platform/html/LinkElementData.h"
#include "velmora/platform/html/boxes/CssBox.h"
#include "velmora/platform/html/css/CssParser.h"
#include "velmora/platform/html/dom/HtmlWriter.h"
#include "velmora/platform/html/drawing/RControl.h"

namespace velmora::Html {

class ImageDownloader;

// Displays an HTML page through a drawing backend (RAdapter). The host sets the size, calls SetHtml, PerformLayout and
// PerformPaint, and forwards mouse and keyboard input; the container reports back through its events. Settings stay
// when another page is loaded.
//
// Main thread only. Failures while processing a page are reported by renderError, and the rest of the page is still
// processed. Only invalid arguments and exceptions of a linkClicked handler are thrown. Event handlers may load another
// page.
class HtmlContainerInt final : public IBoxContainer, public IDisposable {
public:
	// The adapter must outlive the container.
	explicit HtmlContainerInt(RAdapter& adapter);
	~HtmlContainerInt() override;

	RPoint location; // the page's upper left corner
	// Without a width, the page becomes as wide as its content. The height limits only painting.
	RSize maxSize;
	RPoint scrollOffset;
	RSize actualSize; // the size resulting from the last layout
	RColor selectionForeColor; // empty: the text keeps its own colour
	RColor selectionBackColor; // empty: the default colour
	bool isSelectionEnabled = true;
	bool isContextMenuEnabled = true;
	bool avoidGeometryAntialias = false;
	// Both make the layout request images, instead of the first paint. avoidAsyncImagesLoading also blocks until they
	// are loaded.
	bool avoidAsyncImagesLoading = false;
	bool avoidImagesLateLoading = false;

	// The size of a printed page. Painting is clipped to it, so nothing is visible until it is set.
	RSize pageSize() const override { return pageSize_; }
	void SetPageSize(RSize size) { pageSize_ = size; }
	int margin(Border side) const { return margins[static_cast<std::size_t>(side)]; }
	// Negative margins are ignored.
	void SetMargin(Border side, int value);
	void SetMargins(int value);

	// Raised once per page, after its first layout.
	IEventBinder<>& loadComplete() { return loadComplete_; }
	IEventBinder<std::shared_ptr<HtmlLinkClickedEventArgs>>& linkClicked() { return linkClicked_; }
	IEventBinder<HtmlRefreshEventArgs>& refresh() { return refresh_; }
	IEventBinder<HtmlScrollEventArgs>& scrollChange() { return scrollChange_; }
	IEventBinder<HtmlRenderErrorEventArgs>& renderError() { return renderError_; }
	IEventBinder<std::shared_ptr<HtmlStylesheetLoadEventArgs>>& stylesheetLoad() { return stylesheetLoad_; }
	IEventBinder<std::shared_ptr<HtmlImageLoadEventArgs>>& imageLoad() { return imageLoad_; }

	// The page's own styles are added to baseCssData, or else to the adapter's default stylesheet.
	void SetHtml(std::string_view htmlSource, const CssData* baseCssData = nullptr);
	void Clear();
	// Removes the page and all event handlers except those of loadComplete and scrollChange.
	void Dispose() override;

	void PerformLayout(RGraphics& graphics);
	void PerformPaint(RGraphics& graphics);

	// Locations are in the host's coordinates. The scroll offset is subtracted here.
	void HandleMouseDown(RControl& parent, RPoint location);
	void HandleMouseUp(RControl& parent, RPoint location, RMouseEvent event);
	void HandleMouseDoubleClick(RControl& parent, RPoint location);
	void HandleMouseMove(RControl& parent, RPoint location);
	void HandleMouseLeave(RControl& parent);
	void HandleKeyDown(RControl& parent, RKeyEvent event);
	// Follows a link unless a linkClicked handler did: scrolls to an anchor on this page, or opens a web or mail
	// address with the device's apps.
	void HandleLinkClicked(RControl& parent, RPoint location, const CssBox& link);

	// GetHtml, selectedText and selectedHtml throw PageTooComplexException when they exceed their work budget.
	std::string GetHtml(HtmlGenerationStyle style = HtmlGenerationStyle::Inline) const;
	std::optional<std::string> GetAttributeAt(RPoint location, std::string_view attribute) const;
	std::vector<LinkElementData> GetLinks() const;
	std::optional<std::string> GetLinkAt(RPoint location) const;
	std::optional<RRect> GetElementRectangle(std::string_view elementId) const;
	std::optional<std::string> selectedText() const;
	std::optional<std::string> selectedHtml() const;
	void ClearSelection();

	// The following functions are for the renderer's own classes.
	RAdapter& adapter() const { return adapter_; }
	const CssParser& cssParser() const { return cssParser_; }
	const CssData& cssData() const { return cssData_; }
	// These two return null when no page is loaded.
	CssBox* root() const { return page ? page->root.get() : nullptr; }
	ImageDownloader* GetImageDownloader() const;
	// The offset at which a box is painted: the scroll offset, except for fixed boxes.
	RPoint PaintOffsetOf(const CssBox& box) const { return box.isFixed() ? RPoint() : scrollOffset; }
	// Hover rules are collected but never applied.
	void AddHoverBox(CssBox& box, const CssBlock& block) override { hoverBoxes.push_back({&box, &block}); }
	void RequestRefresh(bool layout);
	void RaiseHtmlStylesheetLoadEvent(std::shared_ptr<HtmlStylesheetLoadEventArgs> args);
	void RaiseHtmlImageLoadEvent(std::shared_ptr<HtmlImageLoadEventArgs> args);
	// Raises renderError. Never throws.
	void ReportError(HtmlRenderErrorType type, std::string message, std::exception_ptr exception = nullptr);
	// Runs `work` and reports its exceptions. Returns false on failure. An exhausted layout budget and exceptions of a
	// link handler are rethrown.
	bool Guard(HtmlRenderErrorType type, std::string_view message, const std::function<void()>& work);

private:
	// Held by shared_ptr while the host is called, since the host may load another page.
	struct Page {
		std::unique_ptr<CssBox> root;
		std::shared_ptr<SelectionHandler> selectionHandler;
		std::shared_ptr<ImageDownloader> imageDownloader;
		bool isLoadComplete = false;
	};
	struct HoverBoxBlock {
		CssBox* cssBox;
		const CssBlock* cssBlock;
	};

	void LayOutRoot(RGraphics& graphics, CssBox& root, double width);
	void HandleInput(std::string_view failure, const std::function<void(Page&)>& handle);
	bool IsLinkTakenByHost(const CssBox& link);
	RPoint OffsetByScroll(RPoint point) const { return point - RSize{scrollOffset.x, scrollOffset.y}; }
	bool IsMouseInContainer(RPoint point) const;

	RAdapter& adapter_;
	const CssParser cssParser_;
	CssData cssData_;
	std::shared_ptr<Page> page;
	std::vector<HoverBoxBlock> hoverBoxes;
	RSize pageSize_;
	std::array<int, std::size(AllBorders)> margins{};

	BindableEvent<> loadComplete_;
	BindableEvent<std::shared_ptr<HtmlLinkClickedEventArgs>> linkClicked_{true};
	BindableEvent<HtmlRefreshEventArgs> refresh_{true};
	BindableEvent<HtmlScrollEventArgs> scrollChange_{true};
	BindableEvent<HtmlRenderErrorEventArgs> renderError_{true};
	BindableEvent<std::shared_ptr<HtmlStylesheetLoadEventArgs>> stylesheetLoad_{true};
	BindableEvent<std::shared_ptr<HtmlImageLoadEventArgs>> imageLoad_{true};
};

} // namespace velmora::Html
