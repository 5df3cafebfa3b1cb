/*
 * Prepares a scroll view for a vertical virtual grid, on creation if autoSetupOnAwake is set or
 * when ValidateAndSetup is called. It finds the scroll view, fills in a missing viewport and
 * content, and then sets their hierarchy, anchors and scroll settings. Parts that are already
 * assigned are kept.
 */
#include "game/ui/lists/VirtualScrollSetupHelper.h"

#include "velmora/base/text/Format.h"
#include "velmora/engine/Log.h"
#include "velmora/engine/picture/Mask.h"

namespace critters {

void VirtualScrollSetupHelper::OnCreated() {
	if (autoSetupOnAwake) ValidateAndSetup();
}

bool VirtualScrollSetupHelper::ValidateAndSetup() {
	if (!scrollRect) scrollRect = object().Find<ScrollView>();
	if (!scrollRect) {
		Log::Error("ScrollView component not found!", &object());
		return false;
	}
	// The viewport comes first, because the content is moved below it further down.
	EnsureViewport();
	EnsureContent();
	// Anchor and pivot lie at the top left, so the content's anchored y is 0 at the top and grows
	// as the list scrolls.
	content->SetAnchors({0, 1});
	content->SetPivot({0, 1});
	if (content->object().parent() != &viewport->object()) {
		content->object().SetParent(&viewport->object(), false);
		Log::Information("Moved Content to be child of Viewport");
	}
	// If the viewport is this very object, stretching it would change the size of the scroll view
	// itself.
	if (&viewport->object() != &object()) viewport->Stretch();
	scrollRect->horizontal = false;
	scrollRect->vertical = true;
	scrollRect->inertia = true;
	scrollRect->scrollSensitivity = 30;
	Log::Information("VirtualScrollV2 setup validated successfully!");
	return true;
}

void VirtualScrollSetupHelper::EnsureContent() {
	if (!content) content = scrollRect->content;
	if (!content) {
		content = &Object::Make("Content", &object()).Add<Rectangle>();
		Log::Information("Created Content rectangle");
	}
	scrollRect->content = content;
}

void VirtualScrollSetupHelper::EnsureViewport() {
	// The scroll view is asked for its viewport only if it has content; otherwise a new one is
	// made.
	if (!viewport && scrollRect->content) viewport = scrollRect->viewport();
	if (viewport) return;
	Object& made = Object::Make("Viewport", &object());
	viewport = &made.Add<Rectangle>();
	made.Add<Mask>().SetShowsItself(false);
	Log::Information("Created Viewport with Mask");
}

void VirtualScrollSetupHelper::Tune(float decelerationRate, float scrollSensitivity, const char* device) {
	// Does nothing until a scroll view is assigned or ValidateAndSetup has found one.
	if (!scrollRect) return;
	scrollRect->inertia = true;
	scrollRect->decelerationRate = decelerationRate;
	scrollRect->scrollSensitivity = scrollSensitivity;
	Log::Information(Format("Scroll view optimized for {0}", device));
}

void VirtualScrollSetupHelper::List(Members& m) {
	m("autoSetupOnAwake", autoSetupOnAwake);
	m("scrollRect", scrollRect)("content", content)("viewport", viewport);
}

} // namespace critters
