#include "game/app/CloudNotices.h"

#include "game/account/PlatformAuthenticationHandler.h"
#include "game/app/GameScope.h"
#include "game/preferences/LocalPersistenceDevice.h"
#include "game/save/DataPersistenceService.h"
#include "game/ui/popups/PopupFactory.h"
#include "game/ui/popups/options/OptionsPopupViewController.h"
#include "velmora/base/events/WhileAlive.h"
#include "velmora/engine/tasks/Waits.h"
#include "velmora/platform/localization/Localizer.h"

namespace critters {

void CloudNotices::Initialize() {
	if (LocalPersistenceDevice::playedElsewhere()) TellOfOtherGame();
	disposables.Add(dataService.gamesMet().Bind(this, &CloudNotices::TellOfOtherGame));
	if (LocalPersistenceDevice::hasLeftGuestGame()) {
		Show("account_found_title", "account_found_text", [] {
			LocalPersistenceDevice::SetHasLeftGuestGame(false);
		}).Forget();
	}
	authenticationHandler->OnAuthenticationFailCallback(WhileAlive(this, [this] { TellOfLostAccount(); }));
	TellOfNewerVersion().Forget();
}

void CloudNotices::TellOfOtherGame() {
	Show("played_elsewhere_title", "played_elsewhere_text", [] {
		LocalPersistenceDevice::SetPlayedElsewhere(false);
	}).Forget();
}

void CloudNotices::TellOfLostAccount() {
	if (!authenticationHandler->isAccountLost() || LocalPersistenceDevice::knowsOfLostAccount()) return;
	Show("cloud_copy_lost_title", "cloud_copy_lost_text", [] {
		LocalPersistenceDevice::SetKnowsOfLostAccount(true);
	}).Forget();
}

// Once in each run, until it is updated.
Task<> CloudNotices::TellOfNewerVersion() {
	co_await WaitUntil([this] { return dataService.isCloudCopyNewer(); }, disposeToken());
	co_await Show("newer_version_elsewhere_title", "newer_version_elsewhere_text", [] {});
}

Task<> CloudNotices::Show(const char* title, const char* text, std::function<void()> onClosed) {
	if (!shown.insert(title).second) co_return;
	co_await WaitUntil([this] { return popupFactory->popupStack() && GameScope::IsGameUp(); }, disposeToken());
	const auto popup = popupFactory->PushOrEnqueue<OptionsPopupViewController>(true,
		PopupFactory::DefaultPresentationArgs,
		OptionsSelectionSetup{.title = Localizer::Localize(title),
			.text = Localizer::Localize(text),
			.optionButtons = {{.title = Localizer::Localize("continue_label"), .buttonStyle = UIButtonStyle::Action}}});
	popup->onCloseTriggered().Bind(WhileAlive(this, [this, title, onClosed] {
		shown.erase(title);
		onClosed();
	}));
}

} // namespace critters
