/*
 * Connects the auto capture button to the gameplay setting and the charm wallet. A press goes from
 * the view's onToggle to ToggleAutoCapture, which either changes the setting or explains how to
 * unlock the feature. The new setting comes back to the view through the autoCaptureEnabled
 * binding. While loaded, this controller also provides the interface position for charms.
 */
#include "game/campaign/screens/capture/AutoCaptureButtonViewController.h"

#include "game/campaign/AreaIndex.h"
#include "game/campaign/AreasManager.h"
#include "game/campaign/gameplay/GameplayService.h"
#include "game/campaign/gameplay/IGameplayReader.h"
#include "game/data/Economy.h"
#include "game/features/FeatureUnlockInformation.h"
#include "game/features/FeaturesUnlockService.h"
#include "game/features/IUIStateWriter.h"
#include "game/requests/IBrokerReader.h"
#include "game/shell/menu/StageName.h"
#include "game/ui/rewards/UIPointsOfInterest.h"
#include "game/ui/wallet/WalletCell.h"
#include "game/wallet/IWalletReader.h"
#include "game/wallet/ItemType.h"
#include "velmora/base/time/TimeSpan.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/platform/localization/Localizer.h"

namespace critters {

namespace {

constexpr ItemType Charm = ItemType::TamingCharm;

// Combines the charm count with the free limit and the time of the next free refill. With a last
// claim at 12:00 and a rate of 600 seconds, that time is 12:10.
WalletAmount WithRefill(std::int64_t charms, const Economy& economy, const IBrokerReader& broker) {
	return {charms, economy.GetFreeCurrencyLimit(Charm),
		broker.GetLastClaimTime(Charm) + TimeSpan::FromSeconds(economy.GetFreeCurrencyRate(Charm))};
}

} // namespace

AutoCaptureButtonViewController::AutoCaptureButtonViewController(ViewControllerContext& context)
	: ViewController(context) {}

Task<> AutoCaptureButtonViewController::OnLoadComplete(CancellationToken) {
	Enable();
	uiPointsOfInterest.AssignCurrencyUIPositionProviderOverride(Charm, SharedFrom(this));
	uiStateWriter.SetGameplayWalletCurrencyVisibility(Charm, false);
	// Fills the counter now, because the charm binding below only reports later changes.
	view->counter->Setup(Charm, nullptr, WithRefill(brokerReader.Get(Charm), economy, brokerReader));
	disposables.Add({gameplayReader.autoCaptureEnabled().BindAndInvoke(view.get(), &AutoCaptureButtonView::SetState),
		walletCache.tamingCharmsBinder().Bind(this, &AutoCaptureButtonViewController::UpdateCounter),
		view->onToggle.Bind(this, &AutoCaptureButtonViewController::ToggleAutoCapture)});
	co_return;
}

void AutoCaptureButtonViewController::OnDispose() {
	// Takes back the override from OnLoadComplete, so that charms no longer use this controller's
	// position.
	uiPointsOfInterest.ClearCurrencyUIPositionProviderOverride(Charm, this);
}

void AutoCaptureButtonViewController::UpdateCounter(std::int64_t charms) {
	view->counter->UpdateValue(WithRefill(charms, economy, brokerReader));
}

void AutoCaptureButtonViewController::ToggleAutoCapture(bool state) {
	if (featuresUnlockService.IsFeatureUnlocked(FeatureType::AutoCapture)) {
		// The setting has to change first: the tooltip describes the state held by the view, which
		// the binding updates. In the other order it would describe the old state.
		gameplayService.SetAutoCapture(state);
		return view->ToggleState();
	}
	// The player has to win the stage before the one that unlocks the feature.
	const AreaIndex unlock = featuresUnlockService.GetUnlockAreaIndexForFeature(FeatureType::AutoCapture);
	// If the feature unlocks at level 5 of an area, the hint names level 4 of the same area.
	const std::string stageToBeat = StageName(areasManager.GetAreaData(unlock).areaName, unlock.level - 1);
	view->ShowUnlockTooltip(Localizer::Localize("beat_level_to_unlock_auto_capture_tooltip", stageToBeat));
}

Vector3 AutoCaptureButtonViewController::GetButtonUIPosition() const {
	// Without a view the position is the zero vector.
	return view ? view->object().transform().worldPosition() : Vector3();
}

} // namespace critters
