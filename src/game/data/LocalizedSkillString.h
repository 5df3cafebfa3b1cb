#pragma once

#include <string>
#include <string_view>

class Members;

// A text that the data carries itself, in both languages of the game.
struct LocalizedSkillString {
	std::string ptBr;
	std::string enUs;

	// In the language of this id: Brazilian Portuguese for exactly "pt-BR", else English.
	const std::string& In(std::string_view languageId) const { return languageId == "pt-BR" ? ptBr : enUs; }

	void List(Members& m);
};
