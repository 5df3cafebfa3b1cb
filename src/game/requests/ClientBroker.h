#pragma once

#include "game/requests/BaseBroker.h"
#include "velmora/engine/injection/Container.h"

namespace critters {

class IRosterWriter;
class IWalletWriter;

// The broker for services: it changes the caches and reports to analytics. Registered for the broker interfaces.
class ClientBroker : public BaseBroker, public IStartHook {
public:
	ClientBroker(const Economy& economy, IVariationAnalytics& analytics, std::shared_ptr<IWalletWriter> walletWriter,
		std::shared_ptr<IRosterWriter> rosterWriter)
		: BaseBroker("client", economy, &analytics),
		  walletWriter(std::move(walletWriter)),
		  rosterWriter(std::move(rosterWriter)) {}

	void Start() override;

private:
	const std::shared_ptr<IWalletWriter> walletWriter;
	const std::shared_ptr<IRosterWriter> rosterWriter;
};

} // namespace critters
