#pragma once

#include "base/text/Format.h"
#include "platform/localization/formatting/FormattedLocalizedString.h"

#include <span>

class Label;
class Object;
template<class T>
class Ref;

namespace Velmora {

class LocalizationArguments;

// Turns a key into the text that the player sees, in the selected language, and puts it into a label:
//
//     const std::string title = Localizer::Localize("level_label", level).ToUpper();
//     Localizer::ApplyLocalization(view.title, "level_label", level);
//
// A key without a text, or with too few tokens, is logged as an error and shown as it is. Plurals and genders are keys
// of their own. A label whose text never changes needs no code: see LocalizedText.h. Main thread only.
class Localizer {
public:
	// Where a text goes: a label, or the object that has one. It may be missing.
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
	// The stored text with its placeholders left in.
	static LocalizedString LocalizeRaw(std::string_view key);
	// The same for a key that need not have a text: null then, and nothing is logged.
	static const std::string* FindRawText(std::string_view key);

	// Prepares a right-to-left text for this kind of label; other texts stay as they are.
	static FormattedLocalizedString Format(Target target, const LocalizedString& localized);

	// A missing label is logged as an error, and nothing changes.
	template<class... Tokens>
	static void ApplyLocalization(Target target, std::string_view key, const Tokens&... tokens) {
		ApplyLocalization(target, Localize(key, tokens...));
	}
	static void ApplyLocalization(Target target, const LocalizationArguments& localizationArguments);
	static void ApplyLocalization(Target target, const LocalizedString& localized);
	static void ApplyLocalization(Target target, const FormattedLocalizedString& formatted);
};

} // namespace Velmora
