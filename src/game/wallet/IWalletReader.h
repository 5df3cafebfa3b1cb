#pragma once

#include "game/wallet/ItemType.h"
#include "velmora/base/collections/OrderedMap.h"
#include "velmora/base/events/BindableEvent.h"

#include <memory>

namespace critters {

// Read access to the wallet: the amount of each item, as an event that is raised when it changes.
class IWalletReader {
public:
	using Binders = OrderedMap<ItemType, std::shared_ptr<IEventBinder<std::int64_t>>>;

	virtual ~IWalletReader() = default;
	// One for every item type except Undefined.
	virtual const Binders& walletBinders() const = 0;

	IEventBinder<std::int64_t>& softCurrencyBinder() const { return *walletBinders().At(ItemType::SoftCurrency); }
	IEventBinder<std::int64_t>& hardCurrencyBinder() const { return *walletBinders().At(ItemType::HardCurrency); }
	IEventBinder<std::int64_t>& tamingCharmsBinder() const { return *walletBinders().At(ItemType::TamingCharm); }
};

} // namespace critters
