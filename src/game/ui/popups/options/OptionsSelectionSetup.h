#pragma once

#include "game/rules/UIButtonIcon.h"
#include "game/rules/UIButtonStyle.h"
#include "game/wallet/PopupCurrencies.h"
#include "velmora/engine/math/Color.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/platform/localization/LocalizedString.h"

namespace critters {

// Where the attachment is placed. Undefined means Top.
ENUM(AttachmentSlot, Undefined, Top, Bottom);

// One answer of the options popup. All functions are optional.
struct OptionButton {
	LocalizedString title = {};
	UIButtonStyle buttonStyle{};
	// An optional price, shown behind the title.
	UIButtonIcon amountIcon{};
	Color amountColor = Color::Clear;
	bool withAmount = false;
	std::int64_t amount = 0;
	// Runs first and decides whether the answer is accepted. May check that the player can pay, or make the payment.
	std::function<bool()> validation = {};
	std::function<void()> onAccept = {};
	std::function<void()> onValidationFail = {};
	std::function<void()> onValidationSuccess = {};
	bool closePopupOnAccept = true;
	bool closePopupOnValidationFail = false;
	bool canRememeber = false;
};

// The description of a question for the options popup. By convention the declining button comes first.
struct OptionsSelectionSetup {
	std::optional<LocalizedString> title = {};
	std::optional<LocalizedString> text = {};
	AttachmentSlot slot{};
	Ref<Object> attachment = {}; // created by the caller, then owned by the popup
	std::vector<OptionButton> optionButtons = {};
	std::function<void()> closeCallback = {}; // runs whenever the popup is dismissed
	std::string actionRemembranceKey = {};    // if set, the player can choose not to be asked again
	PopupCurrencies::Set currenciesToDisplay = {};
};

} // namespace critters
