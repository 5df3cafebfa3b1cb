/*
 * Fills a menu from the adapter with entries that suit the clicked word and link, then shows it at
 * the mouse position. AddItem wraps the action of an entry so that a click executes it through
 * Run, which closes the menu afterwards. The member `menu` holds the current menu, and opening
 * another one disposes it first. Both building the menu and executing an action go through the
 * container's Guard.
 */
#include "velmora/platform/html/interaction/ContextMenuHandler.h"

#include "velmora/base/ScopeExit.h"
#include "velmora/engine/device/Device.h"
#include "velmora/platform/html/HtmlContainerInt.h"
#include "velmora/platform/html/boxes/CssBoxFrame.h"
#include "velmora/platform/html/drawing/RAdapter.h"
#include "velmora/platform/html/interaction/ContextMenuTexts.h"
#include "velmora/platform/html/interaction/SelectionHandler.h"
#include "velmora/platform/html/text/Scan.h"

namespace velmora::Html {

namespace {

// Null gives false, so a word without a link is treated as no video.
bool IsVideo(const CssBox* link) {
	const auto* frame = dynamic_cast<const CssBoxFrame*>(link);
	return frame && frame->isVideo();
}

void SaveImage(RAdapter& adapter, const RImage& image, std::string_view source) {
	// Without a separator, find_last_of gives npos and adding 1 wraps to 0, so the whole source is
	// kept; "a/b.png" gives "b.png".
	const std::string name(source.substr(source.find_last_of("/\\") + 1));
	const std::string extension(Slice(name, name.rfind('.')));
	// A lone dot is no usable extension: "photo." falls back to "png".
	adapter.SaveToFile(image, name.empty() ? "image" : name, extension.size() > 1 ? extension : "png");
}

} // namespace

void ContextMenuHandler::ShowContextMenu(RControl& parent, const CssRect* word, const CssBox* link) {
	container.Guard(HtmlRenderErrorType::ContextMenu, "Failed to show context menu", [&] {
		Dispose();
		// The local reference keeps the menu alive if an item's handler clears the member while
		// Show is still running.
		const std::shared_ptr<RContextMenu> opened = menu = container.adapter().GetContextMenu();
		const ContextMenuTexts& texts = ContextMenuTexts::Of(Device::Current().culture());
		if (word && link) AddLinkItems(parent, *link, texts);
		if (word && word->isImage && !IsVideo(link)) AddImageItems(*word->ownerBox, texts);
		if (word && container.isSelectionEnabled) {
			AddItem(texts.copy, word->isSelected(), "Failed to copy text to clipboard",
				[this] { selectionHandler.CopySelectedHtml(); });
		}
		if (container.isSelectionEnabled) {
			AddItem(texts.selectAll, true, "Failed to select all text",
				[this, &parent] { selectionHandler.SelectAll(parent); });
		}
		if (opened->itemsCount() == 0) return;
		opened->RemoveLastDivider();
		opened->Show(parent, parent.mouseLocation());
	});
}

void ContextMenuHandler::Dispose() {
	try {
		// Clearing the member before the call makes a nested Dispose find null and do nothing.
		if (const auto open = std::exchange(menu, nullptr)) open->Dispose();
	} catch (const std::exception&) {
		// The menu is released in any case.
	}
}

void ContextMenuHandler::AddLinkItems(RControl& parent, const CssBox& link, const ContextMenuTexts& texts) {
	const bool hasAddress = !link.hrefLink().empty();
	AddItem(IsVideo(&link) ? texts.openVideo : texts.openLink, hasAddress, "Failed to open link",
		[this, &parent, &link] { container.HandleLinkClicked(parent, parent.mouseLocation(), link); });
	if (container.isSelectionEnabled) {
		AddItem(IsVideo(&link) ? texts.copyVideoUrl : texts.copyLink, hasAddress,
			"Failed to copy link url to clipboard",
			[this, &link] { container.adapter().SetToClipboard(std::string(link.hrefLink())); });
	}
	menu->AddDivider();
}

void ContextMenuHandler::AddImageItems(const CssBox& box, const ContextMenuTexts& texts) {
	// Image and source are copied into the actions, so these do not depend on the box later.
	const std::shared_ptr<RImage> image = static_cast<const CssReplacedBox&>(box).content.image;
	const std::string source(box.src());
	AddItem(texts.saveImage, image != nullptr, "Failed to save image",
		[=, this] { SaveImage(container.adapter(), *image, source); });
	if (container.isSelectionEnabled) {
		AddItem(texts.copyImageLink, !source.empty(), "Failed to copy image url to clipboard",
			[=, this] { container.adapter().SetToClipboard(source); });
		AddItem(texts.copyImage, image != nullptr, "Failed to copy image to clipboard",
			[=, this] { container.adapter().SetToClipboard(*image); });
	}
	menu->AddDivider();
}

// The page closes the menu before it is destroyed, so items can safely refer to it.
void ContextMenuHandler::AddItem(
	std::string_view text, bool isEnabled, const char* failure, std::function<void()> action) {
	// A click counts only while the handler lives and this very menu is still the current one;
	// `own` is compared, not dereferenced.
	menu->AddItem(
		std::string(text), isEnabled, [weak = weak_from_this(), own = menu.get(), isEnabled, failure, action] {
			const auto self = weak.lock();
			if (self && self->menu.get() == own && isEnabled) self->Run(failure, action);
		});
}

void ContextMenuHandler::Run(const char* failure, std::function<void()> action) {
	// Takes effect on leaving the function, so the menu is closed after the action, even if that
	// throws.
	const ScopeExit close([this] { Dispose(); });
	container.Guard(HtmlRenderErrorType::ContextMenu, failure, action);
}

} // namespace velmora::Html
