#include "velmora/platform/localization/LocalizedText.h"

#include "velmora/engine/scene/ComponentTypes.h"
#include "velmora/platform/localization/Localization.h"
#include "velmora/platform/localization/LocalizationArguments.h"
#include "velmora/platform/localization/Localizer.h"

namespace velmora {

void LocalizedText::Register() {
	ComponentTypes::Add<LocalizedText>("LocalizedText");
	ComponentTypes::AddCompanion<LocalizedText>("Label");
}

void LocalizedText::List(Members& m) { m("key", key_)("casing", textProcessingMode_)("tokens", templateTokens); }

void LocalizedText::OnEnabled() {
	subscriptions.Add({Localization::stringsLoaded().Bind(this, &LocalizedText::UpdateTextContent),
		Localization::languageChanged().Bind(this, &LocalizedText::UpdateTextContent)});
	UpdateTextContent();
}

void LocalizedText::SetKey(std::string key) {
	key_ = std::move(key);
	UpdateTextContent();
}

void LocalizedText::SetTextProcessingMode(TextProcessingMode mode) {
	textProcessingMode_ = mode;
	UpdateTextContent();
}

const std::vector<LocalizationToken>& LocalizedText::tokens() {
	if (!runtimeTokens) runtimeTokens.emplace(templateTokens.begin(), templateTokens.end());
	return *runtimeTokens;
}

void LocalizedText::SetTokens(std::vector<LocalizationToken> tokens) {
	runtimeTokens = std::move(tokens);
	UpdateTextContent();
}

void LocalizedText::UpdateTextContent() {
	if (!exists() || !Localization::HasStrings()) return;
	const LocalizedString localized = Localizer::Localize(LocalizationArguments(key_, tokens()));
	Localizer::ApplyLocalization(object(), localized.ToProcessingMode(textProcessingMode_));
}

} // namespace velmora
