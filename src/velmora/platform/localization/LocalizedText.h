#pragma once

#include "velmora/base/events/Disposables.h"
#include "velmora/engine/scene/Component.h"
#include "velmora/platform/localization/LocalizedString.h"
#include "velmora/platform/localization/formatting/LocalizationToken.h"

#include <optional>

namespace velmora {

// A component that shows a localized text in its object's label, and updates it when the language changes. In a
// template, one attribute is enough:
//
//     <Label key="close_label"/>
//     <Label key="level_label" tokens="5" casing="AllUpperCase"/>
//
// Until strings are loaded, the label keeps the text that the template gave it.
class LocalizedText : public Component {
public:
	// Registers the component and its attributes for use in templates.
	static void Register();

	// The setters update the label immediately.
	const std::string& key() const { return key_; }
	void SetKey(std::string key);
	TextProcessingMode textProcessingMode() const { return textProcessingMode_; }
	void SetTextProcessingMode(TextProcessingMode mode);
	const std::vector<LocalizationToken>& tokens();
	void SetTokens(std::vector<LocalizationToken> tokens);

	void UpdateTextContent();

	void List(Members& m) override;
	void OnEnabled() override;
	void OnDisabled() override { subscriptions.Dispose(); }

private:
	std::string key_;
	TextProcessingMode textProcessingMode_ = TextProcessingMode::None;
	std::vector<std::string> templateTokens;
	std::optional<std::vector<LocalizationToken>> runtimeTokens;
	Disposables subscriptions;
};

} // namespace velmora
