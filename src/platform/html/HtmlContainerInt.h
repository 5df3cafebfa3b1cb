#pragma once

#include "base/events/BindableEvent.h"
#include "platform/html/HtmlEvents.h"
#include "platform/html/LinkElementData.h"
#include "platform/html/boxes/CssBox.h"
#include "platform/html/css/CssParser.h"
#include "platform/html/dom/HtmlWriter.h"
#include "platform/html/drawing/RControl.h"

namespace Velmora::Html {

class ImageDownloader;

// One page for a host that has a drawing backend. The host sets the geometry, loads a page, has it laid out and
// painted, and forwards pointer and keys; the container answers by events. Settings outlast the page.
//
// Everything happens on the main thread. A failure in the page's work is reported by renderError and the work goes on;
// only wrong arguments and a failing handler of linkClicked are thrown. Any handler may load another page.
class HtmlContainerInt final : public IBoxContainer, public IDisposable {
public:
	// The adapter must outlive the container.
	explicit HtmlContainerInt(RAdapter& adapter);
	~HtmlContainerInt() override;

	RPoint location; // of the page's upper left corner
	// Without a width, the page is as wide as its content. A height limits painting only.
	RSize maxSize;
	RPoint scrollOffset;
	RSize actualSize; // what the last layout took
	RColor selectionForeColor; // empty: the text's own
	RColor selectionBackColor; // empty: the default
	bool isSelectionEnabled = true;
	bool isContextMenuEnabled = true;
	bool avoidGeometryAntialias = false;
	// With either, images are requested by layout and not by the first painting. The first also waits for them.
	bool avoidAsyncImagesLoading = false;
	bool avoidImagesLateLoading = false;

	// Of one printed page. Painting is clipped to it, so nothing shows until it is set.
	RSize pageSize() const override { return pageSize_; }
	void SetPageSize(RSize size) { pageSize_ = size; }
	int margin(Border side) const { return margins[static_cast<std::size_t>(side)]; }
	// Negative margins are ignored.
	void SetMargin(Border side, int value);
	void SetMargins(int value);

	// Once for each page, after its first layout.
	IEventBinder<>& loadComplete() { return loadComplete_; }
	IEventBinder<std::shared_ptr<HtmlLinkClickedEventArgs>>& linkClicked() { return linkClicked_; }
	IEventBinder<HtmlRefreshEventArgs>& refresh() { return refresh_; }
	IEventBinder<HtmlScrollEventArgs>& scrollChange() { return scrollChange_; }
	IEventBinder<HtmlRenderErrorEventArgs>& renderError() { return renderError_; }
	IEventBinder<std::shared_ptr<HtmlStylesheetLoadEventArgs>>& stylesheetLoad() { return stylesheetLoad_; }
	IEventBinder<std::shared_ptr<HtmlImageLoadEventArgs>>& imageLoad() { return imageLoad_; }

	// Without a stylesheet, on the adapter's default one.
	void SetHtml(std::string_view htmlSource, const CssData* baseCssData = nullptr);
	void Clear();
	// Also drops the handlers, but for those of loadComplete and scrollChange.
	void Dispose() override;

	void PerformLayout(RGraphics& graphics);
	void PerformPaint(RGraphics& graphics);

	// Locations are the host's; the scroll offset is taken off here.
	void HandleMouseDown(RControl& parent, RPoint location);
	void HandleMouseUp(RControl& parent, RPoint location, RMouseEvent event);
	void HandleMouseDoubleClick(RControl& parent, RPoint location);
	void HandleMouseMove(RControl& parent, RPoint location);
	void HandleMouseLeave(RControl& parent);
	void HandleKeyDown(RControl& parent, RKeyEvent event);
	// Unless the host takes it: scrolls to an anchor, or has the device open a web or mail address.
	void HandleLinkClicked(RControl& parent, RPoint location, const CssBox& link);

	// This, selectedText and selectedHtml have a work budget, and throw PageTooComplexException when it is spent.
	std::string GetHtml(HtmlGenerationStyle style = HtmlGenerationStyle::Inline) const;
	std::optional<std::string> GetAttributeAt(RPoint location, std::string_view attribute) const;
	std::vector<LinkElementData> GetLinks() const;
	std::optional<std::string> GetLinkAt(RPoint location) const;
	std::optional<RRect> GetElementRectangle(std::string_view elementId) const;
	std::optional<std::string> selectedText() const;
	std::optional<std::string> selectedHtml() const;
	void ClearSelection();

	// For the renderer's own parts.
	RAdapter& adapter() const { return adapter_; }
	const CssParser& cssParser() const { return cssParser_; }
	const CssData& cssData() const { return cssData_; }
	// Both are null without a page.
	CssBox* root() const { return page ? page->root.get() : nullptr; }
	ImageDownloader* GetImageDownloader() const;
	// By how much a box is moved when it is painted.
	RPoint PaintOffsetOf(const CssBox& box) const { return box.isFixed() ? RPoint() : scrollOffset; }
	// Hover rules are kept with the page, but never applied.
	void AddHoverBox(CssBox& box, const CssBlock& block) override { hoverBoxes.push_back({&box, &block}); }
	void RequestRefresh(bool layout);
	void RaiseHtmlStylesheetLoadEvent(std::shared_ptr<HtmlStylesheetLoadEventArgs> args);
	void RaiseHtmlImageLoadEvent(std::shared_ptr<HtmlImageLoadEventArgs> args);
	// Never fails.
	void ReportError(HtmlRenderErrorType type, std::string message, std::exception_ptr exception = nullptr);
	// Reports the work's failure and returns false. Layout's exhausted budget and a failed link handler pass through.
	bool Guard(HtmlRenderErrorType type, std::string_view message, const std::function<void()>& work);

private:
	// Whoever calls out to the host holds it meanwhile, since the host may replace it.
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

} // namespace Velmora::Html
