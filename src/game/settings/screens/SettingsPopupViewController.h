#pragma once

#include "game/settings/screens/SettingsPopupView.h"
#include "game/ui/popups/AnimatedPopupViewController.h"

namespace critters {

class AudioViewController;
class IPlayerCacheReader;
class IToastFactory;
class LoadOverlayViewController;
class SettingsService;

// Runs the settings popup: sound, music, notifications, linked accounts, deleting the account, and joining a
// tournament. Its confirmation popups close it, so their callbacks keep the controller alive and do not use the view.
class SettingsPopupViewController final : public AnimatedPopupViewController<SettingsPopupView> {
public:
	NAMED(SettingsPopupViewController);
	explicit SettingsPopupViewController(ViewControllerContext& context);

private:
	Task<> OnLoadComplete(CancellationToken cancellation) override;

	void SetupToggles();
	void SetMusicEnabled(bool enabled);
	void SetSoundEnabled(bool enabled);
	void OnNotificationsToggle(bool state);

	void SetupProviders();
	void RefreshProviders();
	void ConnectToProvider(ProviderType providerType);
	void DisconnectAllProviders();
	void ShowDeleteAccountPopup();
	Task<> DeleteAccount();

	Task<> AskForTournamentCode();
	void HandleTournamentCode(const std::string& code);

	// Creates a callback that shows a toast, even after the popup has closed.
	std::function<void()> Toast(std::string key);

	SettingsService& settingsService = Inject();
	LoadOverlayViewController& loadOverlay = Inject();
	AudioViewController& audioViewController = Inject();
	const IPlayerCacheReader& playerCache = Inject();
	IToastFactory& toastFactory = Inject();
	bool isConnecting = false;
};

} // namespace critters
