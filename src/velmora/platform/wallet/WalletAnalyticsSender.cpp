#include "velmora/platform/wallet/WalletAnalyticsSender.h"

#include "catalog/modules/wallet/convert_currency.pb.h"
#include "catalog/modules/wallet/currencies_balance.pb.h"
#include "catalog/modules/wallet/earn_currency.pb.h"
#include "catalog/modules/wallet/spend_currency.pb.h"

namespace velmora {

namespace messages = catalog::modules::wallet;

namespace {

void Fill(
	messages::Transaction& transaction, const WalletAnalyticsSender::Movement& movement, const std::string& reason) {
	transaction.set_currency_type(movement.currency);
	transaction.set_amount(movement.amount);
	transaction.set_balance(movement.balance);
	transaction.set_kind(reason);
}

} // namespace

void WalletAnalyticsSender::EarnCurrency(const Movement& earned, const std::string& reason) const {
	messages::EarnCurrency message;
	Fill(*message.mutable_earn_transaction(), earned, reason);
	SendEvent(message);
}

void WalletAnalyticsSender::SpendCurrency(const Movement& spent, const std::string& reason) const {
	messages::SpendCurrency message;
	Fill(*message.mutable_spend_transaction(), spent, reason);
	SendEvent(message);
}

void WalletAnalyticsSender::ConvertCurrency(
	const Movement& source, const Movement& destination, const std::string& reason) const {
	messages::ConvertCurrency message;
	Fill(*message.mutable_spend_transaction(), source, reason);
	Fill(*message.mutable_earn_transaction(), destination, reason);
	SendEvent(message);
}

void WalletAnalyticsSender::CurrenciesBalance(const CurrencyMap& currencies) const {
	messages::CurrenciesBalance message;
	for (const auto& [type, amount] : currencies) {
		messages::WalletCurrency& balance = *message.add_balances();
		balance.set_currency_type(type);
		balance.set_amount(amount);
	}
	SendEvent(message);
}

} // namespace velmora
