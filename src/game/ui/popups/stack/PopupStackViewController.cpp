#include "game/ui/popups/stack/PopupStackViewController.h"

#include "game/analytics/Analytics.h"
#include "game/events/PopupEvents.h"
#include "game/features/IUIStateWriter.h"
#include "game/logging/AppLogger.h"
#include "game/ui/popups/stack/PopupStackView.h"
#include "game/ui/tooltips/BaseTooltip.h"
#include "game/ui/wallet/WalletViewController.h"
#include "velmora/base/Exception.h"
#include "velmora/engine/ui/CustomEventSystem.h"
#include "velmora/engine/ui/Dropdown.h"

namespace critters {

namespace {

// Handles the back key or a tap on the background. A popup that is still loading has no view to answer with.
void AskToClose(IPopup& popup) {
	if (popup.canClose())
		popup.Close();
	else if (popup.loaded())
		popup.CloseDenied();
}

// Returns false if nothing lies open inside the popup.
bool CloseOpenPart(const Object& popup) {
	for (Dropdown* dropdown : popup.FindAllInChildren<Dropdown>()) {
		if (!dropdown->isOpen()) continue;
		dropdown->Close();
		return true;
	}
	return std::ranges::any_of(popup.FindAllInChildren<BaseTooltip>(), &BaseTooltip::TryClose);
}

} // namespace

PopupStackViewController::PopupStackViewController(
	std::shared_ptr<WalletViewController> walletViewController, ViewControllerContext& context)
	: ViewController(context), uiStateWriter(Inject()), walletViewController(std::move(walletViewController)) {}

Task<> PopupStackViewController::OnLoadComplete(CancellationToken) {
	disposables.Add(view->onEscape().Bind(this, &PopupStackViewController::OnEscape));
	disposables.Add(CloseAllPopupsEventRequest::Bind(this, &PopupStackViewController::CloseAllPopups));
	co_return;
}

void PopupStackViewController::OnDispose() {
	topPopupChanged.Dispose();
	escapeWithoutPopup.Dispose();
	for (const Popup& popup : std::exchange(popupQueue, {})) popup.instance->Abandon();
	for (const Popup& popup : std::exchange(presentedPopups, {})) popup.instance->Abandon();
	for (const auto& popup : std::exchange(closingPopups, {})) popup->Abandon();
}

std::shared_ptr<IPopup> PopupStackViewController::topPopup() const {
	return presentedPopups.empty() ? nullptr : presentedPopups.front().instance;
}

void PopupStackViewController::EnqueuePopup(std::shared_ptr<IPopup> popup, const PopupPresentationArgs& args) {
	if (presentedPopups.empty() && popupQueue.empty()) return Push(std::move(popup), args);
	popupQueue.push_back({std::move(popup), args});
}

void PopupStackViewController::Push(std::shared_ptr<IPopup> popup, const PopupPresentationArgs& args) {
	if (disposed()) return popup->Abandon();
	AppLogger::Debug("Pushing popup " + popup->popupName());
	analytics.OpenPopup(popup->popupName());
	MakeRoomFor(args.showBehavior);
	view->SetState(true);

	const Popup record{popup, args, &view->AddContainer()};
	record.container->SetMenuBarSpacerVisibility(args.showMenuBar);
	popup->onCloseTriggered().Bind(this, [this, closing = popup.get()] { HandlePopupRemoval(closing); });
	popup->onDismissComplete().Bind(this, [this, gone = popup.get(), container = record.container] {
		if (container) container->object().Destroy();
		std::erase_if(closingPopups, [gone](const auto& each) { return each.get() == gone; });
	});
	presentedPopups.push_front(record);
	walletViewController->ShowCurrencies(popup->GetCurrenciesToPresent());
	topPopupChanged.Trigger();
	LoadAndOpenPopup(record).Forget();
}

void PopupStackViewController::MakeRoomFor(PopupShowBehavior behavior) {
	using enum PopupShowBehavior;
	if (behavior != HideAll && behavior != CloseAll && behavior != None)
		throw ArgumentException("ShowBehavior: " + NameOf(behavior) + " is out of range");
	if (const auto top = topPopup()) top->SetInteractable(false);
	if (behavior == CloseAll) CloseAllPopups();
	if (behavior != HideAll) return;
	for (const Popup& popup : auto(presentedPopups)) popup.instance->Disable();
	UpdateGameplayRendering();
}

Task<> PopupStackViewController::LoadAndOpenPopup(Popup popup) {
	IPopup& instance = *popup.instance;
	try {
		if (!co_await instance.Load(popup.container->popupParent, disposeToken())) co_return;
		if (!popup.container || instance.dismissed()) co_return;
		ConnectContainer(popup);
		EvaluateDarkBackgroundAndMenuBar();
		co_await instance.Open(disposeToken());
	} catch (const std::exception&) {
		// If a popup cannot be shown, its container must not stay: it would block all taps.
		AppLogger::Exception(std::current_exception());
		instance.Dismiss();
	}
	// A listener may have closed the popup when it opened.
	if (instance.closed()) co_return;
	UpdateGameplayRendering();
	// If another popup has been opened above this one meanwhile, the back key follows that one.
	if (topPopup() == popup.instance) closeOnEscape = popup.presentationArgs.closeOnEscape;
}

void PopupStackViewController::ConnectContainer(const Popup& popup) {
	popup.instance->onCloseTriggered().Bind([container = popup.container] {
		if (container) container->SetBackgroundVisibility(PopupBackgroundType::Hidden);
	});
	if (!popup.presentationArgs.closeOnBackgroundClick) return;
	popup.container->onBackgroundClick().Bind([weak = std::weak_ptr(popup.instance)] {
		// The second tap of a double tap comes while the popup is still opening, and must not close it.
		const auto instance = weak.lock();
		if (instance && instance->isOpen()) AskToClose(*instance);
	});
}

// The battle can be seen through a dark background, and also while another popup hides the screen that covers it.
bool PopupStackViewController::Popup::coversBattle() const {
	return presentationArgs.stopRenderingGameplay && presentationArgs.backgroundType != PopupBackgroundType::Dark &&
		instance->enabled();
}

bool PopupStackViewController::showsScreen() const {
	return std::ranges::any_of(presentedPopups, &Popup::coversBattle);
}

void PopupStackViewController::UpdateGameplayRendering() {
	const bool isCovered = std::ranges::any_of(
		presentedPopups, [](const Popup& popup) { return popup.coversBattle() && popup.instance->isOpen(); });
	if (isCovered && !renderingStop) renderingStop = uiStateWriter.DisableGameplayRendering();
	if (!isCovered && renderingStop) std::exchange(renderingStop, nullptr)->Dispose();
}

void PopupStackViewController::EvaluateDarkBackgroundAndMenuBar() {
	bool showsMenuBar = false;
	for (const Popup& popup : presentedPopups) {
		showsMenuBar = showsMenuBar || popup.presentationArgs.showMenuBar;
		popup.container->SetMenuBarSpacerVisibility(showsMenuBar);
		popup.container->SetBackgroundVisibility(popup.presentationArgs.backgroundType);
	}
}

void PopupStackViewController::CloseAllPopups() {
	for (const Popup& popup : auto(presentedPopups)) popup.instance->Close();
	AllPopupsClosedEvent::Trigger();
}

void PopupStackViewController::HandlePopupRemoval(const IPopup* popup) {
	const auto found = std::ranges::find(presentedPopups, popup, [](const Popup& each) { return each.instance.get(); });
	if (found == presentedPopups.end()) return;
	if (const auto events = CustomEventSystem::Instance()) events->IgnoreDoubleTap();
	const bool wasTop = found == presentedPopups.begin();
	closingPopups.push_back(found->instance);
	presentedPopups.erase(found);
	if (wasTop && view) {
		closeOnEscape = false;
		ShowNextPopup();
		topPopupChanged.Trigger();
	}
	UpdateGameplayRendering();
}

void PopupStackViewController::ShowNextPopup() {
	if (!presentedPopups.empty()) {
		const Popup next = presentedPopups.front();
		next.instance->SetInteractable(true);
		// What it was shown on top of comes back with it.
		for (const Popup& popup : auto(presentedPopups)) {
			popup.instance->Enable();
			if (popup.presentationArgs.showBehavior != PopupShowBehavior::None) break;
		}
		closeOnEscape = next.presentationArgs.closeOnEscape;
		EvaluateDarkBackgroundAndMenuBar();
		return walletViewController->ShowCurrencies(next.instance->GetCurrenciesToPresent());
	}
	std::erase_if(popupQueue, [](const Popup& waiting) { return waiting.instance->closed(); });
	if (!popupQueue.empty()) {
		const Popup next = popupQueue.front();
		popupQueue.pop_front();
		return Push(next.instance, next.presentationArgs);
	}
	view->SetState(false);
	walletViewController->UpdateWalletCurrencies();
}

void PopupStackViewController::OnEscape() {
	const CustomEventSystem* events = CustomEventSystem::Instance();
	if (!events || !events->isProcessing() || escapeDisabled_) return;
	if (presentedPopups.empty()) return escapeWithoutPopup.Trigger();
	if (!closeOnEscape) return;
	// While a new popup loads, closeOnEscape still belongs to the popup below it.
	const Popup top = presentedPopups.front();
	if (!top.presentationArgs.closeOnEscape) return;
	if (CloseOpenPart(top.container->object())) return;
	if (top.instance->canClose()) closeOnEscape = false;
	AskToClose(*top.instance);
}

} // namespace critters
