#pragma once

#include "game/campaign/screens/capture/AutoCaptureButtonView.h"
#include "game/ui/controllers/ViewController.h"
#include "game/ui/rewards/UIPositionProviders.h"

namespace critters {

class AreasManager;
class Economy;
class FeaturesUnlockService;
class GameplayService;
class IBrokerReader;
class IGameplayReader;
class IUIStateWriter;
class IWalletReader;
class UIPointsOfInterest;

// Switches automatic captures on and off once the feature is unlocked. The button replaces the wallet's cell for taming
// charms: it shows their number, and charms from rewards fly to it.
class AutoCaptureButtonViewController final : public ViewController<AutoCaptureButtonView>,
											  public ICurrencyUIPositionProvider,
											  public IButtonUIPositionProvider {
public:
	explicit AutoCaptureButtonViewController(ViewControllerContext& context);

	Vector3 CurrencyUIPosition() const override { return GetButtonUIPosition(); }
	Vector3 GetButtonUIPosition() const override;

private:
	Task<> OnLoadComplete(CancellationToken cancellation) override;
	void OnDispose() override;
	void UpdateCounter(std::int64_t charms);
	void ToggleAutoCapture(bool state);

	const Economy& economy = Inject();
	GameplayService& gameplayService = Inject();
	IGameplayReader& gameplayReader = Inject();
	IBrokerReader& brokerReader = Inject();
	IWalletReader& walletCache = Inject();
	IUIStateWriter& uiStateWriter = Inject();
	UIPointsOfInterest& uiPointsOfInterest = Inject();
	const AreasManager& areasManager = Inject();
	FeaturesUnlockService& featuresUnlockService = Inject();
};

} // namespace critters
