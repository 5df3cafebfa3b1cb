#pragma once

#include "game/store/StoreSection.h"
#include "velmora/base/collections/OrderedMap.h"
#include "velmora/base/events/BindableEvent.h"

#include <memory>
#include <string>

namespace critters {

class StoreProductInstanceV2;

// Read access to the player's store.
class IStoreReader {
public:
	using Product = std::shared_ptr<StoreProductInstanceV2>;

	virtual ~IStoreReader() = default;

	// By product id. A purchase changes a product in place; a rotation replaces it.
	virtual const OrderedMap<std::string, Product>& products() const = 0;
	// Null when the store does not have the product.
	virtual Product GetProductInstance(const std::string& productId) const = 0;
	// Only the sections of rotating critters and equipment have slots that can be locked.
	virtual bool IsLocked(StoreSection section, std::int32_t slotIndex) const = 0;

	virtual IEventBinder<Product>& onPurchase() const = 0;
	// Raised when the section has new products.
	virtual IEventBinder<StoreSection>& onSectionUpdate() const = 0;

	// The offer for the campaign screen, which may be empty, and whether it has been shown in this session.
	virtual const std::string& bestOfferId() const = 0;
	virtual bool dailyOfferShown() const = 0;
};

} // namespace critters
