#pragma once

#include "velmora/platform/html/drawing/Geometry.h"

#include <any>
#include <functional>
#include <string>
#include <string_view>

namespace velmora::Html {

class RAdapter;
class RFont;

struct RKeyEvent {
	bool control = false;
	bool aKeyCode = false;
	bool cKeyCode = false;
};

struct RMouseEvent {
	bool leftButton = false;
};

// The longest prefix of a text that fits into a given width.
struct TextFit {
	int length = 0; // in bytes of UTF-8
	double width = 0;
};

// The host's widget that displays the page: mouse state, cursor and repaint requests.
class RControl {
public:
	explicit RControl(RAdapter& adapter) : adapter_(adapter) {}
	virtual ~RControl() = default;

	RAdapter& adapter() const { return adapter_; }
	virtual bool leftMouseButton() const = 0;
	virtual bool rightMouseButton() const = 0;
	virtual RPoint mouseLocation() const = 0;

	virtual void SetCursorDefault() = 0;
	virtual void SetCursorHand() = 0;
	virtual void SetCursorIBeam() = 0;
	virtual void DoDragDropCopy(const std::any& data) = 0;
	virtual TextFit MeasureString(std::string_view text, const RFont& font, double maxWidth) = 0;
	virtual void Invalidate() = 0;

private:
	RAdapter& adapter_;
};

// The host's context menu. A clicked item's handler disposes and releases the menu, so the backend must keep it alive
// during that call.
class RContextMenu {
public:
	virtual ~RContextMenu() = default;

	virtual int itemsCount() const = 0;
	virtual void AddDivider() = 0;
	virtual void AddItem(std::string text, bool isEnabled, std::function<void()> onClick) = 0;
	// Does nothing if the last item is no divider.
	virtual void RemoveLastDivider() = 0;
	virtual void Show(RControl& parent, RPoint location) = 0;
	virtual void Dispose() = 0;
};

} // namespace velmora::Html
