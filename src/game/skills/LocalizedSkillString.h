#pragma once

#include <string>

class Members;

// A text that the data carries itself, in both languages of the game.
struct LocalizedSkillString {
	std::string ptBr;
	std::string enUs;

	// In the game's language: Brazilian Portuguese for exactly "pt-BR", else English.
	const std::string& ToText() const;

	void List(Members& m);
};
