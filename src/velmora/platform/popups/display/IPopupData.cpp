#include "velmora/platform/popups/display/IPopupData.h"

namespace velmora::Popups {

namespace {

// Unlike TryParse, this distinguishes dates without a time zone from UTC dates.
std::optional<DateTime> DateTimeFromString(std::string_view text) {
	DateTime date;
	return ReadText(DescriptorOf<DateTime>::descriptor, &date, text) ? std::optional(date) : std::nullopt;
}

} // namespace

IPopupData::IPopupData(const Popup& popup)
	: id(popup.identifier),
	  html(popup.html),
	  hashHtml(popup.hashHtml),
	  startDate(DateTimeFromString(popup.startDate)),
	  endDate(DateTimeFromString(popup.endDate)),
	  closeBlockTimeInSeconds(popup.closeBlockTimeInSeconds),
	  metadata(popup.metadata),
	  offerId(popup.offerIdentifier) {
	for (const PopupImage& image : popup.images) images.push_back({image.templateKey, image.url, image.key});
	if (!images.empty()) backgroundImage = images.front();
}

Popup IPopupData::ToPopupEntity() const {
	Popup popup;
	popup.identifier = id;
	popup.offerIdentifier = offerId;
	popup.hashHtml = hashHtml;
	popup.html = html;
	for (const RemoteImageData& image : images)
		popup.images.push_back({image.imageName, image.imageUrl, image.imageKey});
	popup.category = category();
	popup.metadata = metadata;
	for (const ProductData& offer : offers)
		popup.products.push_back({offer.id, offer.type, offer.supply, offer.initialSupply, Price{offer.sku}});
	popup.startDate = startDate.value_or(DateTime::MinValue).ToText(DateForm::Preferences);
	popup.endDate = endDate.value_or(DateTime::MaxValue).ToText(DateForm::Preferences);
	popup.closeBlockTimeInSeconds = closeBlockTimeInSeconds;
	return popup;
}

std::shared_ptr<IPopupController> IPopupData::CreateController(const PopupControllerContext& context) {
	if (!controller_) controller_ = MakeController(context);
	return controller_;
}

std::vector<ProductData> ToModel(const std::vector<PopupProduct>& products) {
	std::vector<ProductData> models;
	for (const PopupProduct& product : products) {
		const std::string sku = product.price ? product.price->sku : "";
		models.push_back({product.id, sku, product.type, product.initialSupply, product.supply});
	}
	return models;
}

} // namespace velmora::Popups
