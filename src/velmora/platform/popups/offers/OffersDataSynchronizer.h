#pragma once

#include "velmora/platform/popups/display/IPopupData.h"

namespace velmora::Popups {

// Stores the remaining supply of each product, so that sold-out products stay unavailable in later sessions and other
// popups. Each product has a file with a Base64-encoded JSON object whose numbers are strings. Failures are logged,
// never thrown.
class OffersDataSynchronizer {
public:
	// Only affects the wording of log messages. The files are shared.
	enum class Side { Popups, Offers };

	// By default in the app's data folder.
	explicit OffersDataSynchronizer(
		std::shared_ptr<IPlatformLogger> logger, Side side = Side::Popups, const std::string& dataFolder = {});

	void SaveSharedOfferDataResource(const ProductData& product) const;
	std::optional<TextMap> LoadSharedOfferDataResource(const std::string& productId) const;
	// Returns -1 when no supply is stored.
	std::int32_t ParseOfferSupply(const std::string& productId) const;
	// Returns the first product that is sold out, or null. Stores the initial supply of products that have none stored.
	const ProductData* FindSoldOut(const std::vector<ProductData>& products) const;

private:
	// Creates the folder if needed. If that fails, logs a warning that starts with this text.
	bool PrepareFolder(const char* warning) const;
	// Throws when the id would lead out of the folder.
	std::string PathOf(const std::string& productId) const;
	void Warn(const char* what, const std::string& source, const std::string& reason = {}) const;

	const std::shared_ptr<IPlatformLogger> logger;
	const Side side;
	const std::string folder;
};

} // namespace velmora::Popups
