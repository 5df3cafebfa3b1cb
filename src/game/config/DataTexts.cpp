#include "game/config/DataTexts.h"

#include "game/config/DataRepositoryAsset.h"
#include "game/critters/CharacterInformation.h"

namespace critters {

namespace {

void Put(std::string& text, const std::string& key, const FindText& find) {
	if (const std::string* found = find(key)) text = *found;
}

} // namespace

void Translate(DataRepositoryAsset& data, const FindText& find) {
	for (const std::shared_ptr<CharacterInformation>& species : data.characterRepository.characterInformationList) {
		if (data.renamedSpeciesIds.Contains(species->id)) continue;
		Put(species->name, "character_" + species->id + "_name", find);
	}
	for (const std::shared_ptr<StoreProductData>& product : data.storeRepository.products) {
		Put(product->offerTagText, "store_" + product->productId + "_tag", find);
	}
}

} // namespace critters
