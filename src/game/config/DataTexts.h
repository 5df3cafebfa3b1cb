#pragma once

#include <functional>
#include <string>
#include <string_view>

struct DataRepositoryAsset;

// Most texts of the data are keys. Two kinds are shown as they stand: the names of species and the tags of offers.
// They ship in English; Translate puts the chosen language in their place, once it is known.

// Null for a key without a text.
using FindText = std::function<const std::string*(std::string_view key)>;

void Translate(DataRepositoryAsset& data, const FindText& find);
