#pragma once

#include "game/maps/screens/pickers/DifficultyDropdownView.h"
#include "game/maps/screens/world/IslandData.h"
#include "game/maps/screens/world/WorldMapView.h"
#include "game/ui/controllers/ViewController.h"
#include "velmora/engine/tasks/Task.h"

namespace critters {

// Base of screens with a map of islands. Derived classes provide the islands and handle selections. Selections are
// ignored until all islands are created.
class BaseWorldMapViewController : public ViewController<WorldMapView> {
public:
	virtual void HandleDifficultySelected(std::int32_t newDifficulty) = 0;

protected:
	static constexpr Color LockedBannerColor{0.75f, 0.75f, 0.75f};
	static constexpr Color CurrentBannerColor{0.305f, 0.658f, 0.854f};
	static constexpr Color AvailableBannerColor{0.376f, 0.784f, 0.29f};

	using ViewController::ViewController;

	Task<> OnLoadComplete(CancellationToken cancellation) override;
	// Fetches the islands for the current difficulty and passes them to the view.
	Task<> ShowIslands();

	virtual std::string title() const = 0;
	virtual std::vector<IslandData> FetchIslandsData(std::int32_t difficulty) = 0;
	// An empty list hides the dropdown.
	virtual DifficultyDropdownView::Difficulties FetchDifficultiesData() = 0;
	virtual std::int32_t FetchCurrentDifficulty() = 0;
	virtual std::int32_t FetchMaxDifficultyAvailable() = 0;
	virtual void HandleIslandSelected(std::int32_t islandIndex) = 0;

	std::vector<IslandData> islands;
	DifficultyDropdownView::Difficulties difficulties;
	std::int32_t currentDifficulty = 0;
	std::int32_t maxDifficultyAvailable = 0;
};

} // namespace critters
