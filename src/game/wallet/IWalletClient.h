#pragma once

namespace critters {

// The backend of the wallet service.
class IWalletClient {
public:
	virtual ~IWalletClient() = default;
	// Adds the free currency units that are due to the save.
	virtual void ClaimFreeCurrencies() = 0;
};

} // namespace critters
