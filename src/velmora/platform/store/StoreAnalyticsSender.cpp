#include "velmora/platform/store/StoreAnalyticsSender.h"

#include "catalog/modules/store/buy_product_attempted.pb.h"
#include "catalog/modules/store/buy_product_failed.pb.h"
#include "catalog/modules/store/buy_product_succeeded.pb.h"
#include "catalog/modules/store/purchase_info.pb.h"
#include "catalog/modules/store/store_content_updated.pb.h"

namespace velmora {

namespace messages = catalog::modules::store;

namespace {

template<class Message>
Message MessageOf(const StoreAnalyticsSender::Purchase& purchase) {
	Message message;
	message.set_purchase_id(purchase.purchaseId);
	message.set_product_id(purchase.productId);
	if constexpr (requires { message.placement(); }) message.set_placement(purchase.placement);
	return message;
}

void EncodeCurrency(catalog::modules::wallet::WalletCurrency& message, const CurrencyMap::Entry& currency) {
	message.set_currency_type(currency.key);
	message.set_amount(currency.value);
}

void EncodeContent(catalog::modules::shared::Content& message, const Catalog::Content& content) {
	for (const auto& currency : content.currencies) EncodeCurrency(*message.add_currencies(), currency);
	for (const Catalog::Item& item : content.items) {
		auto& encoded = *message.add_items();
		encoded.set_item_id(item.itemInfoId);
		encoded.set_amount(1);
		encoded.set_custom_fields(item.customFields.Write());
	}
}

} // namespace

void StoreAnalyticsSender::StoreContentUpdated(const Catalog::StoreContent& storeContent) const {
	messages::StoreContentUpdated message;
	for (const Catalog::Product& product : storeContent.products) message.add_product_ids(product.id);
	SendEvent(message);
}

void StoreAnalyticsSender::BuyProductAttempted(const Purchase& purchase) const {
	SendEvent(MessageOf<messages::BuyProductAttempted>(purchase));
}

void StoreAnalyticsSender::BuyProductFailed(const Purchase& purchase, const std::string& reason) const {
	auto message = MessageOf<messages::BuyProductFailed>(purchase);
	message.set_reason(reason);
	SendEvent(message);
}

void StoreAnalyticsSender::BuyProductSucceeded(const Purchase& purchase, bool convertedCurrencies) const {
	auto message = MessageOf<messages::BuyProductSucceeded>(purchase);
	message.set_order_id("not_implemented");
	message.set_converted_currencies(convertedCurrencies);
	SendEvent(message);
}

void StoreAnalyticsSender::PurchaseInfo(
	const Purchase& purchase, const Catalog::Content& content, const CurrencyMap& currencyCost) const {
	auto message = MessageOf<messages::PurchaseInfo>(purchase);
	EncodeContent(*message.mutable_content(), content);
	if (currencyCost.size() > 0) EncodeCurrency(*message.mutable_currency_cost(), *currencyCost.begin());
	SendEvent(message);
}

} // namespace velmora
