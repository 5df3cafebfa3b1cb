#include "velmora/platform/store/StoreHandler.h"

#include "velmora/base/Guid.h"
#include "velmora/base/records/Record.h"
#include "velmora/platform/core/Failures.h"
#include "velmora/platform/core/networking/PlatformServiceHosts.h"
#include "velmora/platform/economy/EconomyChanges.h"
#include "velmora/platform/economy/Outcome.h"

namespace velmora {

namespace {

constexpr char Undefined[] = "undefined";

struct GetStoreContentResponse {
	std::optional<Catalog::StoreContent> storeContent;
	void List(Members& m) { m("storeContent", storeContent); }
};

struct BuyProductRequest {
	std::string productId;
	// Only set for offers.
	std::string offerId{};
	std::string source{};
	OrderedMap<std::string, std::string> customMetadata{};

	void List(Members& m) {
		m("productId", productId)("offerId", offerId).OmitEmpty()("source", source).OmitEmpty();
		m("customMetadata", customMetadata);
	}
};

struct BuyProductResponse {
	Catalog::Content content;
	void List(Members& m) { m("content", content); }
};

} // namespace

StoreHandler::StoreHandler(std::shared_ptr<IPlatformNetworkingInternal> networking)
	: networking(std::move(networking)),
	  baseUrl(PlatformServiceHosts::UrlFromSettings(&PlatformServiceHosts::storeHost)) {}

Task<StoreResult<Catalog::StoreContent>> StoreHandler::RequestStoreContent(
	std::optional<PlatformNetworkingOptions> options) {
	const auto response = co_await networking->SendRequestAsync<GetStoreContentResponse>({.method = HTTPMethod::Get,
		.url = baseUrl + "/v1/store-content",
		.options = options,
		.shows = EconomyChanges::Purchase});
	const auto record = RecordOf(response, "ResponseError");
	if (!record) co_return std::unexpected(record.error());
	if (record->storeContent) co_return *record->storeContent;
	co_return std::unexpected(Error("ResponseError", "The response holds no store content", MetadataOf(response)));
}

Task<StoreResult<Catalog::Content>> StoreHandler::BuyProduct(
	Catalog::Product product, PurchaseParams purchaseParams, Callback<> onRefusal) {
	BuyProductRequest request{.productId = product.id, .customMetadata = purchaseParams.customMetadata};
	const bool isOffer = !product.source.empty() && product.source != Undefined;
	if (isOffer) {
		request.offerId = product.offerId.empty() ? Undefined : product.offerId;
		request.source = product.source;
	} else {
		request.customMetadata.Set(CustomPayloadKeyProductId, product.id);
	}
	const auto response = co_await networking->SendRequestAsync<BuyProductResponse>({.method = HTTPMethod::Post,
		.url = baseUrl + (isOffer ? "/v1/offers/products/buy" : "/v1/products/buy"),
		.body = request,
		.resource = EconomyChanges::Purchase + Guid::New().ToText()});
	if (IsRefusal(response)) Answer(onRefusal);
	const auto record = RecordOf(response, "ResponseError");
	if (!record) co_return std::unexpected(record.error());
	co_return record->content;
}

} // namespace velmora
