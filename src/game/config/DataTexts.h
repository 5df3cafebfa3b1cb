#pragma once

#include <functional>
#include <string>
#include <string_view>

namespace critters {

struct DataRepositoryAsset;

// Most texts in the data are localization keys. Species names and offer tags are plain English texts; Translate
// replaces them when the language is known.

// Returns null if there is no text for the key.
using FindText = std::function<const std::string*(std::string_view key)>;

void Translate(DataRepositoryAsset& data, const FindText& find);

} // namespace critters
