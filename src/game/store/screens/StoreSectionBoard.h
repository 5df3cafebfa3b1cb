#pragma once

#include "game/store/StoreSection.h"
#include "game/ui/widgets/UiButton.h"
#include "velmora/engine/picture/Image.h"
#include "velmora/engine/scene/Component.h"
#include "velmora/engine/text/Label.h"
#include "velmora/engine/ui/Grid.h"

namespace critters {

ENUM(CellLayout, Small, Large);

// The title, colour and layout of a store section.
struct StoreSectionInfo {
	std::string sectionKey;
	Color sectionColor = Color::Clear;
	CellLayout layout = CellLayout::Small;
	StoreSection section{};

	static StoreSectionInfo Of(StoreSection section, CellLayout layout = CellLayout::Small) {
		return {ToLocalizationKey(section), ToColor(section), layout, section};
	}
};

// The part that the section views of both stores share: a panel in the section's colour with a title, a grid of cells,
// a countdown to the next rotation, and a button that buys the rotation early.
class StoreSectionBoard : public Component {
public:
	IEventBinder<>& onRefreshPressed() { return refreshButton->clicked(); }
	Object& contentParent() const { return shopCellGrid->object(); }
	// Without a time, the countdown and the button are hidden.
	void UpdateTimer(std::optional<TimeSpan> timeUntilExpiration);

	void List(Members& m) override;

protected:
	void SetupBoard(const StoreSectionInfo& info, std::int64_t refreshCost);

private:
	Ref<Image> sectionBannerImage;
	Ref<Image> sectionBodyImage;
	Ref<Label> sectionTitleText;
	Ref<Object> timerHolder;
	Ref<Label> timerText;
	Ref<Label> refreshCostText;
	Ref<UiButton> refreshButton;
	Ref<Grid> shopCellGrid;
	Vector2 smallCellSize;
};

} // namespace critters
