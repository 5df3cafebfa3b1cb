#pragma once

#include "base/collections/OrderedMap.h"
#include "base/events/BindableEvent.h"
#include "game/wallet/ItemType.h"

#include <memory>

// The amounts that the screens show, and their changes.
class IWalletReader {
public:
	using Binders = OrderedMap<ItemType, std::shared_ptr<IEventBinder<std::int64_t>>>;

	virtual ~IWalletReader() = default;
	// Of every item but Undefined.
	virtual const Binders& walletBinders() const = 0;

	IEventBinder<std::int64_t>& softCurrencyBinder() const { return *walletBinders().At(ItemType::SoftCurrency); }
	IEventBinder<std::int64_t>& hardCurrencyBinder() const { return *walletBinders().At(ItemType::HardCurrency); }
	IEventBinder<std::int64_t>& tamingCharmsBinder() const { return *walletBinders().At(ItemType::TamingCharm); }
};
