#include "game/settings/screens/SettingsPopupViewController.h"

#include "game/account/NetworkConnection.h"
#include "game/events/GameRestartEvent.h"
#include "game/logging/AppLogger.h"
#include "game/player/IPlayerCacheReader.h"
#include "game/preferences/LocalPersistenceDevice.h"
#include "game/rules/Defines.h"
#include "game/rules/IToastFactory.h"
#include "game/settings/SettingsService.h"
#include "game/shell/LoadOverlayViewController.h"
#include "game/shell/audio/AudioViewController.h"
#include "game/ui/popups/PopupFactory.h"
#include "game/ui/popups/options/OptionsSelectionSetup.h"
#include "game/ui/widgets/TextPrompt.h"
#include "velmora/base/ScopeExit.h"
#include "velmora/base/events/WhileAlive.h"
#include "velmora/base/text/Text.h"
#include "velmora/engine/device/Preferences.h"
#include "velmora/platform/localization/Localizer.h"

#include <algorithm>

namespace critters {

namespace {

// The timeouts of the load overlay, in seconds. It disappears even when there is no answer.
constexpr double LinkTimeout = 5;
constexpr double DeletionTimeout = 10;

// The game restarts, reads the code, and starts a new save on the tournament's server with the tournament's balance.
void EnterTournament() {
	LocalPersistenceDevice::SetTournamentCode(Defines::TournamentCode());
	Preferences::Current().SetText(Defines::CalibrationOverridePreference, Defines::TournamentCalibration);
	Preferences::Current().TrySave();
	GameRestartEvent::Trigger(RestartReason::Tournament);
}

} // namespace

SettingsPopupViewController::SettingsPopupViewController(ViewControllerContext& context)
	: AnimatedPopupViewController(context) {}

Task<> SettingsPopupViewController::OnLoadComplete(CancellationToken) {
	using Self = SettingsPopupViewController;
	disposables.Add({view->closeButton->clicked().Bind(this, &Self::Close),
		view->disconnectButton->clicked().Bind(this, &Self::DisconnectAllProviders),
		view->deleteAccountButton->clicked().Bind(this, &Self::ShowDeleteAccountPopup),
		view->tournamentButton->clicked().Bind(this, [this] { AskForTournamentCode().Forget(); })});
	view->tournamentButton->SetActive(!IsBlank(Defines::TournamentCode()));
	SetupToggles();
	SetupProviders();
	co_return;
}

void SettingsPopupViewController::SetupToggles() {
	using Self = SettingsPopupViewController;
	const bool isWanted = settingsService.GetNotificationsPreference() != NotificationPreference::Denied;
	const bool isPermitted = settingsService.GetNotificationAuthorizationStatus() == AuthorizationStatus::Authorized;
	view->musicToggle->SetOnSilently(settingsService.GetMusicEnabled());
	view->soundToggle->SetOnSilently(settingsService.GetSoundEnabled());
	view->notificationsToggle->SetOnSilently(isWanted && isPermitted);
	disposables.Add({view->musicToggle->changed().Bind(this, &Self::SetMusicEnabled),
		view->soundToggle->changed().Bind(this, &Self::SetSoundEnabled),
		view->notificationsToggle->changed().Bind(this, &Self::OnNotificationsToggle)});
}

void SettingsPopupViewController::SetMusicEnabled(bool enabled) {
	settingsService.SetMusicEnabled(enabled, [this, enabled] { audioViewController.SetMusicEnabled(enabled); });
}

void SettingsPopupViewController::SetSoundEnabled(bool enabled) {
	settingsService.SetSoundEnabled(enabled, [this, enabled] { audioViewController.SetSoundEnabled(enabled); });
}

void SettingsPopupViewController::OnNotificationsToggle(bool state) {
	const auto showState = [toggle = view->notificationsToggle](bool isOn) {
		if (toggle) toggle->SetOnSilently(isOn);
	};
	const auto onError = [showState, toast = Toast("notifications_enable_failed_label")] {
		toast();
		showState(false);
	};
	settingsService.SetNotificationsState(state, onError, showState);
}

void SettingsPopupViewController::SetupProviders() {
	for (const Ref<ProviderButton>& button : view->providerButtons) {
		button->Setup(false);
		button->onClick = WhileAlive(this, [this, type = button->providerType] { ConnectToProvider(type); });
	}
	RefreshProviders();
}

// An account can be linked to one provider only. Once it is, the others are hidden.
void SettingsPopupViewController::RefreshProviders() {
	if (!view) return;
	const std::vector<ProviderType> offered = settingsService.GetProviders();
	const auto isLinked = [this](ProviderType type) { return settingsService.IsConnectedToProvider(type); };
	const bool isAnyLinked = std::ranges::any_of(offered, isLinked);
	for (const Ref<ProviderButton>& button : view->providerButtons) {
		const ProviderType type = button->providerType;
		button->object().SetActive(std::ranges::count(offered, type) > 0 && (!isAnyLinked || isLinked(type)));
		button->SetState(isLinked(type));
	}
	view->disconnectButton->SetActive(isAnyLinked);
}

void SettingsPopupViewController::ConnectToProvider(ProviderType providerType) {
	if (isConnecting || settingsService.IsConnectedToProvider(providerType)) return;
	isConnecting = true;
	const Token loadingView = loadOverlay.AddOperation(TimeSpan::FromSeconds(LinkTimeout));
	settingsService.ConnectToProvider(providerType,
		{.onError = Toast("account_connect_failed_try_again_label"),
			.onAccountAlreadyLinked = Toast("account_already_linked_label"),
			.onNoConnection = Toast("account_connect_failed_label"),
			.onSuccess = {},
			.onAccountLinked = WhileAlive(this, [this] { RefreshProviders(); }),
			.onFinally = [self = SharedFrom(this), loadingView] {
				loadingView->Dispose();
				self->isConnecting = false;
			}});
}

void SettingsPopupViewController::DisconnectAllProviders() {
	const Token operation = loadOverlay.AddOperation(TimeSpan::FromSeconds(LinkTimeout));
	settingsService.DisconnectAllProviders(
		Toast("account_disconnect_failed_label"), [operation] { operation->Dispose(); });
}

void SettingsPopupViewController::ShowDeleteAccountPopup() {
	popupFactory.CreateOptionsPopup(
		{.title = Localizer::Localize("account_delete_popup_title"),
			.text = Localizer::Localize("account_delete_confirmation_text"),
			.optionButtons = {{.title = Localizer::Localize("cancel_label"), .buttonStyle = UIButtonStyle::Neutral},
				{.title = Localizer::Localize("delete_label"),
					.buttonStyle = UIButtonStyle::Sell,
					.onAccept = [self = SharedFrom(this)] { self->DeleteAccount().Forget(); }}}},
		PopupShowBehavior::CloseAll);
}

Task<> SettingsPopupViewController::DeleteAccount() {
	const Token operation = loadOverlay.AddOperation(TimeSpan::FromSeconds(DeletionTimeout));
	const ScopeExit lift([&operation] { operation->Dispose(); });
	try {
		co_await settingsService.DeleteAccount();
	} catch (const std::exception&) {
		const bool isOffline = !NetworkConnection::isConnected();
		if (!isOffline) AppLogger::Exception(std::current_exception());
		toastFactory.ShowToast(isOffline ? "no_network_toast" : "account_delete_failed_label", ToastLayer::Popup);
	}
}

Task<> SettingsPopupViewController::AskForTournamentCode() {
	const auto typed = co_await PromptForText(Localizer::Localize("tournament_code_label"), disposeToken());
	if (!typed) co_return;
	AppLogger::Debug("A tournament code was entered");
	HandleTournamentCode(Replace(ToLower(Trim(*typed)), " ", ""));
}

void SettingsPopupViewController::HandleTournamentCode(const std::string& code) {
	if (playerCache.inTournament()) return;
	if (code != Defines::TournamentCode())
		return toastFactory.ShowToast("tournament_code_invalid_label", ToastLayer::Popup);
	popupFactory.CreateOptionsPopup(
		{.title = Localizer::Localize("tournament_warning_title"),
			.text = Localizer::Localize("tournament_warning_text"),
			.optionButtons = {{.title = Localizer::Localize("continue_label"),
								  .buttonStyle = UIButtonStyle::Action,
								  .onAccept = EnterTournament},
				{.title = Localizer::Localize("cancel_label"), .buttonStyle = UIButtonStyle::Sell}}},
		PopupShowBehavior::CloseAll);
}

std::function<void()> SettingsPopupViewController::Toast(std::string key) {
	return [self = SharedFrom(this), key = std::move(key)] { self->toastFactory.ShowToast(key, ToastLayer::Popup); };
}

} // namespace critters
