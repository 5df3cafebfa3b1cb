#include "game/battle/screens/hud/SettingsButtonViewController.h"

#include "game/events/AccountEvents.h"
#include "game/settings/SettingsService.h"
#include "game/ui/popups/PopupFactory.h"
#include "game/ui/widgets/UiButton.h"
#include "velmora/engine/scene/Object.h"

namespace critters {

SettingsButtonViewController::SettingsButtonViewController(ViewControllerContext& context) : ViewController(context) {}

Task<> SettingsButtonViewController::OnLoadComplete(CancellationToken) {
	disposables.Add(view->button->clicked().Bind(this, [this] { popupFactory.CreateSettingsPopup(); }));
	UpdateBadge();
	disposables.Add(AccountEvents::onAccountConnectionChanged.Bind(this, &SettingsButtonViewController::UpdateBadge));
	co_return;
}

void SettingsButtonViewController::UpdateBadge() {
	const auto providers = settingsService.GetProviders();
	const auto isConnected = [this](auto provider) { return settingsService.IsConnectedToProvider(provider); };
	view->SetBadgeActive(!providers.empty() && std::ranges::none_of(providers, isConnected));
}

} // namespace critters
