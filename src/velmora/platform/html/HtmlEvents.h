#pragma once

#include "velmora/base/Enum.h"
#include "velmora/base/Exception.h"
#include "velmora/base/collections/CaseInsensitiveMap.h"
#include "velmora/platform/html/css/CssData.h"
#include "velmora/platform/html/drawing/Geometry.h"

#include <any>
#include <functional>
#include <optional>

namespace velmora::Html {

// Events that the container raises for its host.

ENUM(HtmlRenderErrorType, General, CssParsing, HtmlParsing, Image, Paint, Layout, KeyboardMouse, Iframe, ContextMenu);

// A linkClicked handler has thrown. The original exception is nested.
EXCEPTION(HtmlLinkClickedException, Exception);

struct HtmlRenderErrorEventArgs {
	HtmlRenderErrorType type{};
	std::string message;
	std::exception_ptr exception; // may be null

	std::string ToText() const;
};

struct HtmlRefreshEventArgs {
	bool layout = false; // a new layout is needed, not just a repaint

	std::string ToText() const;
};

struct HtmlScrollEventArgs {
	RPoint location;

	std::string ToText() const;
};

struct HtmlLinkClickedEventArgs {
	std::string link;
	CaseInsensitiveMap<std::string> attributes;
	bool handled = false; // set it to true to follow the link yourself

	std::string ToText() const;
};

// A handler may provide the stylesheet by setting setSrc, setStyleSheet or setStyleSheetData.
struct HtmlStylesheetLoadEventArgs {
	std::string src;
	CaseInsensitiveMap<std::string> attributes;
	std::optional<std::string> setSrc = {};
	std::string setStyleSheet = {};
	std::optional<CssData> setStyleSheetData = {};
};

using HtmlImageLoadCallback = std::function<void(const std::string& path, const std::any& image, RRect rectangle)>;

// A handler may provide the image: call one of the callbacks at once, or set `handled` and call back later on the main
// thread. The rectangle selects a part of the image; an empty one means all of it.
struct HtmlImageLoadEventArgs {
	std::string src;
	CaseInsensitiveMap<std::string> attributes;
	HtmlImageLoadCallback callback;
	bool handled = false;

	// Reports that there is no image.
	void Callback();
	// Loads the image from this file or URL instead.
	void CallbackWithPath(const std::string& path, RRect rectangle = {});
	// Uses an image object that the adapter can convert.
	void CallbackWithImage(const std::any& image, RRect rectangle = {});
};

} // namespace velmora::Html
