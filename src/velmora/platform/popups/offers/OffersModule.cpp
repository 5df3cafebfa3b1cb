#include "velmora/platform/popups/offers/OffersModule.h"

#include "velmora/base/events/WhileAlive.h"
#include "velmora/base/text/Text.h"

namespace velmora::Popups {

namespace {

ValidateOfferResponse Invalid(std::string reason) { return {.valid = false, .reason = std::move(reason)}; }

} // namespace

OffersModule::OffersModule(const std::shared_ptr<IPlatformLogger>& logger, std::shared_ptr<AnalyticsWrapper> analytics,
	std::string language, std::shared_ptr<OffersClient> client, std::shared_ptr<IPopupTool> popupTool)
	: logger(logger->Extend()->WithField("module_name", ModuleName)),
	  analytics(std::move(analytics)),
	  language(language.empty() ? "en" : language),
	  client(std::move(client)),
	  popupTool(popupTool),
	  offersManager(logger, popupTool) {}

void OffersModule::Initialize() {
	isInitialized = true;
	logger->LogInfo("module stage: Initialized");
}

void OffersModule::GetOffers(Callback<std::vector<Offer>> onSuccess, Callback<std::string> onError) {
	if (!isInitialized) {
		logger->LogError("Offers module not initialized module stage: NotInitialized");
		return Answer(onError, "Offers module is not initialized.");
	}
	logger->LogInfo("Requesting offers from api with language: " + language);
	client->GetOffers(language,
		WhileAlive(this, [this, onSuccess](const auto& data) { OnOffers(data.offers, onSuccess); }),
		WhileAlive(this, [this, onError](const ApiError& error) { OnError(error.errorMessage, onError); }));
}

void OffersModule::OnOffers(const std::vector<Offer>& offers, const Callback<std::vector<Offer>>& onSuccess) {
	const std::string message = offers.empty() ? "Offers list is null or empty" : "";
	Send("on_get_offers_succeeded", {{"message", message}, {"offers_count", ToText(offers.size())}});
	if (offers.empty()) {
		logger->LogWarning(message);
		Answer(onSuccess, validOffers);
		return onOffersReadyToRender.Trigger();
	}
	logger->LogInfo("Processing offers count: {0}", {}, {offers.size()});
	for (const Offer& offer : offers) Send("get_offer_success", {{"offer_id", offer.id}});
	validOffers.clear();
	for (const Offer& offer : offers) Judge(offer);
	onOffersUpdated.Set(validOffers);
	onOffersReadyToRender.Trigger();
	Answer(onSuccess, validOffers);
}

void OffersModule::OnError(const std::string& message, const Callback<std::string>& onError) {
	logger->LogError("Error to get offers on api error: " + message);
	Send("on_get_offers_failed", {{"error_message", message}});
	Answer(onError, message);
	onOffersReadyToRender.Trigger();
}

void OffersModule::Judge(const Offer& offer) {
	const ValidateOfferResponse verdict = CheckOffer(offer);
	Send("offer_valid",
		{{"offer_id", offer.id}, {"is_valid", ToText(verdict.valid)}, {"message", verdict.reason},
			{"enabled", ToText(offer.enabled)}});
	if (!verdict.valid) {
		logger->LogWarning(verdict.reason);
		return onOfferNotValid.Set({offer, verdict.reason});
	}
	logger->LogInfo("Validated offer " + offer.id);
	if (std::ranges::count(validOffers, offer) == 0) validOffers.push_back(offer);
}

// Also stores the service's supply of each valid product.
ValidateOfferResponse OffersModule::CheckOffer(const Offer& offer) {
	if (!offer.products) return Invalid("Offer " + offer.id + " doesn't have a list of products");
	if (offer.products->empty()) return Invalid("Offer " + offer.id + " list of products is empty");
	if (const auto verdict = offersManager.ValidateOffer(offer); !verdict.valid) return verdict;
	for (const Product& product : *offer.products) {
		if (const auto verdict = CheckProduct(product); !verdict.valid) return verdict;
		offersManager.StoreSupply(product);
	}
	return {.valid = true};
}

ValidateOfferResponse OffersModule::CheckProduct(const Product& product) {
	if (!product.price) return Invalid("Product " + product.id + " price is null");
	const std::string& sku = product.price->sku;
	if (IsBlank(sku)) return Invalid("Product " + product.id + " sku is null or empty");
	if (pricesBySku.Contains(sku)) return {.valid = true};
	if (!popupTool->popupGameHandler()) return Invalid("Missing Game Executor to convert SKU");
	const std::string price = popupTool->GetLocalizedPriceFromSku(sku);
	if (price.empty()) return Invalid("Purchases didn't respond with price for SKU " + sku);
	pricesBySku.Set(sku, price);
	return {.valid = true};
}

void OffersModule::Send(const std::string& name, AnalyticsParameters parameters) const {
	parameters.Set("source", "OFFERS_MODULE");
	analytics->SendEvent("liveops_sdk:offers:" + name, std::move(parameters));
}

} // namespace velmora::Popups
