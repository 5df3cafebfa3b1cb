#pragma once

#include "game/ui/controllers/ViewController.h"
#include "game/ui/popups/IPopup.h"
#include "game/ui/popups/PopupPresentationArgs.h"

#include <deque>

class IUIStateWriter;
class PopupContainerView;
class PopupStackView;
class WalletViewController;

// Shows every popup of the game: those that are presented, newest on top, and a queue of those that wait for their
// turn. Only the top one takes input, answers to the back key and decides what the wallet bar shows. A popup leaves the
// stack when its closing starts, so the next one appears while it animates out.
class PopupStackViewController final : public ViewController<PopupStackView> {
public:
	PopupStackViewController(
		std::shared_ptr<WalletViewController> walletViewController, ViewControllerContext& context);

	// Shows it at once. Throws ArgumentException for an undefined show behaviour.
	void Push(std::shared_ptr<IPopup> popup, const PopupPresentationArgs& args);
	// Shows it when no other is presented or waits before it.
	void EnqueuePopup(std::shared_ptr<IPopup> popup, const PopupPresentationArgs& args);
	// Those in the queue are shown afterwards all the same.
	void CloseAllPopups();

	bool hasActivePopups() const { return !presentedPopups.empty(); }
	// Null when there is none.
	std::shared_ptr<IPopup> topPopup() const;
	IEventBinder<>& onTopPopupChanged() { return topPopupChanged; }

	// Switches the back key off for all popups, as long as a lesson runs.
	bool escapeDisabled() const { return escapeDisabled_; }
	void SetEscapeDisabled(bool disabled) { escapeDisabled_ = disabled; }

private:
	struct Popup {
		std::shared_ptr<IPopup> instance;
		PopupPresentationArgs presentationArgs;
		Ref<PopupContainerView> container = {};
	};

	Task<> OnLoadComplete(CancellationToken cancellation) override;
	void OnDispose() override;

	void MakeRoomFor(PopupShowBehavior behavior);
	Task<> LoadAndOpenPopup(Popup popup);
	void ConnectContainer(const Popup& popup);
	void StopGameplayRenderingFor(IPopup& popup);
	void EvaluateDarkBackgroundAndMenuBar();
	void HandlePopupRemoval(const IPopup* popup);
	void ShowNextPopup();
	void OnEscape();

	IUIStateWriter& uiStateWriter;
	const std::shared_ptr<WalletViewController> walletViewController;
	std::deque<Popup> popupQueue;
	// The top one first.
	std::deque<Popup> presentedPopups;
	std::vector<std::shared_ptr<IPopup>> closingPopups; // removed, and not yet dismissed
	BindableEvent<> topPopupChanged;
	bool closeOnEscape = false;
	bool escapeDisabled_ = false;
};
