#include "game/app/CloudNotices.h"

#include "game/account/PlatformAuthenticationHandler.h"
#include "game/app/GameScope.h"
#include "game/preferences/LocalPersistenceDevice.h"
#include "game/ui/popups/PopupFactory.h"
#include "game/ui/popups/options/OptionsPopupViewController.h"
#include "velmora/base/events/WhileAlive.h"
#include "velmora/engine/tasks/Waits.h"
#include "velmora/platform/localization/Localizer.h"

namespace critters {

void CloudNotices::Initialize() {
	if (LocalPersistenceDevice::playedElsewhere()) {
		Show("played_elsewhere_title", "played_elsewhere_text", [] {
			LocalPersistenceDevice::SetPlayedElsewhere(false);
		}).Forget();
	}
	authenticationHandler->OnAuthenticationFailCallback(WhileAlive(this, [this] { TellOfLostAccount(); }));
}

void CloudNotices::TellOfLostAccount() {
	if (!authenticationHandler->isAccountLost() || LocalPersistenceDevice::knowsOfLostAccount()) return;
	if (std::exchange(isTellingOfLostAccount, true)) return; // each later attempt to sign in fails too
	Show("cloud_copy_lost_title", "cloud_copy_lost_text", [] {
		LocalPersistenceDevice::SetKnowsOfLostAccount(true);
	}).Forget();
}

Task<> CloudNotices::Show(const char* title, const char* text, std::function<void()> onShown) {
	co_await WaitUntil([this] { return popupFactory->popupStack() && GameScope::IsGameUp(); }, disposeToken());
	popupFactory->PushOrEnqueue<OptionsPopupViewController>(true, PopupFactory::DefaultPresentationArgs,
		OptionsSelectionSetup{.title = Localizer::Localize(title),
			.text = Localizer::Localize(text),
			.optionButtons = {{.title = Localizer::Localize("continue_label"), .buttonStyle = UIButtonStyle::Action}}});
	onShown();
}

} // namespace critters
