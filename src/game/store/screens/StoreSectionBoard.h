#pragma once

#include "engine/picture/Image.h"
#include "engine/scene/Component.h"
#include "engine/text/Label.h"
#include "engine/ui/Grid.h"
#include "game/store/StoreSection.h"
#include "game/ui/widgets/UiButton.h"

ENUM(CellLayout, Small, Large);

// How a section of the store is headed and laid out.
struct StoreSectionInfo {
	std::string sectionKey;
	Color sectionColor = Color::Clear;
	CellLayout layout = CellLayout::Small;
	StoreSection section{};

	static StoreSectionInfo Of(StoreSection section, CellLayout layout = CellLayout::Small) {
		return {ToLocalizationKey(section), ToColor(section), layout, section};
	}
};

// What the section views of both stores share: a board in the section's colour with a title, a grid for the cells, and
// the countdown to the next rotation with the button that buys it sooner.
class StoreSectionBoard : public Component {
public:
	IEventBinder<>& onRefreshPressed() { return refreshButton->clicked(); }
	Object& contentParent() const { return shopCellGrid->object(); }
	// Without a time, countdown and refresh button are hidden.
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
