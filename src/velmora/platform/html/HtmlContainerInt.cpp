#include "velmora/platform/html/HtmlContainerInt.h"

#include "velmora/base/ScopeExit.h"
#include "velmora/engine/device/Device.h"
#include "velmora/platform/html/ArgChecker.h"
#include "velmora/platform/html/dom/DomParser.h"
#include "velmora/platform/html/dom/DomUtils.h"
#include "velmora/platform/html/drawing/RAdapter.h"
#include "velmora/platform/html/drawing/RGraphics.h"
#include "velmora/platform/html/interaction/HitTest.h"
#include "velmora/platform/html/interaction/SelectionHandler.h"
#include "velmora/platform/html/layout/BoxLayout.h"
#include "velmora/platform/html/loading/ImageDownloader.h"
#include "velmora/platform/html/loading/VideoDataLoader.h"
#include "velmora/platform/html/paint/BoxPainter.h"

namespace velmora::Html {

using enum HtmlRenderErrorType;

HtmlContainerInt::HtmlContainerInt(RAdapter& adapter) : adapter_(adapter), cssParser_(&adapter, Viewport::OfScreen()) {}

HtmlContainerInt::~HtmlContainerInt() { Clear(); }

void HtmlContainerInt::SetMargin(Border side, int value) {
	if (value >= 0) margins[static_cast<std::size_t>(side)] = value;
}

void HtmlContainerInt::SetMargins(int value) {
	for (const Border side : AllBorders) SetMargin(side, value);
}

void HtmlContainerInt::SetHtml(std::string_view htmlSource, const CssData* baseCssData) {
	Clear();
	if (htmlSource.empty()) return;
	cssData_ = baseCssData ? *baseCssData : adapter_.defaultCssData();
	const auto loaded = std::make_shared<Page>();
	try {
		loaded->root = DomParser(cssParser_).GenerateCssTree(htmlSource, cssData_, CssData::AllMedia, this);
	} catch (const std::exception& failure) {
		hoverBoxes.clear();
		return ReportError(HtmlParsing, failure.what(), std::current_exception());
	}
	loaded->selectionHandler = std::make_shared<SelectionHandler>(*loaded->root, *this);
	loaded->imageDownloader = std::make_shared<ImageDownloader>();
	page = loaded;
	DomUtils::ForEachBox(*loaded->root, [this](CssBox& box) { VideoDataLoader::StartIfVideo(box, *this); });
}

void HtmlContainerInt::Clear() {
	const std::shared_ptr<Page> dropped = std::exchange(page, nullptr);
	if (!dropped) return;
	hoverBoxes.clear();
	dropped->root->Dispose();
	dropped->selectionHandler->Dispose();
	dropped->imageDownloader->Dispose();
}

void HtmlContainerInt::Dispose() {
	linkClicked_.Dispose();
	refresh_.Dispose();
	renderError_.Dispose();
	stylesheetLoad_.Dispose();
	imageLoad_.Dispose();
	Clear();
	cssData_ = {};
}

void HtmlContainerInt::PerformLayout(RGraphics& graphics) {
	actualSize = {};
	const std::shared_ptr<Page> held = page;
	if (!held) return;
	try {
		LayOutRoot(graphics, *held->root, maxSize.width > 0 ? maxSize.width : UnlimitedRootWidth);
		if (maxSize.width <= 0.1) LayOutRoot(graphics, *held->root, std::ceil(actualSize.width));
	} catch (const PageTooComplexException& failure) {
		ReportError(Layout, failure.message(), std::current_exception());
	}
	if (!std::exchange(held->isLoadComplete, true)) loadComplete_.Trigger();
}

void HtmlContainerInt::LayOutRoot(RGraphics& graphics, CssBox& root, double width) {
	actualSize = {};
	root.size = {width, 0};
	root.SetLocation(location);
	BoxLayout(graphics, *this).PerformLayout(root);
}

void HtmlContainerInt::PerformPaint(RGraphics& graphics) {
	const RSize limited{std::min(maxSize.width, pageSize_.width), std::min(maxSize.height, pageSize_.height)};
	const RPoint corner{static_cast<double>(margin(Border::Left)), static_cast<double>(margin(Border::Top))};
	graphics.PushClip(maxSize.height > 0 ? RRect::At(location, limited) : RRect::At(corner, pageSize_));
	const ScopeExit popClip([&] { graphics.PopClip(); });
	if (const std::shared_ptr<Page> held = page) BoxPainter(graphics, *this).Paint(*held->root);
}

void HtmlContainerInt::HandleInput(std::string_view failure, const std::function<void(Page&)>& handle) {
	if (const std::shared_ptr<Page> held = page) Guard(KeyboardMouse, failure, [&] { handle(*held); });
}

void HtmlContainerInt::HandleMouseDown(RControl& parent, RPoint point) {
	HandleInput("Failed mouse down handle", [&](Page& shown) {
		shown.selectionHandler->HandleMouseDown(parent, OffsetByScroll(point), IsMouseInContainer(point));
	});
}

void HtmlContainerInt::HandleMouseUp(RControl& parent, RPoint point, RMouseEvent event) {
	HandleInput("Failed mouse up handle", [&](Page& shown) {
		if (!IsMouseInContainer(point)) return;
		const bool isIgnored = shown.selectionHandler->HandleMouseUp(parent, event.leftButton);
		if (isIgnored || !event.leftButton) return;
		if (const CssBox* link = HitTest::GetLinkBox(*shown.root, OffsetByScroll(point)))
			HandleLinkClicked(parent, point, *link);
	});
}

void HtmlContainerInt::HandleMouseDoubleClick(RControl& parent, RPoint point) {
	HandleInput("Failed mouse double click handle", [&](Page& shown) {
		if (IsMouseInContainer(point)) shown.selectionHandler->SelectWord(parent, OffsetByScroll(point));
	});
}

void HtmlContainerInt::HandleMouseMove(RControl& parent, RPoint point) {
	HandleInput("Failed mouse move handle", [&](Page& shown) {
		if (IsMouseInContainer(point)) shown.selectionHandler->HandleMouseMove(parent, OffsetByScroll(point));
	});
}

void HtmlContainerInt::HandleMouseLeave(RControl& parent) {
	HandleInput("Failed mouse leave handle", [&](Page& shown) { shown.selectionHandler->HandleMouseLeave(parent); });
}

void HtmlContainerInt::HandleKeyDown(RControl& parent, RKeyEvent event) {
	HandleInput("Failed key down handle", [&](Page& shown) {
		if (event.control && event.aKeyCode) shown.selectionHandler->SelectAll(parent);
		if (event.control && event.cKeyCode) shown.selectionHandler->CopySelectedHtml();
	});
}

void HtmlContainerInt::HandleLinkClicked(RControl& parent, RPoint point, const CssBox& link) {
	const std::string href(link.hrefLink());
	if (IsLinkTakenByHost(link) || href.empty()) return;
	if (href.size() < 2 || !href.starts_with('#')) {
		// The device opens only web and mail addresses, so a page cannot start other programs.
		if (!Device::Current().OpenAddress(href)) throw InvalidOperationException("The link cannot be opened: " + href);
		return;
	}
	const std::optional<RRect> anchor = GetElementRectangle(href.substr(1));
	if (!anchor || scrollChange_.handlerCount() == 0) return;
	scrollChange_.Set({anchor->location()});
	HandleMouseMove(parent, point);
}

bool HtmlContainerInt::IsLinkTakenByHost(const CssBox& link) {
	const auto args = std::make_shared<HtmlLinkClickedEventArgs>(std::string(link.hrefLink()), link.attributes());
	try {
		linkClicked_.Set(args);
	} catch (const std::exception&) {
		throw HtmlLinkClickedException("Error in link clicked intercept", std::current_exception());
	}
	return args->handled;
}

bool HtmlContainerInt::IsMouseInContainer(RPoint point) const {
	const RRect area = RRect::At(location, actualSize).Offset({0, scrollOffset.y});
	return point.x >= area.x && point.x <= area.right() && point.y >= area.y && point.y <= area.bottom();
}

std::string HtmlContainerInt::GetHtml(HtmlGenerationStyle style) const {
	return page ? HtmlWriter(*this, style).GenerateHtml(*page->root, false) : "";
}

std::optional<std::string> HtmlContainerInt::GetAttributeAt(RPoint point, std::string_view attribute) const {
	ArgChecker::AssertArgNotNullOrEmpty(attribute, "attribute");
	const CssBox* box = page ? HitTest::GetCssBox(*page->root, OffsetByScroll(point)) : nullptr;
	return box ? DomUtils::GetAttribute(*box, attribute) : std::nullopt;
}

std::vector<LinkElementData> HtmlContainerInt::GetLinks() const {
	std::vector<LinkElementData> links;
	if (!page) return links;
	DomUtils::ForEachBox(*page->root, [&](const CssBox& box) {
		if (!box.isClickable() || !box.isVisible()) return;
		links.push_back(
			{std::string(box.GetAttribute("id")), std::string(box.GetAttribute("href")), box.firstRectangle()});
	});
	return links;
}

std::optional<std::string> HtmlContainerInt::GetLinkAt(RPoint point) const {
	const CssBox* link = page ? HitTest::GetLinkBox(*page->root, OffsetByScroll(point)) : nullptr;
	return link ? std::optional(std::string(link->hrefLink())) : std::nullopt;
}

std::optional<RRect> HtmlContainerInt::GetElementRectangle(std::string_view elementId) const {
	ArgChecker::AssertArgNotNullOrEmpty(elementId, "elementId");
	const CssBox* box = page ? DomUtils::GetBoxById(*page->root, elementId) : nullptr;
	return box ? std::optional(box->firstRectangle()) : std::nullopt;
}

std::optional<std::string> HtmlContainerInt::selectedText() const {
	return page ? page->selectionHandler->GetSelectedText() : std::nullopt;
}

std::optional<std::string> HtmlContainerInt::selectedHtml() const {
	return page ? page->selectionHandler->GetSelectedHtml() : std::nullopt;
}

void HtmlContainerInt::ClearSelection() {
	if (!page) return;
	page->selectionHandler->ClearSelection();
	RequestRefresh(false);
}

ImageDownloader* HtmlContainerInt::GetImageDownloader() const { return page ? page->imageDownloader.get() : nullptr; }

void HtmlContainerInt::RequestRefresh(bool layout) {
	Guard(General, "Failed refresh request", [&] { refresh_.Set({layout}); });
}

void HtmlContainerInt::RaiseHtmlStylesheetLoadEvent(std::shared_ptr<HtmlStylesheetLoadEventArgs> args) {
	Guard(CssParsing, "Failed stylesheet load event", [&] { stylesheetLoad_.Set(args); });
}

void HtmlContainerInt::RaiseHtmlImageLoadEvent(std::shared_ptr<HtmlImageLoadEventArgs> args) {
	Guard(Image, "Failed image load event", [&] { imageLoad_.Set(args); });
}

void HtmlContainerInt::ReportError(HtmlRenderErrorType type, std::string message, std::exception_ptr exception) {
	try {
		renderError_.Set({type, std::move(message), std::move(exception)});
	} catch (const std::exception&) {
		// The failing handler was the one that reports failures.
	}
}

bool HtmlContainerInt::Guard(HtmlRenderErrorType type, std::string_view message, const std::function<void()>& work) {
	try {
		work();
		return true;
	} catch (const HtmlLinkClickedException&) {
		throw;
	} catch (const std::exception& failure) {
		if (type == Layout && dynamic_cast<const PageTooComplexException*>(&failure)) throw;
		ReportError(type, std::string(message), std::current_exception());
		return false;
	}
}

} // namespace velmora::Html
