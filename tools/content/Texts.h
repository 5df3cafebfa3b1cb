#pragma once

#include <map>
#include <string>
#include <string_view>

namespace Content {

class Stamps;

// Merges the texts of all features, `en.json` and `pt-BR.json` in each folder, into one file per language. Throws
// unless every key is defined in exactly one feature and in all languages.
void BuildTexts(const std::string& sourceFolder, Stamps& stamps);

// Whether a file holds texts, by its name.
bool IsTextFile(std::string_view path);

// The merged texts of a language ("en"), including the generated ones.
std::map<std::string, std::string> TextsIn(std::string_view language, const std::string& sourceFolder);

} // namespace Content
