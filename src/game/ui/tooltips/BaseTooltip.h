#pragma once

#include "game/ui/widgets/UiButton.h"
#include "velmora/engine/motion/Curve.h"
#include "velmora/engine/picture/Canvas.h"
#include "velmora/engine/picture/Group.h"
#include "velmora/engine/ui/Rectangle.h"

namespace critters {

// Base of tooltips: a bubble whose tip points at a position on the screen, while its body is kept within horizontal
// bounds. The template "TooltipFrame" has the parts that every tooltip needs.
class BaseTooltip : public Component {
public:
	bool fixedPosition = false; // if true, the tooltip stays where the template places it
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
	// Shows the tooltip at its present position.
	void Show(bool animated);
	void Hide();
	// Still true during the hiding animation.
	bool IsVisible() const { return canvasGroup->alpha() > 0; }
	Vector2 presentedPosition() const { return presentedPosition_; }
	// Raised by the close button and the back key. The owner decides whether to hide the tooltip.
	IEventBinder<>& onClose() { return close; }
	// Returns false if the tooltip is not open, or belongs to its screen for good.
	bool TryClose();

	// The left and the right limit of the body. The default is the screen.
	void SetBounds(Vector2 sideBounds) { bounds = sideBounds; }
	void KeepBodyInsideBounds(Vector2 sideBounds, const Rect& rect, Vector2 position);

	// Change the order among the canvases and whether touches are blocked. RestoreSortingOrder brings back the original
	// values.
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
	bool isOpen = false;
	std::optional<int> earlierSortingOrder;
	std::optional<bool> earlierBlocksRaycasts;
	Tween motion;
	BindableEvent<> close;
};

} // namespace critters
