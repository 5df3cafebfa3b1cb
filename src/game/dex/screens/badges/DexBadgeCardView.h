#pragma once

#include "velmora/base/events/BindableEvent.h"
#include "velmora/engine/math/Color.h"
#include "velmora/engine/scene/Component.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/ui/RecyclingCell.h"

namespace velmora {
class Button;
class Image;
class Slider;
} // namespace velmora

namespace critters {

class AsyncImage;
class IconCacheProvider;
struct BadgeDexEntry;
struct BadgeInformation;

// The card of a badge. It shows the medal of the highest tier reached, or the progress towards the first one.
class DexBadgeCardView final : public Component, public RecyclingCell {
public:
	void Setup(const BadgeInformation& badge, const BadgeDexEntry& entry, IconCacheProvider& icons);
	void SetSelected(bool selected) { selectionOutline->SetActive(selected); }
	IEventBinder<>& onCardClicked() { return cardClicked; }

	std::string_view GetCellTypeIdentifier() const override { return "DexBadgeCardView"; }
	void List(Members& m) override;
	void OnCreated() override;

private:
	Ref<AsyncImage> badgeIcon;
	Ref<AsyncImage> badgeTierIcon;
	Ref<Slider> progressBar;
	Ref<Image> progressBarColorHolder;
	Ref<Button> cardButton; // absent in a grid, whose cells handle taps
	Ref<Object> discoveredPanel;
	Ref<Object> undiscoveredPanel;
	Ref<Object> rewardPip;
	Ref<Object> selectionOutline;
	Color inProgressColor = Color::White;
	Color completedProgressColor{0, 1, 0};
	BindableEvent<> cardClicked;
};

} // namespace critters
