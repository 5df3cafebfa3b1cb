#pragma once

#include "platform/html/boxes/CssBox.h"
#include "platform/html/drawing/RControl.h"

namespace Velmora::Html {

class HtmlContainerInt;
struct ContextMenuTexts;

// Builds a page's context menu from what lies under the pointer (a link, a video, an image, text), and carries out the
// item that is chosen. The menu itself comes from the adapter.
class ContextMenuHandler final : public IDisposable, public std::enable_shared_from_this<ContextMenuHandler> {
public:
	ContextMenuHandler(SelectionHandler& selectionHandler, HtmlContainerInt& container)
		: selectionHandler(selectionHandler), container(container) {}

	// Word and link may be null. The control must live as long as the menu is open.
	void ShowContextMenu(RControl& parent, const CssRect* word, const CssBox* link);
	// Closes the menu.
	void Dispose() override;

private:
	void AddLinkItems(RControl& parent, const CssBox& link, const ContextMenuTexts& texts);
	void AddImageItems(const CssBox& box, const ContextMenuTexts& texts);
	void AddItem(std::string_view text, bool isEnabled, const char* failure, std::function<void()> action);
	void Run(const char* failure, std::function<void()> action);

	SelectionHandler& selectionHandler;
	HtmlContainerInt& container;
	std::shared_ptr<RContextMenu> menu;
};

} // namespace Velmora::Html
