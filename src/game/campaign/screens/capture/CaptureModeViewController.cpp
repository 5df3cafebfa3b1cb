#include "game/campaign/screens/capture/CaptureModeViewController.h"

#include "game/battle/flows/IGameFlowController.h"
#include "game/campaign/gameplay/GameplayService.h"
#include "game/campaign/gameplay/IGameplayWriter.h"
#include "game/data/Economy.h"
#include "game/requests/IBrokerReader.h"
#include "game/roster/IRosterReader.h"
#include "game/roster/screens/RosterSizeExpansionHandler.h"
#include "game/rules/IToastFactory.h"
#include "game/store/screens/OORPopupHelper.h"
#include "game/ui/popups/stack/PopupStackViewController.h"
#include "game/ui/widgets/UiButton.h"
#include "game/wallet/IWalletReader.h"
#include "game/wallet/ItemType.h"
#include "velmora/base/ScopeExit.h"
#include "velmora/base/time/TimeSpan.h"
#include "velmora/engine/tasks/Waits.h"

namespace critters {

namespace {
constexpr double TimeToMakeRoom = 8; // seconds
}

CaptureModeViewController::CaptureModeViewController(
	std::shared_ptr<IGameFlowController> gameFlowController, ViewControllerContext& context)
	: ViewController(context), gameFlowController(std::move(gameFlowController)) {}

Task<> CaptureModeViewController::OnLoadComplete(CancellationToken) {
	using Self = CaptureModeViewController;
	const auto onRoomChanged = [this] {
		if (inCaptureMode) AutoCaptureWhenRosterIsSaved().Forget();
	};
	disposables.Add({walletReader.tamingCharmsBinder().BindAndInvoke(this, &Self::OnCharmAmountChanged),
		gameplayCache.onBattleStartBinder().Bind(this, &Self::OnEnterBattle),
		gameplayCache.onCaptureModeEntered().Bind(this, &Self::OnEnterCaptureMode),
		gameplayCache.onCaptureModeExited().Bind(this, &Self::OnExitCaptureMode),
		gameplayCache.autoCaptureEnabled().Bind(this, &Self::TryAutoCapture),
		roster.rosterChangedBinder().Bind(this, onRoomChanged),
		roster.rosterExpansionsBinder().Bind(this, onRoomChanged), view->onSkipPressed.Bind(this, &Self::SkipCapture),
		view->onCapturePressed.Bind(this, &Self::TriggerCapture)});
	co_return;
}

TimeSpan CaptureModeViewController::timeLimit() const {
	return gameFlowController->hasInfiniteCaptureTime() ? TimeSpan() : TimeSpan::FromSeconds(economy.CaptureTimer());
}

void CaptureModeViewController::OnEnterBattle(BattleType battleType) {
	if (battleType == BattleType::Capture) view->Setup(timeLimit());
}

// The buttons are shown first, since a full roster can stop the automatic capture.
void CaptureModeViewController::OnEnterCaptureMode() {
	inCaptureMode = true;
	hasToldOfFullRoster = false;
	view->SetCaptureTimer(timeLimit());
	TryAutoCapture();
}

void CaptureModeViewController::OnExitCaptureMode() {
	inCaptureMode = false;
	view->ExitCaptureMode();
}

void CaptureModeViewController::OnCharmAmountChanged(std::int64_t charms) {
	view->OnCharmAmountChanged(charms);
	TryAutoCapture();
}

void CaptureModeViewController::TryAutoCapture() {
	if (!inCaptureMode || !gameplayCache.autoCaptureEnabled().value()) return;
	// Has() may refill a charm, which can already start this capture.
	if (!broker.Has(ItemType::TamingCharm, 1) || !inCaptureMode) return;
	if (expansionHandler.HasRoomFor(1)) return TriggerCapture();
	if (std::exchange(hasToldOfFullRoster, true)) return;
	toastFactory.ShowToast("roster_full_toast", ToastLayer::Gameplay);
	LetGoUnlessThereIsRoom().Forget();
}

// While the bell rings by itself, often nobody is looking, and the party would stand idle. Who has opened a popup may
// be making room.
Task<> CaptureModeViewController::LetGoUnlessThereIsRoom() {
	const auto popups = popupFactory.popupStack();
	for (double left = TimeToMakeRoom; left > 0;
		left = popups->hasActivePopups() ? TimeToMakeRoom : left - gameplayCache.captureTimeStep()) {
		co_await NextFrame(disposeToken());
		if (!inCaptureMode) co_return;
	}
	if (gameplayCache.autoCaptureEnabled().value()) SkipCapture();
}

// The cache changes before the save does, which would still refuse the critter.
Task<> CaptureModeViewController::AutoCaptureWhenRosterIsSaved() {
	co_await NextFrame(disposeToken());
	TryAutoCapture();
}

void CaptureModeViewController::TriggerCapture() {
	// Has() may refill a charm, which can start the automatic capture. So the mode is checked afterwards.
	const bool hasCharm = broker.Has(ItemType::TamingCharm, 1);
	if (!inCaptureMode) return;
	if (!hasCharm) OORPopupHelper::Show(popupFactory, ItemType::TamingCharm, PopupShowBehavior::HideAll);
	if (!hasCharm || expansionHandler.HandleRosterExpansionIfNeeded(popupFactory, 1))
		return HoldTimeBehindPopups().Forget();
	OnExitCaptureMode();
	Capture().Forget();
}

// The critter does not run off while the player makes up for what is missing, also in the store.
Task<> CaptureModeViewController::HoldTimeBehindPopups() {
	const Token hold = resolver.Reference<IGameplayWriter>().HoldCaptureTime();
	const ScopeExit release([&] { hold->Dispose(); });
	const auto popups = popupFactory.popupStack();
	co_await WaitUntil([&] { return !popups->hasActivePopups(); }, disposeToken());
}

// The critter is added to roster and dex after the animation, even if that is cancelled.
Task<> CaptureModeViewController::Capture() {
	const auto updateCaches = gameplayService.CaptureCritter();
	const Token slot = expansionHandler.ReserveSlot();
	const ScopeExit finally([&] {
		slot->Dispose();
		if (updateCaches) updateCaches();
	});
	co_await gameFlowController->TriggerCapture(disposeToken());
}

void CaptureModeViewController::SkipCapture() {
	OnExitCaptureMode();
	gameFlowController->SkipCapture();
}

} // namespace critters
