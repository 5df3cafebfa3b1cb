#pragma once

#include "game/campaign/gameplay/IGameplayReader.h"
#include "game/campaign/screens/capture/CaptureModeView.h"
#include "game/ui/controllers/ViewController.h"

namespace critters {

class Economy;
class GameplayService;
class IBrokerReader;
class IGameFlowController;
class IRosterReader;
class IToastFactory;
class IWalletReader;
class RosterSizeExpansionHandler;
class UiButton;

// Lets the player capture a defeated wild critter for one taming charm, or skip it. With auto capture enabled, it
// captures as soon as there are a charm and room in the roster, and soon skips if there is no room. The game flow
// enforces the time limit.
class CaptureModeViewController final : public ViewController<CaptureModeView> {
public:
	CaptureModeViewController(std::shared_ptr<IGameFlowController> gameFlowController, ViewControllerContext& context);

	Ref<UiButton> captureButton() const { return view->captureButton; }

private:
	Task<> OnLoadComplete(CancellationToken cancellation) override;
	TimeSpan timeLimit() const;
	void OnEnterBattle(BattleType battleType);
	void OnEnterCaptureMode();
	void OnExitCaptureMode();
	void OnCharmAmountChanged(std::int64_t charms);
	void TryAutoCapture();
	Task<> AutoCaptureWhenRosterIsSaved();
	Task<> LetGoUnlessThereIsRoom();
	void TriggerCapture();
	Task<> HoldTimeBehindPopups();
	Task<> Capture();
	void SkipCapture();

	const Economy& economy = Inject();
	IWalletReader& walletReader = Inject();
	GameplayService& gameplayService = Inject();
	IGameplayReader& gameplayCache = Inject();
	IBrokerReader& broker = Inject();
	IRosterReader& roster = Inject();
	RosterSizeExpansionHandler& expansionHandler = Inject();
	IToastFactory& toastFactory = Inject();
	const std::shared_ptr<IGameFlowController> gameFlowController;
	bool inCaptureMode = false; // true while the player can choose
	bool hasToldOfFullRoster = false; // once for each critter
};

} // namespace critters
