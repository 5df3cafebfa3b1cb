/*
 * Asks for an e-mail address and ends in one of two actions. Setup binds both buttons, and either
 * one has the popup destroyed before it runs its action.
 */
#include "platform/account/providers/DummyProviderLoginPopup.h"

#include "engine/scene/ComponentTypes.h"
#include "platform/account/providers/LoginProviderSettings.h"

namespace velmora {

void RegisterAccountComponents() { ComponentTypes::Add<DummyProviderLoginPopup>("DummyProviderLoginPopup"); }

void DummyProviderLoginPopup::List(Members& m) {
	m("title", title)("email", email)("cancel", cancel)("confirm", confirm);
}

void DummyProviderLoginPopup::Setup(const std::string& providerName,
	std::function<void(const std::string& token, const std::string& email)> confirmAction,
	std::function<void()> cancelAction) {
	title->SetText("Login into " + providerName);
	cancel->clicked().Bind(this, [this, cancelAction = std::move(cancelAction)] {
		object().Destroy();
		cancelAction();
	});
	confirm->clicked().Bind(this, [this, confirmAction = std::move(confirmAction)] {
		// Copied before the popup is destroyed, because the input field cannot be relied on
		// afterwards.
		const std::string address = email->text();
		object().Destroy();
		confirmAction(LoginProviderSettings::Current().dummyToken, address);
	});
}

} // namespace velmora
