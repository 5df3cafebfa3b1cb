#pragma once

#include <string>

namespace Content {

class Stamps;

// Merges the texts of all features, `en.json` and `pt-BR.json` in each folder, into one file for each language. Every
// key stands in one feature only and in all languages.
void BuildTexts(const std::string& sourceFolder, Stamps& stamps);

} // namespace Content
