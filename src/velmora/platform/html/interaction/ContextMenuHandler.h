#pragma once

#include "velmora/platform/html/boxes/CssBox.h"
#include "velmora/platform/html/drawing/RControl.h"

namespace velmora::Html {

class HtmlContainerInt;
struct ContextMenuTexts;

// Shows a context menu for the clicked content (link, video, image or text) and executes the chosen item. The adapter
// supplies the menu itself.
class ContextMenuHandler final : public IDisposable, public std::enable_shared_from_this<ContextMenuHandler> {
public:
	ContextMenuHandler(SelectionHandler& selectionHandler, HtmlContainerInt& container)
		: selectionHandler(selectionHandler), container(container) {}

	// `word` and `link` may be null. `parent` must stay alive while the menu is open.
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

} // namespace velmora::Html
