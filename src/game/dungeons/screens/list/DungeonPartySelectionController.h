#pragma once

#include "game/dungeons/DungeonConfig.h"
#include "game/dungeons/DungeonProgress.h"
#include "game/dungeons/DungeonService.h"
#include "game/dungeons/DungeonsRepository.h"
#include "game/dungeons/IDungeonReader.h"
#include "game/requests/IBrokerReader.h"
#include "game/roster/IRosterReader.h"
#include "game/rules/IToastFactory.h"
#include "game/shell/GameModeFactory.h"
#include "game/shell/LoadOverlayViewController.h"
#include "game/ui/popups/IPopup.h"
#include "game/ui/popups/PopupFactory.h"
#include "velmora/base/Owned.h"
#include "velmora/engine/tasks/Task.h"

namespace critters {

// Guides the player into a dungeon: opens the popup that selects party and level, checks the entry fee, and then starts
// the run or sweeps the last cleared level. The popups it opens keep it alive, so it may outlive the screen that
// created it.
class DungeonPartySelectionController final : public Owned, public IDisposable {
public:
	// One unique id per slot; an empty slot has an empty id.
	using PartyIds = std::vector<std::string>;

	DungeonPartySelectionController(IBrokerReader& brokerReader, IRosterReader& rosterReader,
		IDungeonReader& dungeonCache, DungeonService& dungeonService, PopupFactory& popupFactory,
		GameModeFactory& gameModeFactory, LoadOverlayViewController& loadOverlay, IToastFactory& toastFactory)
		: brokerReader(brokerReader),
		  rosterReader(rosterReader),
		  dungeonCache(dungeonCache),
		  dungeonService(dungeonService),
		  popupFactory(popupFactory),
		  gameModeFactory(gameModeFactory),
		  loadOverlay(loadOverlay),
		  toastFactory(toastFactory) {}

	void ShowDungeon(std::shared_ptr<DungeonConfig> dungeon);
	// Calls the action if the player holds the fee. Otherwise it offers the missing tickets, and checks again after a
	// purchase.
	void WithEntryFee(DungeonEntryFee fee, std::function<void()> action);
	// Closes the party popup if it is open.
	void Dispose() override;

private:
	PartyIds ProposedParty() const;
	void TryStartingDungeon(const PartyIds& party);
	void TrySweepingLast(const PartyIds& party);
	// Checks the fee, closes the party popup and calls the action. The popup also closes when something fails.
	void Enter(std::int32_t level, bool isFree, std::function<void()> action);
	Task<> SweepLast(PartyIds party);
	void ClosePopup();
	std::shared_ptr<const DungeonProgress> progress() const {
		return dungeonCache.GetDungeonProgress(dungeonConfig->id);
	}

	IBrokerReader& brokerReader;
	IRosterReader& rosterReader;
	IDungeonReader& dungeonCache;
	DungeonService& dungeonService;
	PopupFactory& popupFactory;
	GameModeFactory& gameModeFactory;
	LoadOverlayViewController& loadOverlay;
	IToastFactory& toastFactory;
	std::shared_ptr<DungeonConfig> dungeonConfig;
	std::weak_ptr<IPopup> popup;
};

} // namespace critters
