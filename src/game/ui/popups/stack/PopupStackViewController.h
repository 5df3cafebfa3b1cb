#pragma once

#include "game/ui/controllers/ViewController.h"
#include "game/ui/popups/IPopup.h"
#include "game/ui/popups/PopupPresentationArgs.h"
#include "velmora/base/events/BindToken.h"

#include <deque>

namespace critters {

class IUIStateWriter;
class PopupContainerView;
class PopupStackView;
class WalletViewController;

// The popup manager: a stack of the popups that are shown, newest on top, and a queue of those that wait until the
// stack is empty. Only the top popup takes input, reacts to the back key and selects the currencies in the wallet bar.
// A popup leaves the stack when it begins to close, so the next one appears during the closing animation.
class PopupStackViewController final : public ViewController<PopupStackView> {
public:
	// How long to wait after the last popup before the player is free: a closing popup may open the next one.
	static constexpr double GapBetweenPopups = 0.3; // seconds

	PopupStackViewController(
		std::shared_ptr<WalletViewController> walletViewController, ViewControllerContext& context);

	// Shows the popup at once. Throws ArgumentException for PopupShowBehavior::Undefined.
	void Push(std::shared_ptr<IPopup> popup, const PopupPresentationArgs& args);
	// Shows the popup as soon as no other is shown or queued before it.
	void EnqueuePopup(std::shared_ptr<IPopup> popup, const PopupPresentationArgs& args);
	// Queued popups are not affected; they are shown afterwards.
	void CloseAllPopups();

	bool hasActivePopups() const { return !presentedPopups.empty(); }
	// Null when no popup is shown.
	std::shared_ptr<IPopup> topPopup() const;
	IEventBinder<>& onTopPopupChanged() { return topPopupChanged; }
	// Whether a whole screen is shown, from the moment it begins to open.
	bool showsScreen() const;

	// The back key while no popup is shown, for screens that have a way back themselves.
	IEventBinder<>& onEscapeWithoutPopup() { return escapeWithoutPopup; }
	// Disables the back key. Tutorials use it.
	bool escapeDisabled() const { return escapeDisabled_; }
	void SetEscapeDisabled(bool disabled) { escapeDisabled_ = disabled; }

private:
	struct Popup {
		std::shared_ptr<IPopup> instance;
		PopupPresentationArgs presentationArgs;
		Ref<PopupContainerView> container = {};

		bool coversBattle() const;
	};

	Task<> OnLoadComplete(CancellationToken cancellation) override;
	void OnDispose() override;

	void MakeRoomFor(PopupShowBehavior behavior);
	Task<> LoadAndOpenPopup(Popup popup);
	void ConnectContainer(const Popup& popup);
	void UpdateGameplayRendering();
	void EvaluateDarkBackgroundAndMenuBar();
	void HandlePopupRemoval(const IPopup* popup);
	void ShowNextPopup();
	void OnEscape();

	IUIStateWriter& uiStateWriter;
	const std::shared_ptr<WalletViewController> walletViewController;
	std::deque<Popup> popupQueue;
	// The top popup comes first.
	std::deque<Popup> presentedPopups;
	std::vector<std::shared_ptr<IPopup>> closingPopups; // removed from the stack, but still animating out
	BindableEvent<> topPopupChanged;
	BindableEvent<> escapeWithoutPopup;
	Token renderingStop; // set while the battle is not drawn
	bool closeOnEscape = false;
	bool escapeDisabled_ = false;
};

} // namespace critters
