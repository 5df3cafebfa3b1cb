#pragma once

// What the wallet's service asks of the backend.
class IWalletClient {
public:
	virtual ~IWalletClient() = default;
	// Books the refills that are due now.
	virtual void ClaimFreeCurrencies() = 0;
};
