#pragma once

#include "platform/popups/display/IPopupData.h"

namespace Velmora::Popups {

// Keeps the supply of each product in a file of its own, so that what is sold out stays so in later sessions and in
// other popups. A file is Base64 of a JSON object whose numbers are strings. Trouble with files is logged, never
// thrown.
class OffersDataSynchronizer {
public:
	// Popups and the offers module share the files, and word their log lines differently.
	enum class Side { Popups, Offers };

	// Without a folder: the app's persistent one.
	explicit OffersDataSynchronizer(
		std::shared_ptr<IPlatformLogger> logger, Side side = Side::Popups, const std::string& dataFolder = {});

	void SaveSharedOfferDataResource(const ProductData& product) const;
	std::optional<TextMap> LoadSharedOfferDataResource(const std::string& productId) const;
	// -1 when none is stored.
	std::int32_t ParseOfferSupply(const std::string& productId) const;
	// The first limited product that has run out, or null. Products without a stored supply get their own stored.
	const ProductData* FindSoldOut(const std::vector<ProductData>& products) const;

private:
	// Creates the folder when it is missing. When that fails, the warning begins with the given words.
	bool PrepareFolder(const char* warning) const;
	// Throws for an id that would lead out of the folder.
	std::string PathOf(const std::string& productId) const;
	void Warn(const char* what, const std::string& place, const std::string& reason = {}) const;

	const std::shared_ptr<IPlatformLogger> logger;
	const Side side;
	const std::string folder;
};

} // namespace Velmora::Popups
