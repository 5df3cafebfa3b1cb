#include "velmora/platform/popuppages/view/NativeViewController.h"

#include "velmora/base/events/WhileAlive.h"
#include "velmora/base/text/Text.h"
#include "velmora/base/time/SystemClock.h"
#include "velmora/engine/device/Files.h"
#include "velmora/engine/picture/Screen.h"
#include "velmora/engine/tasks/WorkerPool.h"
#include "velmora/platform/core/logging/IPlatformLogger.h"
#include "velmora/platform/popuppages/page/PageConverter.h"
#include "velmora/platform/popuppages/page/PageResources.h"
#include "velmora/platform/popuppages/renderer/BackButton.h"
#include "velmora/platform/popuppages/renderer/NativePopupRenderer.h"
#include "velmora/platform/popups/PTConfig.h"
#include "velmora/platform/popups/controllers/Messaging.h"
#include "velmora/platform/popups/display/IPopupData.h"
#include "velmora/platform/popups/display/ShowPopupErrors.h"

namespace velmora::Popups {

namespace {

constexpr char AlreadyLoading[] = "webview is loading";

} // namespace

NativeViewController::NativeViewController(std::shared_ptr<IPlatformLogger> logger, Options givenOptions)
	: logger(std::move(logger)), options(std::move(givenOptions)) {
	if (options.resourceFolder.empty()) options.resourceFolder = PTConfig::DefaultResourcesFolder();
}

NativeViewController::~NativeViewController() = default;

void NativeViewController::SetupWebView() { logger->LogDebug("NativeViewController:SetupWebView"); }

void NativeViewController::Load(const std::string& url, std::shared_ptr<IPopupData> popupData) {
	if (isLoading) return pageFailedToLoad.Set(AlreadyLoading);
	logger->LogDebug("NativeViewController:Load");
	if (IsBlank(url)) return Fail("empty-url");
	popupId = popupData->id;
	closeBlockTimeInSeconds = popupData->closeBlockTimeInSeconds;
	LoadPage([path = Replace(url, "file://", "")] { return Files::ReadAllText(path); }).Forget();
}

void NativeViewController::LoadHTMLString(const std::string& htmlString) {
	if (isLoading) return pageFailedToLoad.Set(AlreadyLoading);
	LoadPage([htmlString] { return htmlString; }).Forget();
}

Task<> NativeViewController::LoadPage(std::function<std::string()> readHtml) {
	isLoading = true;
	const CancellationToken token = loading.emplace().token();
	const PageSettings settings{{Screen::width(), Screen::height()}, closeBlockTimeInSeconds, logger.get()};
	try {
		Stopwatch stopwatch;
		const auto page = co_await RunOnPool(
			[readHtml, settings, logger = logger] {
				const std::string html = readHtml();
				logger->LogDebug("NativeViewController:LoadHTMLString");
				return std::make_shared<PopupConfig>(ConvertPage(html, settings));
			},
			token);
		if (const auto family = FindMissingFont(*page))
			co_return Fail(ShowPopupErrors::MissingFont + (family->empty() ? "" : "-" + *family));
		co_await LoadResources(page, {options.resourceFolder, popupId, logger}, token);
		backgroundSeconds_ = stopwatch.seconds();
		stopwatch.Restart();
		Render(*page);
		mainThreadSeconds_ = stopwatch.seconds();
	} catch (const std::exception& failure) {
		logger->LogError(std::current_exception(), failure.what());
		co_return Fail(failure.what());
	}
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
	// Also needed for an empty page; otherwise Show would display the previous popup.
	if (root) DestroyPage();
	LockRotations();
	if (page.objects.empty()) return;
	const auto onClick = WhileAlive(this, [this](const PopupClick& click) {
		logger->LogDebug(click.action + ":" + click.clickEventName);
		messageReceived.Set(Messaging::BuildMessage(click.clickEventName));
	});
	NativePopupRenderer native({*logger, options.fonts, options.customRenderers, options.sortingOrder});
	IPopupRenderer& renderer = options.popupRenderer ? *options.popupRenderer : native;
	root = &renderer.RenderPopup(page, onClick, options.debugMode);
	root->Add<BackButton>().Initialize(WhileAlive(this, [this] { externalCloseCalled.Trigger(); }));
}

void NativeViewController::LockRotations() {
	if (!rotationBeforeLock)
		rotationBeforeLock = std::exchange(Device::Current().rotation, {false, false, false, false});
}

void NativeViewController::Dispose() {
	isLoading = false;
	if (loading) loading->Cancel();
	DestroyPage();
}

void NativeViewController::DestroyPage() {
	if (rotationBeforeLock) Device::Current().rotation = *std::exchange(rotationBeforeLock, std::nullopt);
	logger->LogTrace("NativeViewController:Dispose");
	if (root) root->Destroy();
	webViewDisposed.Trigger();
}

void NativeViewController::Show() {
	logger->LogDebug("NativeViewController:Show");
	if (root) shown.Set(popupId);
	if (root) root->SetActive(true);
}

void NativeViewController::Hide() {
	logger->LogDebug("NativeViewController:Hide");
	if (root) hidden.Trigger();
	if (root) root->SetActive(false);
}

void NativeViewController::Stop() {
	logger->LogDebug("NativeViewController:Stop");
	if (root) root->SetActive(false);
}

void NativeViewController::EnableOffer(int, int) {
	throw InvalidOperationException("The method or operation is not implemented.");
}

bool NativeViewController::IsVisible() const {
	logger->LogTrace("NativeViewController:CheckVisibility");
	return root && root->isActive();
}

bool NativeViewController::IsInitialized() const {
	logger->LogDebug("NativeViewController:IsInitialized");
	return static_cast<bool>(root);
}

Object* NativeViewController::popupRoot() const { return root.get(); }

} // namespace velmora::Popups
