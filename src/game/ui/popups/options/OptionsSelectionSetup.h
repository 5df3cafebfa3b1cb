#pragma once

#include "engine/math/Color.h"
#include "engine/scene/Object.h"
#include "game/rules/UIButtonIcon.h"
#include "game/rules/UIButtonStyle.h"
#include "game/wallet/PopupCurrencies.h"
#include "platform/localization/LocalizedString.h"

// Undefined counts as Top.
ENUM(AttachmentSlot, Undefined, Top, Bottom);

// One answer of the options popup. Every function may be left out.
struct OptionButton {
	Velmora::LocalizedString title = {};
	UIButtonStyle buttonStyle{};
	// A price after the title.
	UIButtonIcon amountIcon{};
	Color amountColor = Color::Clear;
	bool withAmount = false;
	std::int64_t amount = 0;
	// Asked first. It may check that the player can pay, or pay at once and say whether that worked.
	std::function<bool()> validation = {};
	std::function<void()> onAccept = {};
	std::function<void()> onValidationFail = {};
	std::function<void()> onValidationSuccess = {};
	bool closePopupOnAccept = true;
	bool closePopupOnValidationFail = false;
	bool canRememeber = false;
};

// What a feature asks the player in the options popup. As a rule the refusing button comes first.
struct OptionsSelectionSetup {
	std::optional<Velmora::LocalizedString> title = {};
	std::optional<Velmora::LocalizedString> text = {};
	AttachmentSlot slot{};
	Ref<Object> attachment = {}; // made by the caller; it belongs to the popup from then on
	std::vector<OptionButton> optionButtons = {};
	std::function<void()> closeCallback = {}; // when the popup is dismissed, in whatever way
	std::string actionRemembranceKey = {};    // with one, the player may ask not to be asked again
	PopupCurrencies::Set currenciesToDisplay = {};
};
