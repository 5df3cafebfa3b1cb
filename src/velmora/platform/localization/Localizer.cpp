#include "velmora/platform/localization/Localizer.h"

#include "velmora/base/Exception.h"
#include "velmora/base/text/Text.h"
#include "velmora/engine/Log.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/text/Label.h"
#include "velmora/platform/localization/Localization.h"
#include "velmora/platform/localization/LocalizationArguments.h"
#include "velmora/platform/localization/formatting/ITokenFormatter.h"
#include "velmora/platform/localization/formatting/LocalizationSupport.h"
#include "velmora/platform/localization/languages/DataHolder.h"
#include "velmora/platform/localization/languages/LocalizationData.h"

namespace velmora {

using namespace LocalizationInternal;

namespace {

using Kind = FormattedLocalizedString::EFormattedFor;

void LogError(const std::string& message, const Object* about = nullptr) {
	Log::Error("[Velmora.Localization.Localizer] " + message, about);
}

LanguagesContainer::RawValue Find(std::string_view key) {
	return DataHolder::Current().languagesContainer.TryGetRawValue(Localization::GetSelectedLanguageId(), key);
}

// Missing texts are not reported before the strings are loaded.
LanguagesContainer::RawValue FindExpected(std::string_view key) {
	if (IsBlank(key)) return {};
	const LanguagesContainer::RawValue found = Find(key);
	if (!found.text && Localization::HasStrings())
		LogError(velmora::Format("The key \"{0}\" has no text in {1}.", key, Localization::GetSelectedLanguageId()));
	return found;
}

std::string TextOf(std::string_view key, std::span<const FormatValue> tokens) {
	const std::string& languageId = Localization::GetSelectedLanguageId();
	const ITokenFormatter& formatter = Localization::tokenFormatter();
	if (const auto [text, textLanguageId] = FindExpected(key); text) {
		try {
			return LocalizationSupport::RemoveUnnecessaryHtmlQuotes(
				formatter.FormatTokens(key, languageId, textLanguageId, *text, tokens));
		} catch (const FormatException& error) {
			LogError("Format exception: " + error.message());
		}
	}
	return formatter.FormatMissingText(key, languageId, tokens);
}

Label* LabelOf(const Localizer::Target& target) { return target.object ? target.object->Find<Label>() : target.label; }

Kind KindOf(const Label& label) {
	if (!label.object().transform().rectangle()) return Kind::TextMesh;
	return label.hasTags() ? Kind::RichText : Kind::Text;
}

bool IsSupportEnabled() { return LocalizationData::Current().languageSpecificSupportEnabled; }

// Such labels get their text in visual order. Wrapping would then put the beginning of a sentence on the last line.
bool WrapsWrongly(const Label& label, LanguageEnum language) {
	return KindOf(label) == Kind::Text && label.wraps() && LocalizationSupport::IsRightToLeft(language);
}

// Logs the reason if not.
bool CanApply(const Localizer::Target& target, const Label* label, Kind formattedFor) {
	if (target.isObject && !target.object)
		LogError("Nothing can be applied to a missing object.");
	else if (target.isObject && formattedFor == Kind::None)
		LogError("The Localizer does not know how to Apply the text.", target.object);
	else if (!label)
		LogError("The supplied component is null.", target.object);
	else if (KindOf(*label) != formattedFor)
		LogError("The text was formatted for another type of component.", &label->object());
	else
		return true;
	return false;
}

} // namespace

LocalizedString Localizer::Localize(std::string_view key, std::initializer_list<FormatValue> tokens) {
	return LocalizedString(TextOf(key, tokens));
}

LocalizedString Localizer::Localize(const LocalizationArguments& localizationArguments) {
	std::vector<FormatValue> tokens;
	for (const LocalizationToken& token : localizationArguments.tokens()) tokens.push_back(token.view());
	return LocalizedString(TextOf(localizationArguments.key(), tokens));
}

LocalizedString Localizer::LocalizeRaw(std::string_view key) {
	const std::string* text = FindExpected(key).text;
	return LocalizedString(text ? *text : std::string(key));
}

const std::string* Localizer::FindRawText(std::string_view key) { return Find(key).text; }

FormattedLocalizedString Localizer::Format(Target target, const LocalizedString& localized) {
	const Label* label = LabelOf(target);
	if (!label) {
		if (target.object)
			LogError("The object has no label of any kind (rich text, plain text or world text).", target.object);
		else if (target.isObject)
			LogError("A text cannot be formatted for a missing object: its kind of label is not known.");
		return {localized, Kind::None};
	}
	const Kind kind = KindOf(*label);
	const LanguageEnum language = localized.language();
	if (!LocalizationSupport::NeedsSupport(language) || !IsSupportEnabled()) return {localized, kind};
	if (WrapsWrongly(*label, language)) {
		LogError("This component does not support RTL word-wrap, the text will not be correctly word-wrapped: " +
				label->object().name(),
			&label->object());
	}
	const bool forRTL = kind == Kind::RichText && LocalizationSupport::IsRightToLeft(language);
	return {{LocalizationSupport::ApplyLanguageSupport(localized, language, forRTL), language}, kind};
}

void Localizer::ApplyLocalization(Target target, const LocalizationArguments& localizationArguments) {
	ApplyLocalization(target, Localize(localizationArguments));
}

void Localizer::ApplyLocalization(Target target, const LocalizedString& localized) {
	ApplyLocalization(target, Format(target, localized));
}

void Localizer::ApplyLocalization(Target target, const FormattedLocalizedString& formatted) {
	Label* label = LabelOf(target);
	if (!CanApply(target, label, formatted.formattedFor())) return;
	if (IsSupportEnabled()) {
		if (formatted.formattedFor() == Kind::RichText)
			label->SetRightToLeft(LocalizationSupport::IsRightToLeft(formatted.language()));
		if (WrapsWrongly(*label, formatted.language())) {
			LogError("The Text component does not support RTL word-wrap, the text will not be correctly word-wrapped.",
				&label->object());
		}
	}
	label->SetText(formatted.text());
}

} // namespace velmora
