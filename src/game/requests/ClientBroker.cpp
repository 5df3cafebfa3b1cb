#include "game/requests/ClientBroker.h"

#include "game/roster/IRosterWriter.h"
#include "game/wallet/IWalletWriter.h"

namespace critters {

void ClientBroker::Start() {
	SetWallet(walletWriter);
	SetRoster(rosterWriter);
}

} // namespace critters
