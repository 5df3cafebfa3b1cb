#pragma once

#include <map>
#include <string>

namespace Content {

class Stamps;

// Merges the texts of all features, `en.json` and `pt-BR.json` in each folder, into one file for each language. Every
// key stands in one feature only and in all languages.
void BuildTexts(const std::string& sourceFolder, Stamps& stamps);

// The texts of a language ("en") as the game will have them.
std::map<std::string, std::string> TextsIn(std::string_view language, const std::string& sourceFolder);

} // namespace Content
