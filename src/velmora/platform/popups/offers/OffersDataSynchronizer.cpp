#include "velmora/platform/popups/offers/OffersDataSynchronizer.h"

#include "velmora/base/bytes/Hash.h"
#include "velmora/base/json/Json.h"
#include "velmora/engine/Log.h"
#include "velmora/engine/device/Files.h"
#include "velmora/platform/core/logging/IPlatformLogger.h"

namespace velmora::Popups {

OffersDataSynchronizer::OffersDataSynchronizer(
	std::shared_ptr<IPlatformLogger> logger, Side side, const std::string& dataFolder)
	: logger(std::move(logger)),
	  side(side),
	  folder(Files::Join(dataFolder.empty() ? Folders::Current().persistent : dataFolder, "offers/product_data")) {}

bool OffersDataSynchronizer::PrepareFolder(const char* warning) const {
	Log::Information("[OffersDataSynchronizer] Offers Data Path: " + folder);
	try {
		Files::CreateFolder(folder);
		return true;
	} catch (const FileException&) {
		Warn(warning, side == Side::Offers ? "directory not found: " + folder : folder);
		return false;
	}
}

std::string OffersDataSynchronizer::PathOf(const std::string& productId) const {
	return Files::JoinPlain(folder, productId) + ".txt";
}

void OffersDataSynchronizer::SaveSharedOfferDataResource(const ProductData& product) const {
	if (!PrepareFolder("Failed to create offer cache directory")) return;
	JsonValue json = JsonValue::Object();
	json["sku"] = product.sku.empty() ? JsonValue() : JsonValue(product.sku);
	json["initial_supply"] = ToText(product.initialSupply);
	json["supply"] = ToText(product.supply);
	std::string path = product.id;
	try {
		path = PathOf(product.id);
		if (side == Side::Offers)
			Log::Information("OffersDataSynchronizer: Save popup offer product data at path - " + path);
		Files::WriteAllText(path, ToBase64(json.Write()));
	} catch (const Exception& failure) {
		Warn("Failed writing offer to cache", path, failure.message());
	}
}

std::optional<TextMap> OffersDataSynchronizer::LoadSharedOfferDataResource(const std::string& productId) const {
	if (!PrepareFolder("Failed to locate offer cache directory")) return std::nullopt;
	std::string path = productId;
	try {
		path = PathOf(productId);
		const std::string text = Files::ReadAllText(path);
		if (!text.empty()) {
			const JsonValue json = JsonValue::Parse(FromBase64(text));
			if (!json.IsObject()) throw FormatException("It holds no JSON object");
			TextMap members;
			for (const auto& [name, value] : json.members())
				members.Set(name, value.IsText() ? value.AsText() : value.IsNull() ? "" : value.Write());
			return members;
		}
		Warn("Empty cached offer", path);
	} catch (const FileException& failure) {
		Warn("Missing cached offer", path, failure.message());
	} catch (const std::exception& failure) {
		Warn("Failed decoding/deserializing cached offer", path, failure.what());
	}
	return std::nullopt;
}

std::int32_t OffersDataSynchronizer::ParseOfferSupply(const std::string& productId) const {
	std::int32_t supply = -1;
	if (const auto stored = LoadSharedOfferDataResource(productId)) TryParse(stored->ValueOr("supply", {}), supply);
	return supply;
}

const ProductData* OffersDataSynchronizer::FindSoldOut(const std::vector<ProductData>& products) const {
	for (const ProductData& product : products) {
		std::int32_t supply = ParseOfferSupply(product.id);
		if (supply < 0) {
			SaveSharedOfferDataResource(product);
			supply = product.supply;
		}
		if (product.initialSupply > 0 && supply < 1) return &product;
	}
	return nullptr;
}

void OffersDataSynchronizer::Warn(const char* what, const std::string& source, const std::string& reason) const {
	logger->LogWarning(Format("{0}{1} in Offers Data Synchronizer ({2}){3}.", side == Side::Offers ? "[Offers] " : "",
		what, source, reason.empty() ? "" : ": " + reason));
}

} // namespace velmora::Popups
