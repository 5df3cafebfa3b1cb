#pragma once

#include <string>

namespace velmora {
class Members;
}

namespace critters {

// A text in the game's data with translations for both languages.
struct LocalizedSkillString {
	std::string ptBr;
	std::string enUs;

	// Brazilian Portuguese if the language is exactly "pt-BR", otherwise English.
	const std::string& ToText() const;

	void List(Members& m);
};

} // namespace critters
