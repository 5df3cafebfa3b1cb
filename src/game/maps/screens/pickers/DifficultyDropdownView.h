#pragma once

#include "base/records/Members.h"
#include "engine/scene/Component.h"
#include "engine/scene/ReferenceDescriptor.h"
#include "engine/ui/Dropdown.h"
#include "game/campaign/DifficultyData.h"
#include "game/events/Signal.h"

// Offers the campaign's difficulties by name. Those that the player has not reached are listed, but cannot be chosen.
class DifficultyDropdownView final : public Component {
public:
	using Difficulties = std::vector<std::shared_ptr<DifficultyData>>;

	Signal<std::int32_t> onDropdownChange;

	// Without difficulties it hides itself; showing it again is up to its holder.
	void Setup(std::int32_t currentDifficulty, const Difficulties& difficulties, std::int32_t maxAvailable);

	void List(Members& m) override { m("dropdown", dropdown)("lockedColor", lockedColor); }
	void OnCreated() override;

private:
	void OnClick();

	Ref<Dropdown> dropdown;
	Color lockedColor;
	std::int32_t maxDifficultyAvailable = 0;
};
