#include "velmora/platform/popups/resources/PopupFile.h"

#include "velmora/base/records/Record.h"
#include "velmora/platform/core/serialization/Nrbf.h"

namespace velmora::Popups {

namespace {

constexpr char Library[] = "Velmora.Platform.API";
constexpr char PopupClass[] = "Velmora.Platform.PopupOffers.Popup";

// Members whose names in the service's JSON differ in more than case.
constexpr std::pair<const char*, const char*> JsonNames[] = {
	{"Identifier", "id"}, {"OfferIdentifier", "offerId"}, {"Products", "offers"}};

JsonValue Stored(const PopupImage& image) {
	return Nrbf::Object("Velmora.Platform.PopupOffers.PopupImage",
		{{"key", image.key}, {"url", image.url}, {"templateKey", image.templateKey}});
}

JsonValue Stored(const PopupReward& reward) {
	return Nrbf::Object("Velmora.Platform.PopupOffers.PopupReward",
		{{"Id", reward.id}, {"Quantity", reward.quantity}, {"Category", reward.category},
			{"ContentType", reward.contentType}});
}

JsonValue Stored(const std::optional<Price>& price) {
	if (!price) return {};
	return Nrbf::Object(
		"Velmora.Platform.PopupOffers.Price", {{"SKU", price->sku}, {"Currencies", ToJsonValue(price->currencies)}});
}

JsonValue Stored(const PopupProduct& product);

template<class T>
JsonValue Stored(const std::vector<T>& items) {
	JsonValue array = JsonValue::Array();
	for (const T& item : items) array.Add(Stored(item));
	return array;
}

JsonValue Stored(const PopupProduct& product) {
	return Nrbf::Object("Velmora.Platform.PopupOffers.PopupProduct",
		{{"Id", product.id}, {"Type", product.type}, {"Supply", product.supply},
			{"InitialSupply", product.initialSupply}, {"Price", Stored(product.price)},
			{"Rewards", Stored(product.rewards)}, {"Source", product.source},
			{"Metadata", ToJsonValue(product.metadata)}});
}

} // namespace

std::string SerializePopup(const Popup& popup) {
	const JsonValue stored = Nrbf::Object(PopupClass,
		{{"Identifier", popup.identifier}, {"OfferIdentifier", popup.offerIdentifier}, {"HashHtml", popup.hashHtml},
			{"Html", popup.html}, {"Images", Stored(popup.images)}, {"Category", popup.category},
			{"Metadata", popup.metadata}, {"Products", Stored(popup.products)}, {"PlayerState", popup.playerState},
			{"StartDate", popup.startDate}, {"EndDate", popup.endDate},
			{"CloseBlockTimeInSeconds", popup.closeBlockTimeInSeconds}});
	return Nrbf::Serialize(stored, Library);
}

Popup DeserializePopup(std::string_view bytes) {
	JsonValue stored = Nrbf::Deserialize(bytes, PopupClass);
	for (JsonMember& member : stored.Members())
		for (const auto& [storedName, jsonName] : JsonNames)
			if (member.name == storedName) member.name = jsonName;
	return FromJson<Popup>(stored);
}

} // namespace velmora::Popups
