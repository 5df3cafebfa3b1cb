#pragma once

#include "game/ui/popups/BaseAnimatedPopupView.h"
#include "game/ui/widgets/ProviderButton.h"
#include "game/ui/widgets/UiButton.h"
#include "velmora/engine/ui/Toggle.h"

namespace critters {

// The settings popup: three toggles, and the buttons for the account.
class SettingsPopupView final : public BaseAnimatedPopupView {
public:
	Ref<Toggle> soundToggle;
	Ref<Toggle> musicToggle;
	Ref<Toggle> notificationsToggle;
	std::vector<Ref<ProviderButton>> providerButtons;
	Ref<UiButton> closeButton;
	Ref<UiButton> disconnectButton;
	Ref<UiButton> deleteAccountButton;
	Ref<UiButton> tournamentButton;

	void List(Members& m) override {
		BaseAnimatedPopupView::List(m);
		m("soundToggle", soundToggle)("musicToggle", musicToggle)("notificationsToggle", notificationsToggle);
		m("providerButtons", providerButtons)("closeButton", closeButton)("disconnectButton", disconnectButton);
		m("deleteAccountButton", deleteAccountButton)("tournamentButton", tournamentButton);
	}
};

} // namespace critters
