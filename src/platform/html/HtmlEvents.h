#pragma once

#include "base/Enum.h"
#include "base/Exception.h"
#include "platform/html/boxes/HtmlTag.h"
#include "platform/html/css/CssData.h"
#include "platform/html/drawing/Geometry.h"

#include <any>
#include <functional>
#include <optional>

namespace Velmora::Html {

// What a container tells its host.

ENUM(HtmlRenderErrorType, General, CssParsing, HtmlParsing, Image, Paint, Layout, KeyboardMouse, Iframe, ContextMenu);

// A handler of linkClicked has failed; its exception is the inner one.
EXCEPTION(HtmlLinkClickedException, Exception);

struct HtmlRenderErrorEventArgs {
	HtmlRenderErrorType type{};
	std::string message;
	std::exception_ptr exception; // may be null

	std::string ToText() const;
};

struct HtmlRefreshEventArgs {
	bool layout = false; // painting again is not enough

	std::string ToText() const;
};

struct HtmlScrollEventArgs {
	RPoint location;

	std::string ToText() const;
};

struct HtmlLinkClickedEventArgs {
	std::string link;
	HtmlAttributes attributes;
	bool handled = false; // set by a host that follows the link itself

	std::string ToText() const;
};

// The host may answer by setting one of the last three.
struct HtmlStylesheetLoadEventArgs {
	std::string src;
	HtmlAttributes attributes;
	std::optional<std::string> setSrc = {};
	std::string setStyleSheet = {};
	std::optional<CssData> setStyleSheetData = {};
};

using HtmlImageLoadCallback = std::function<void(const std::string& path, const std::any& image, RRect rectangle)>;

// A host that supplies the image calls back at once, or sets handled and calls back later on the main thread. The
// rectangle is the part to show; an empty one means all.
struct HtmlImageLoadEventArgs {
	std::string src;
	HtmlAttributes attributes;
	HtmlImageLoadCallback callback;
	bool handled = false;

	// There is no image.
	void Callback();
	// Load it from this file or URL instead.
	void CallbackWithPath(const std::string& path, RRect rectangle = {});
	// An image object that the adapter can convert.
	void CallbackWithImage(const std::any& image, RRect rectangle = {});
};

} // namespace Velmora::Html
