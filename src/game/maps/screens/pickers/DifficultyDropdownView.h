#pragma once

#include "game/campaign/DifficultyData.h"
#include "game/events/Signal.h"
#include "velmora/base/records/Members.h"
#include "velmora/engine/scene/Component.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"
#include "velmora/engine/ui/Dropdown.h"

namespace critters {

// A dropdown for the campaign's difficulty. Difficulties that the player has not reached are shown, but cannot be
// selected.
class DifficultyDropdownView final : public Component {
public:
	using Difficulties = std::vector<std::shared_ptr<DifficultyData>>;

	Signal<std::int32_t> onDropdownChange;

	// Hides the dropdown if there are no difficulties. The caller has to show it again.
	void Setup(std::int32_t currentDifficulty, const Difficulties& difficulties, std::int32_t maxAvailable);

	void List(Members& m) override { m("dropdown", dropdown)("lockedColor", lockedColor); }
	void OnCreated() override;

private:
	void OnClick();

	Ref<Dropdown> dropdown;
	Color lockedColor;
	std::int32_t maxDifficultyAvailable = 0;
};

} // namespace critters
