#pragma once

#include "engine/motion/Curve.h"
#include "engine/picture/Canvas.h"
#include "engine/picture/Group.h"
#include "engine/ui/Rectangle.h"
#include "game/ui/widgets/UiButton.h"

// A bubble that pops up at a place on the screen. Its body stays within the horizontal bounds while its tip keeps
// pointing at the place. The template "TooltipFrame" has the parts that every tooltip needs.
class BaseTooltip : public Component {
public:
	bool fixedPosition = false; // it stays where the template put it
	Ref<Label> title;
	Ref<Group> canvasGroup;
	Ref<Rectangle> body;
	Ref<Rectangle> tip;
	Ref<UiButton> closeButton;
	float edgePadding = 24;
	float hideDelaySeconds = 0;
	float hideDurationSeconds = 0.2f;
	Curve hideScaleCurveX{{0, 1}, {1, 0}};
	Curve hideScaleCurveY{{0, 1}, {1, 0}};

	void Present(Vector2 position, bool animated = true);
	// Where it is.
	void Show(bool animated);
	void Hide();
	// Also while it shrinks away.
	bool IsVisible() const { return canvasGroup->alpha() > 0; }
	Vector2 presentedPosition() const { return presentedPosition_; }
	// The close button was pressed. Hiding is up to the owner.
	IEventBinder<>& onClose() { return close; }

	// The left and the right limit of the body; at first those of the screen.
	void SetBounds(Vector2 sideBounds) { bounds = sideBounds; }
	void KeepBodyInsideBounds(Vector2 sideBounds, const Rect& rect, Vector2 position);

	// Lift it above other canvases, or let touches through. The first change of each is remembered, to be restored.
	void SetSortingOrder(int sortingOrder);
	void SetBlocksRaycasts(bool blocksRaycasts);
	void RestoreSortingOrder(bool restoreBlocksRaycasts = true);

	void List(Members& m) override;
	void OnCreated() override;
	void OnLateUpdate() override { PointTip(); }

private:
	void PlaceBody();
	void PointTip();
	void MakeInvisible();
	Canvas* tooltipCanvas() const { return object().FindInParents<Canvas>(); }

	Vector2 bounds;
	Vector2 presentedPosition_;
	float tipHeight = 0;
	std::optional<int> earlierSortingOrder;
	std::optional<bool> earlierBlocksRaycasts;
	Tween motion;
	BindableEvent<> close;
};
