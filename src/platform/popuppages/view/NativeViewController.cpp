/*
 * Turns a page file into a tree of engine objects and controls its life on screen. Load starts a
 * coroutine that converts the page on a worker, checks its fonts, loads its pictures and has
 * Render build the objects; an event then tells success or failure. Show, Hide and Stop only
 * switch the root object on and off, while Dispose destroys it and gives back the device's
 * rotation.
 */
#include "platform/popuppages/view/NativeViewController.h"

#include "base/events/WhileAlive.h"
#include "base/text/Text.h"
#include "engine/device/Files.h"
#include "engine/picture/Screen.h"
#include "engine/tasks/WorkerPool.h"
#include "platform/core/logging/IPlatformLogger.h"
#include "platform/popuppages/controllers/Messaging.h"
#include "platform/popuppages/page/PageConverter.h"
#include "platform/popuppages/page/PageResources.h"
#include "platform/popuppages/renderer/BackButton.h"
#include "platform/popuppages/renderer/NativePopupRenderer.h"
#include "platform/popups/PTConfig.h"
#include "platform/popups/display/IPopupData.h"
#include "platform/popups/display/ShowPopupErrors.h"

namespace Velmora::Popups {

NativeViewController::NativeViewController(std::shared_ptr<IPlatformLogger> logger, Options givenOptions)
	: logger(std::move(logger)), options(std::move(givenOptions)) {
	if (options.resourceFolder.empty()) options.resourceFolder = PTConfig::DefaultResourcesFolder();
}

NativeViewController::~NativeViewController() = default;

void NativeViewController::Load(const std::string& url, std::shared_ptr<IPopupData> popupData) {
	// Reported without Fail, which would clear isLoading and so let a third call start beside the
	// load that is still running.
	if (isLoading) return pageFailedToLoad.Set("webview is loading");
	logger->LogDebug("NativeViewController:Load");
	if (IsBlank(url)) return Fail("empty-url");
	isLoading = true;
	popupId = popupData->id;
	LoadPage(Replace(url, "file://", ""), popupData->closeBlockTimeInSeconds, loading.emplace().token()).Forget();
}

Task<> NativeViewController::LoadPage(std::string path, int closeBlockTime, CancellationToken token) {
	try {
		const Vector2 viewport{Screen::width(), Screen::height()};
		const auto page = co_await RunOnPool(
			[path, viewport, closeBlockTime, logger = logger] {
				return std::make_shared<PopupConfig>(
					ConvertPage(Files::ReadAllText(path), {viewport, closeBlockTime, logger.get()}));
			},
			token);
		// Checked before the pictures, so that a page without its fonts costs no downloads. A
		// missing family "Lato" adds "-Lato" to the error; an empty name adds nothing.
		if (const auto family = FindMissingFont(*page))
			co_return Fail(ShowPopupErrors::MissingFont + (family->empty() ? "" : "-" + *family));
		co_await LoadResources(page, {options.resourceFolder, popupId, logger}, token);
		Render(*page);
	} catch (const std::exception& failure) {
		logger->LogError(std::current_exception(), failure.what());
		co_return Fail(failure.what());
	}
	// Cleared before the event, so that a listener can call Load again at once.
	isLoading = false;
	pageLoaded.Trigger();
}

std::optional<std::string> NativeViewController::FindMissingFont(const PopupConfig& page) const {
	if (options.fonts.Find("default")) return std::nullopt;
	for (const std::string& family : page.requiredFonts)
		if (!options.fonts.Find(family)) return family;
	return std::nullopt;
}

void NativeViewController::Fail(const std::string& reason) {
	isLoading = false;
	pageFailedToLoad.Set(reason);
}

void NativeViewController::Render(const PopupConfig& page) {
	// Also before an empty page, or Show would bring back the previous popup.
	if (root) DestroyPage();
	// Must follow DestroyPage, which would otherwise lift the new lock again. An empty page is
	// locked too but gets no root, so Show has nothing to activate.
	LockRotations();
	if (page.objects.empty()) return;
	const auto onClick = WhileAlive(this, [this](const PopupClick& click) {
		logger->LogDebug(click.action + ":" + click.clickEventName);
		messageReceived.Set(Messaging::BuildMessage(click.clickEventName));
	});
	NativePopupRenderer renderer(
		{*logger, options.fonts, options.customRenderers, options.sortingOrder, options.debugMode, onClick});
	root = &renderer.RenderPopup(page);
	root->Add<BackButton>().Initialize(WhileAlive(this, [this] { externalCloseCalled.Trigger(); }));
}

void NativeViewController::LockRotations() {
	// Saved only once: a second exchange would store the all-false lock as the state to return to.
	if (!rotationBeforeLock)
		rotationBeforeLock = std::exchange(Device::Current().rotation, {false, false, false, false});
}

void NativeViewController::Dispose() {
	isLoading = false;
	if (loading) loading->Cancel();
	DestroyPage();
}

void NativeViewController::DestroyPage() {
	// Emptying the saved value lets the next page save the rotation afresh.
	if (rotationBeforeLock) Device::Current().rotation = *std::exchange(rotationBeforeLock, std::nullopt);
	logger->LogTrace("NativeViewController:Dispose");
	if (root) root->Destroy();
	webViewDisposed.Trigger();
}

void NativeViewController::Show() {
	logger->LogDebug("NativeViewController:Show");
	if (root) shown.Set(popupId);
	// Tested again because a listener of the event may have disposed of the page. The event comes
	// before the switch, as in Hide.
	if (root) root->SetActive(true);
}

void NativeViewController::Hide() {
	logger->LogDebug("NativeViewController:Hide");
	if (root) hidden.Trigger();
	if (root) root->SetActive(false);
}

// Deactivates the page as Hide does, but without telling the listeners.
void NativeViewController::Stop() {
	logger->LogDebug("NativeViewController:Stop");
	if (root) root->SetActive(false);
}

bool NativeViewController::IsVisible() const { return root && root->isActive(); }

bool NativeViewController::IsInitialized() const { return static_cast<bool>(root); }

Object* NativeViewController::popupRoot() const { return root.get(); }

} // namespace Velmora::Popups
