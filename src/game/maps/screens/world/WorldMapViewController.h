/*
 * Answers the base class's fetch calls from the player cache and the campaign's managers. A
 * dropdown change rebuilds the islands, and a press on an island becomes an onAreaSelected signal.
 * Both use the difficulty stored in the base class.
 */
#pragma once

#include "game/campaign/AreaData.h"
#include "game/campaign/AreaIndex.h"
#include "game/campaign/AreasManager.h"
#include "game/campaign/DifficultyManager.h"
#include "game/critters/CharacterRepository.h"
#include "game/dex/IDexReader.h"
#include "game/equipment/EquipmentInfoManager.h"
#include "game/events/Signal.h"
#include "game/maps/screens/pickers/DifficultyDropdownView.h"
#include "game/maps/screens/world/BaseWorldMapViewController.h"
#include "game/maps/screens/world/IslandData.h"
#include "game/player/IPlayerCacheReader.h"

namespace critters {

class BadgeRepository;

// Shows the campaign's areas as islands, with the player's progress, the party's position, and the critters that can be
// captured there.
class WorldMapViewController final : public BaseWorldMapViewController {
public:
	// Raised with the first level of the area, at the selected difficulty.
	Signal<AreaIndex> onAreaSelected;

	explicit WorldMapViewController(ViewControllerContext& context) : BaseWorldMapViewController(context) {}

	void HandleDifficultySelected(std::int32_t newDifficulty) override;

private:
	std::string title() const override;
	std::vector<IslandData> FetchIslandsData(std::int32_t difficulty) override;
	DifficultyDropdownView::Difficulties FetchDifficultiesData() override;
	// The map opens at the difficulty the player is fighting in, which can be lower than the
	// highest one reached.
	std::int32_t FetchCurrentDifficulty() override { return playerCache.currentStage().difficulty; }
	std::int32_t FetchMaxDifficultyAvailable() override { return playerCache.highestAchievedStage().difficulty; }
	// Uses the difficulty chosen on the map, which can differ from that of the player's current
	// stage. Level 0 is the area's first.
	void HandleIslandSelected(std::int32_t index) override { onAreaSelected.Trigger({currentDifficulty, index, 0}); }

	// firstStage is level 0 of the area at the displayed difficulty.
	IslandData IslandOf(const AreaData& area, const AreaIndex& firstStage);
	std::string BannerTextOf(const AreaData& area, const AreaIndex& firstStage) const;
	// The result can be shorter than the area's list of critters, since unknown ids are left out.
	std::vector<IslandViewCellData> CrittersOf(const AreaData& area);

	// These references are bound by Inject after the base class is constructed, so the constructor
	// needs only the context.
	const AreasManager& areasManager = Inject();
	IPlayerCacheReader& playerCache = Inject();
	const EquipmentInfoManager& equipmentInfoManager = Inject();
	const CharacterRepository& characterRepository = Inject();
	const DifficultyManager& difficultyManager = Inject();
	IDexReader& dexReader = Inject();
	const BadgeRepository& badgeRepository = Inject();
};

} // namespace critters
