#include "game/wallet/WalletService.h"

#include "game/data/Economy.h"
#include "game/events/AppStateChangedEvent.h"
#include "game/requests/IBrokerWriter.h"
#include "game/rules/AppDateTime.h"
#include "game/wallet/IWalletClient.h"
#include "game/wallet/IWalletReader.h"

namespace critters {

void WalletService::Initialize() {
	disposables.Add(AppStateChangedEvent::Bind(this, &WalletService::OnAppStateChanged));
	for (const auto& [currency, binder] : walletCache.walletBinders()) {
		if (economy.GetFreeCurrencyLimit(currency) <= 0) continue;
		disposables.Add(binder->BindAndInvoke(
			this, [this, currency](std::int64_t amount) { OnTimedCurrencyChanged(amount, currency); }));
	}
}

void WalletService::OnAppStateChanged(ApplicationState state) {
	if (state == ApplicationState::Focused) ResetCounters();
	if (state == ApplicationState::Paused) StopTimers();
}

void WalletService::ResetCounters() {
	StopTimers();
	broker.ClaimFreeCurrencies();
	for (const auto& [currency, binder] : walletCache.walletBinders())
		OnTimedCurrencyChanged(binder->value(), currency);
}

void WalletService::StopTimers() {
	for (auto& [currency, source] : claimTokenSources) source.Cancel();
	claimTokenSources.Clear();
}

void WalletService::OnTimedCurrencyChanged(std::int64_t amount, ItemType currency) {
	// Claims in the save at the same moment. Otherwise the save would hold less than is shown if the clock is set
	// back.
	client.ClaimFreeCurrencies();
	if (claimTokenSources.Contains(currency)) return;
	if (amount >= economy.GetFreeCurrencyLimit(currency) || economy.GetFreeCurrencyRate(currency) == 0) return;
	ClaimNextFreeCurrency(currency, claimTokenSources[currency].Replace({disposeToken()})).Forget();
}

Task<> WalletService::ClaimNextFreeCurrency(ItemType currency, CancellationToken cancellation) {
	while (broker.Get(currency) < economy.GetFreeCurrencyLimit(currency)) {
		const DateTime due = broker.GetLastClaimTime(currency).AddSeconds(economy.GetFreeCurrencyRate(currency));
		// A unit is due only after its exact moment has passed. At that very moment, this waits for the next frame.
		co_await AppDateTime::Until(due, cancellation);
		broker.ClaimFreeCurrencies();
	}
	claimTokenSources.Remove(currency);
}

} // namespace critters
