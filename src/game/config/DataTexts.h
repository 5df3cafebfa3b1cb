#pragma once

#include <functional>
#include <string>
#include <string_view>

struct ConversationDictionary;
struct DataRepositoryAsset;

// Most texts of the data are keys. Three kinds are shown as they stand: the names of species, the tags of offers and
// what enemies say. They ship in English; these functions put the chosen language in their place, once it is known.

// Null for a key without a text.
using FindText = std::function<const std::string*(std::string_view key)>;

void Translate(DataRepositoryAsset& data, const FindText& find);
void Translate(ConversationDictionary& conversations, const FindText& find);
