#pragma once

#include "game/ui/popups/DetailsPopupView.h"

namespace critters {

class NewCharacterHandler;
class TotalStatRowView;

// A table that shows how each of a critter's stats is composed.
class TotalStatsPopupView final : public DetailsPopupView {
public:
	void Setup(const NewCharacterHandler& critter);

	void List(Members& m) override;

private:
	std::vector<Ref<TotalStatRowView>> statRows;
};

} // namespace critters
