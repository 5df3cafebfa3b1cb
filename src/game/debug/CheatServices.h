#pragma once

#include "velmora/base/Owned.h"

namespace critters {

class BackendBroker;
class DataPersistenceService;
class IBrokerWriter;
class IDexWriter;
class IEquipmentsWriter;
class IPlayerCacheWriter;
class IRosterWriter;
class IWalletWriter;

// What debug options change: the save with its broker, and the caches.
class CheatServices : public Owned {
public:
	CheatServices(DataPersistenceService& dataPersistenceService, BackendBroker& backendBroker, IBrokerWriter& broker,
		IEquipmentsWriter& equipments, IRosterWriter& roster, IWalletWriter& wallet, IPlayerCacheWriter& player,
		IDexWriter& critterDex)
		: dataPersistenceService(dataPersistenceService),
		  backendBroker(backendBroker),
		  broker(broker),
		  equipments(equipments),
		  roster(roster),
		  wallet(wallet),
		  player(player),
		  critterDex(critterDex) {}

	DataPersistenceService& dataPersistenceService;
	BackendBroker& backendBroker;
	IBrokerWriter& broker;
	IEquipmentsWriter& equipments;
	IRosterWriter& roster;
	IWalletWriter& wallet;
	IPlayerCacheWriter& player;
	IDexWriter& critterDex;
};

} // namespace critters
