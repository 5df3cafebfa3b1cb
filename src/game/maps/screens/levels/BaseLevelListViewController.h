#pragma once

#include "game/maps/screens/levels/LevelCellView.h"
#include "game/maps/screens/levels/LevelListView.h"
#include "game/maps/screens/levels/SetDropCell.h"
#include "game/maps/screens/pickers/DifficultyDropdownView.h"
#include "game/ui/controllers/ViewController.h"
#include "velmora/engine/tasks/Task.h"

namespace critters {

// Base of screens that list levels. Derived classes provide the data and handle selections. The list is empty until
// Present is called.
class BaseLevelListViewController : public ViewController<LevelListView> {
public:
	// Call after the view is loaded. Each call fetches all data again.
	void Present();

protected:
	using ViewController::ViewController;

	Task<> OnLoadComplete(CancellationToken cancellation) override;

	virtual LevelListData FetchLevelListData(std::int32_t difficulty) = 0;
	virtual DifficultyDropdownView::Difficulties FetchDifficultiesData() = 0;
	virtual std::int32_t FetchCurrentDifficulty() = 0;
	virtual std::int32_t FetchMaxDifficultyAvailable() = 0;
	virtual void HandleLevelSelected(const Ref<LevelCellView>& level) = 0;
	virtual void HandleSetSelected(const Ref<SetDropCell>& set) = 0;

	LevelListData levelListData;
	DifficultyDropdownView::Difficulties difficulties;
	std::int32_t currentDifficulty = 0;
	std::int32_t maxDifficultyAvailable = 0;
};

} // namespace critters
