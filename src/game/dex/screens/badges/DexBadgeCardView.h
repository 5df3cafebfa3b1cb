#pragma once

#include "base/events/BindableEvent.h"
#include "engine/math/Color.h"
#include "engine/scene/Component.h"
#include "engine/scene/Object.h"
#include "engine/ui/RecyclingCell.h"

class AsyncImage;
class Button;
class IconCacheProvider;
class Image;
class Slider;
struct BadgeDexEntry;
struct BadgeInformation;

// A badge with the medal of its highest tier, or with the way to its first one. Given a badge that was cut down to one
// tier, it shows that tier.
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
	Ref<Button> cardButton; // none in a grid, whose cell takes the tap
	Ref<Object> discoveredPanel;
	Ref<Object> undiscoveredPanel;
	Ref<Object> rewardPip;
	Ref<Object> selectionOutline;
	Color inProgressColor = Color::White;
	Color completedProgressColor{0, 1, 0};
	BindableEvent<> cardClicked;
};
