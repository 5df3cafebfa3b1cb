#pragma once

#include "velmora/base/text/Format.h"
#include "velmora/platform/localization/formatting/FormattedLocalizedString.h"

#include <span>

namespace velmora {

class Label;
class LocalizationArguments;
class Object;

template<class T>
class Ref;

// Translates text keys into the selected language, and sets the texts of labels:
//
//     const std::string title = Localizer::Localize("level_label", level).ToUpper();
//     Localizer::ApplyLocalization(view.title, "level_label", level);
//
// If a key has no text or the number of tokens does not match, an error is logged and the key is shown. Plurals and
// genders need separate keys. For labels with a fixed text, use LocalizedText instead. Main thread only.
class Localizer {
public:
	// The label to change, or an object that has one. May be null.
	struct Target {
		Target(Label* label) : label(label) {}
		Target(Label& label) : label(&label) {}
		Target(Object* object) : object(object), isObject(true) {}
		Target(Object& object) : Target(&object) {}
		template<class T>
		Target(const Ref<T>& target) : Target(target.get()) {}

		Label* label = nullptr;
		Object* object = nullptr;
		bool isObject = false;
	};

	template<class... Tokens>
	static LocalizedString Localize(std::string_view key, const Tokens&... tokens) {
		return Localize(key, std::initializer_list<FormatValue>{FormatValue(tokens)...});
	}
	static LocalizedString Localize(std::string_view key, std::initializer_list<FormatValue> tokens);
	static LocalizedString Localize(const LocalizationArguments& localizationArguments);
	// The text without its placeholders being replaced.
	static LocalizedString LocalizeRaw(std::string_view key);
	// Like LocalizeRaw, but returns null and logs nothing when the key has no text.
	static const std::string* FindRawText(std::string_view key);

	// Prepares right-to-left text for this type of label. Other texts are returned unchanged.
	static FormattedLocalizedString Format(Target target, const LocalizedString& localized);

	// Logs an error if the label is missing.
	template<class... Tokens>
	static void ApplyLocalization(Target target, std::string_view key, const Tokens&... tokens) {
		ApplyLocalization(target, Localize(key, tokens...));
	}
	static void ApplyLocalization(Target target, const LocalizationArguments& localizationArguments);
	static void ApplyLocalization(Target target, const LocalizedString& localized);
	static void ApplyLocalization(Target target, const FormattedLocalizedString& formatted);
};

} // namespace velmora
