/*
 * Shows an explanation for a tapped link or a given text. Both click handlers turn the link under
 * the pointer into text and pass it to Present, which sets the text, waits two frames for the
 * layout and then lets the base class show the bubble.
 */
#include "game/ui/tooltips/DescriptionTooltipView.h"

#include "game/skills/SkillDescriptionTagReader.h"
#include "velmora/base/text/Text.h"
#include "velmora/engine/tasks/Waits.h"
#include "velmora/platform/localization/Localizer.h"

namespace critters {

void DescriptionTooltipView::List(Members& m) {
	BaseTooltip::List(m);
	m("description", description)("yOffset", yOffset);
}

void DescriptionTooltipView::OnCreated() {
	BaseTooltip::OnCreated();
	Hide();
}

void DescriptionTooltipView::Present(const std::string& text, Vector2 position, bool localize) {
	if (!trackedText) return;
	// Presenting the shown text again closes the tooltip. HideTooltip clears the remembered text,
	// so another tap during the hiding animation opens it again.
	if (text.empty() || (IsVisible() && text == currentDescription)) return HideTooltip();
	if (IsVisible()) Hide();
	currentDescription = text;
	if (localize)
		Localizer::ApplyLocalization(description, ToLower(text));
	else
		description->SetText(text);
	body->SettleNow();
	PresentWhenLaidOut(position + Vector2(0, yOffset), pendingPresentation.Replace()).Forget();
}

Task<> DescriptionTooltipView::PresentWhenLaidOut(Vector2 position, CancellationToken cancellation) {
	co_await NextFrame(cancellation);
	co_await NextFrame(cancellation);
	// The view may have been destroyed during the two frames.
	if (exists()) BaseTooltip::Present(position);
}

void DescriptionTooltipView::HideTooltip() {
	// Without this, a presentation still waiting for its frames would reopen the tooltip.
	pendingPresentation.Cancel();
	Hide();
	currentDescription.clear();
}

std::string DescriptionTooltipView::LinkAt(const Pointer& pointer) const {
	return trackedText ? trackedText->LinkAt(pointer.position) : "";
}

void DescriptionTooltipView::HandlePointerClick(const Pointer& pointer) {
	if (const std::string link = LinkAt(pointer); !link.empty()) Present(link, pointer.position, false);
}

void DescriptionTooltipView::HandlePointerClickWithSkill(const Pointer& pointer, SkillDescriptionTagReader& reader) {
	const std::string link = LinkAt(pointer);
	if (link.empty()) return;
	const bool isSkillValue = link.starts_with("sd:");
	// A link "sd:x" is passed on as the tag "<sd:x>" and its result shown as it is; the result for
	// another link is used as a localization key.
	Present(reader.ProcessTags(isSkillValue ? "<" + link + ">" : link), pointer.position, !isSkillValue);
}

} // namespace critters
