/*
 * Shows, places and hides a tooltip. Present stores the target position, then Show scales the
 * bubble up while PlaceBody keeps the body within the bounds and PointTip holds the tip on the
 * target. Hide shrinks the bubble and makes it invisible at the end. Both animations share one
 * tween, so starting either first completes the other.
 */
#include "game/ui/tooltips/BaseTooltip.h"

#include "game/ui/widgets/Visibility.h"
#include "velmora/engine/motion/Motions.h"
#include "velmora/engine/picture/Screen.h"

namespace critters {

namespace {
constexpr double ShowTime = 0.2; // seconds
}

void BaseTooltip::List(Members& m) {
	m("fixedPosition", fixedPosition)("canvasGroup", canvasGroup)("body", body)("tip", tip);
	m.Optional("title", title).Optional("closeButton", closeButton)("edgePadding", edgePadding);
	m("hideDelaySeconds", hideDelaySeconds)("hideDurationSeconds", hideDurationSeconds);
	m("hideScaleCurveX", hideScaleCurveX)("hideScaleCurveY", hideScaleCurveY);
}

void BaseTooltip::OnCreated() {
	if (closeButton) closeButton->clicked().Bind(this, [this] { close.Trigger(); });
	bounds = {0, Screen::width()};
	// Remembered because PointTip moves the tip in world space and then has to restore its height
	// within the bubble.
	tipHeight = tip->anchoredPosition().y;
}

void BaseTooltip::Present(Vector2 position, bool animated) {
	presentedPosition_ = position;
	if (!fixedPosition) object().transform().SetWorldPosition(position);
	Show(animated);
	// If the scale is still 0 here, this does nothing, and the steps of the animation place the
	// body instead.
	PlaceBody();
	PointTip();
}

void BaseTooltip::Show(bool animated) {
	// If a former animation is still running, it is completed first; the new one starts from full scale.
	object().transform().SetScale(0);
	motion.CompleteAndKill();
	if (animated)
		motion = ScaleTo(object(), 1, ShowTime).SetEasing(Easing::OutBack).WhenStepped([this] { PlaceBody(); });
	else
		object().transform().SetScale(1);
	// Must follow CompleteAndKill, since completing a hiding animation makes the tooltip
	// invisible.
	SetVisibility(*canvasGroup, true);
	isOpen = true;
}

bool BaseTooltip::TryClose() {
	if (!isOpen || !object().isActive() || close.handlerCount() == 0) return false;
	// Only raises the event; the tooltip counts as open until its owner calls Hide.
	close.Trigger();
	return true;
}

void BaseTooltip::Hide() {
	isOpen = false;
	motion.CompleteAndKill();
	RestoreSortingOrder(false);
	if (hideDurationSeconds <= 0) return MakeInvisible();
	// Time runs from 0 to 1 whatever the duration. The curves are factors on the scale at the
	// moment of hiding, so a tooltip hidden at another scale doesn't jump.
	const auto shrink = [this, from = object().transform().scale()](float time) {
		object().transform().SetScale({hideScaleCurveX.At(time) * from.x, hideScaleCurveY.At(time) * from.y, from.z});
	};
	motion = TweenValue<float>(this, [] { return 0.0f; }, shrink, 1, hideDurationSeconds).SetDelay(hideDelaySeconds);
	motion.WhenCompleted([this] { MakeInvisible(); });
}

void BaseTooltip::MakeInvisible() {
	SetVisibility(*canvasGroup, false);
	earlierBlocksRaycasts.reset();
}

void BaseTooltip::PlaceBody() {
	if (fixedPosition) return;
	body->SettleNow();
	KeepBodyInsideBounds(bounds, body->area(), presentedPosition_);
}

void BaseTooltip::KeepBodyInsideBounds(Vector2 sideBounds, const Rect& rect, Vector2 position) {
	const float scale = object().transform().worldScale().x;
	if (!(rect.width > 0 && scale > 0)) return;
	const float margin = rect.width / 2 * scale + edgePadding;
	const float lowest = sideBounds.x + margin;
	const float highest = sideBounds.y - margin;
	// With a width of 400, scale 1 and padding 24, the margin is 224. Bounds of 0 to 1080 then
	// allow 224 to 856, so a target at 100 gives 224. Bounds of 0 to 400 are too narrow and give
	// the middle, 200; std::clamp must not be called with crossed limits.
	const float x = lowest < highest ? std::clamp(position.x, lowest, highest) : (sideBounds.x + sideBounds.y) / 2;
	body->object().transform().SetWorldPosition({x, position.y});
}

void BaseTooltip::PointTip() {
	if (fixedPosition || !IsVisible()) return;
	Transform& transform = tip->object().transform();
	transform.SetWorldPosition({presentedPosition_.x, transform.worldPosition().y});
	tip->SetAnchoredPosition({tip->anchoredPosition().x, tipHeight});
}

void BaseTooltip::SetSortingOrder(int sortingOrder) {
	Canvas* canvas = tooltipCanvas();
	if (!canvas) return;
	// Saved only on the first change, so repeated calls still restore the original order.
	if (!earlierSortingOrder) earlierSortingOrder = canvas->order();
	canvas->SetHasOwnOrder(true);
	canvas->SetOrder(sortingOrder);
}

void BaseTooltip::SetBlocksRaycasts(bool blocksRaycasts) {
	if (!earlierBlocksRaycasts) earlierBlocksRaycasts = canvasGroup->blocksTouches();
	canvasGroup->SetBlocksTouches(blocksRaycasts);
}

void BaseTooltip::RestoreSortingOrder(bool restoreBlocksRaycasts) {
	if (earlierSortingOrder) tooltipCanvas()->SetOrder(*std::exchange(earlierSortingOrder, std::nullopt));
	if (restoreBlocksRaycasts && earlierBlocksRaycasts)
		canvasGroup->SetBlocksTouches(*std::exchange(earlierBlocksRaycasts, std::nullopt));
}

} // namespace critters
