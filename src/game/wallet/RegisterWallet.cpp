#include "game/wallet/RegisterWallet.h"

#include "engine/injection/Container.h"
#include "game/wallet/WalletCache.h"

void RegisterWallet(Scope& scope) { scope.Singleton<WalletCache>().As<IWalletWriter, IWalletReader>(); }
