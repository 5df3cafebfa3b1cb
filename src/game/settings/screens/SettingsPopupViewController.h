#pragma once

#include "game/settings/screens/SettingsPopupView.h"
#include "game/ui/popups/AnimatedPopupViewController.h"

class AudioViewController;
class IPlayerCacheReader;
class IToastFactory;
class LoadOverlayViewController;
class SettingsService;

// Wires the settings to their service: sound, music, notifications, linked accounts, deleting the account, and joining
// a tournament. Its questions close it, so what they set off holds the controller and does without the view.
class SettingsPopupViewController final : public AnimatedPopupViewController<SettingsPopupView> {
public:
	explicit SettingsPopupViewController(ViewControllerContext& context);

private:
	Task<> OnLoadComplete(CancellationToken cancellation) override;

	void SetupToggles();
	void SetMusicEnabled(bool enabled);
	void SetSoundEnabled(bool enabled);
	void OnNotificationsToggle(bool state);

	void SetupProviders();
	void RefreshProviders();
	void ConnectToProvider(Velmora::ProviderType providerType);
	void DisconnectAllProviders();
	void ShowDeleteAccountPopup();
	Task<> DeleteAccount();

	Task<> AskForTournamentCode();
	void HandleTournamentCode(const std::string& code);

	// A callback that shows a toast, also after the popup has gone.
	std::function<void()> Toast(std::string key);

	SettingsService& settingsService = Inject();
	LoadOverlayViewController& loadOverlay = Inject();
	AudioViewController& audioViewController = Inject();
	const IPlayerCacheReader& playerCache = Inject();
	IToastFactory& toastFactory = Inject();
	bool isConnecting = false;
};
